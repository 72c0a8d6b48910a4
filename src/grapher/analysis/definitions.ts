/*
 * Turns the lines and table columns of a document into a table of named values, and runs the fits
 * of lines data ~ model. The constructor only registers what each name stands for; values are
 * worked out on demand, depth first, when names are resolved. Results land in the constants map
 * that is also part of the scope, so each evaluation sees what was worked out before it. A failure
 * is kept as the state of its name instead of being thrown at the caller, and names and fits refer
 * to each other through the same resolving.
 */
import type { TableItem } from "../document/graphDocument.ts";
import {
  evaluateNode,
  freeNames,
  freeVariables,
  GraphError,
  type GraphFunction,
  type GraphScope,
  type GraphValue,
  isLate,
  nodeSignature,
  reachedFunctions,
  readCellNumber,
  valueSignature,
} from "../evaluate/index.ts";
import { type GraphNode, isIdNode, numberValueOf, type RelationNode } from "../language/index.ts";
import { fitGraphRegression, isFitFailure, type RegressionResult } from "../regression/index.ts";
import { graphVariables, type ItemError } from "./itemAnalysis.ts";
import { failureOf, type LineFailure, MissingNames } from "./lineError.ts";
import { RecentValues } from "./recentValues.ts";

export interface LineNode {
  readonly id: string;
  readonly node: GraphNode;
}

type Definition = { readonly id: string } & (
  | { readonly kind: "value"; readonly node: GraphNode }
  | { readonly kind: "column"; readonly cells: readonly string[] }
  | { readonly kind: "parameter" }
);

type State = "busy" | "done" | LineFailure;

export const isDefined = (name: string) => !graphVariables.includes(name);

/**
 * A chain such as a = b = 3 has two operators and doesn't count, so callers can read exactly a
 * left and a right term.
 */
export function isEquation(node: GraphNode, symbol: "=" | "~" = "="): node is RelationNode {
  return node.k === "rel" && node.ops.length === 1 && node.ops[0] === symbol;
}

/** The name that a line a = … defines. */
export function definedName(node: GraphNode): string | undefined {
  const left = isEquation(node) ? node.terms[0]! : undefined;
  return left && isIdNode(left) && isDefined(left.name) ? left.name : undefined;
}

/** A cell's text never changes, nor does the list that holds it. */
const columnValues = new WeakMap<readonly string[], readonly number[]>();

function readColumn(cells: readonly string[]): readonly number[] {
  const known = columnValues.get(cells);
  if (known) return known;
  const values = cells.map((cell) => readCellNumber(cell));
  // Only blank cells at the end are dropped: "1", "", "3", "", "" keeps three entries, so that the
  // rows of columns side by side still match.
  let length = values.length;
  while (length > 0 && cells[length - 1]!.trim() === "") length--;
  const filled = values.slice(0, length);
  // What was read while isLate() holds is returned but not kept, so a later call reads the cells
  // again.
  if (!isLate()) columnValues.set(cells, filled);
  return filled;
}

/**
 * Shared by all instances of the class, so a fit whose inputs are unchanged survives when the
 * definitions are built anew.
 */
const recentFits = new RecentValues<RegressionResult | ItemError>(50);

/** A text that differs whenever the node, or anything that it reads, differs. */
export function dependencySignature(nodes: readonly GraphNode[], scope: GraphScope): string {
  const functions = new Map<string, GraphFunction>(
    nodes.flatMap((node) => [...reachedFunctions(node, scope.fns)]),
  );
  const names = new Set(nodes.flatMap((node) => [...freeVariables(node)]));
  // With f(x) = a*x the signature needs a, which f reads from outside, but not x, which each call
  // supplies.
  for (const { params, body } of functions.values()) {
    for (const name of freeVariables(body)) if (!params.includes(name)) names.add(name);
  }
  const bodies = [...functions].map(
    ([name, { params, body }]) => `${name}(${params})=${nodeSignature(body)}`,
  );
  const values = [...names].flatMap((name) => {
    const value = scope.consts.get(name);
    return value === undefined ? [] : [`${name}=${valueSignature(value)}`];
  });
  // Functions and values are sorted because the order in which names are met mustn't matter. A
  // name without a value adds nothing here.
  return [
    ...nodes.map(nodeSignature),
    scope.deg ? "D" : "R",
    bodies.sort().join(";"),
    values.sort().join(";"),
  ].join("\u0001");
}

/** The names of a document and what they stand for, each worked out after those that it needs. */
export class Definitions {
  readonly scope: GraphScope;
  readonly #consts = new Map<string, GraphValue>();
  readonly #registry = new Map<string, Definition>();
  readonly #repeated = new Set<string>();
  readonly #states = new Map<string, State>();
  readonly #regressions = new Map<
    string,
    { readonly node: RelationNode; readonly params: readonly string[] }
  >();
  readonly #fits = new Map<string, RegressionResult | ItemError>();

  constructor(
    lines: readonly LineNode[],
    tables: readonly TableItem[],
    headOf: (head: string) => string | undefined,
    fns: ReadonlyMap<string, GraphFunction>,
    deg: boolean,
  ) {
    // The scope holds the very map that the names are written to, not a copy; evaluation depends
    // on that.
    this.scope = { consts: this.#consts, fns, deg };
    for (const { id, node } of lines) {
      const name = definedName(node);
      if (name !== undefined)
        this.#register(name, { id, kind: "value", node: (node as RelationNode).terms[1]! });
    }
    for (const { id, cols } of tables) {
      for (const { head, cells } of cols) {
        const name = headOf(head);
        if (name !== undefined) this.#register(name, { id, kind: "column", cells });
      }
    }
    // Regressions come last: their unknowns are the names still unregistered after all lines and
    // columns. Each one also registers its unknowns, so if two models use m, the first fits it and
    // the second takes it as given.
    for (const { id, node } of lines) if (isEquation(node, "~")) this.#registerRegression(id, node);
  }

  #register(name: string, definition: Definition): void {
    if (this.#registry.has(name)) this.#repeated.add(name);
    else this.#registry.set(name, definition);
  }

  /** The unknowns of data ~ model are the names that stand for nothing yet. */
  #registerRegression(id: string, node: RelationNode): void {
    const [data, model] = node.terms as [GraphNode, GraphNode];
    // A name of the data side is no unknown, even when undefined: it is then reported as missing
    // rather than fitted.
    const isData = (name: string) =>
      isIdNode(data, name) || (name.includes("_") && freeVariables(data).has(name));
    const names = new Set([data, model].flatMap((side) => [...freeNames(side, this.scope.fns)]));
    const params = [...names]
      .filter((name) => isDefined(name) && !this.#registry.has(name) && !isData(name))
      .sort();
    for (const name of params) this.#register(name, { id, kind: "parameter" });
    this.#regressions.set(id, { node, params });
  }

  resolveAll(): void {
    this.resolve(this.#registry.keys());
  }

  /** Works the names out, and tells which of them nothing defines and which have a problem. */
  readonly resolve = (names: Iterable<string>): { missing: string[]; failed: string[] } => {
    const missing: string[] = [];
    const failed: string[] = [];
    for (const name of [...names].filter(isDefined)) {
      if (!this.#registry.has(name)) missing.push(name);
      else if (this.#resolveName(name) !== "done") failed.push(name);
    }
    return { missing, failed };
  };

  #resolveName(name: string): State {
    const known = this.#states.get(name);
    // Meeting a busy name means that its own evaluation is still running further up. With a = b
    // and b = a, resolving a reaches b and then a again, which marks a here; b fails because of
    // it, and a keeps this failure.
    if (known === "busy") {
      const cycle = failureOf(new GraphError("grapher.err.cycle", { name }));
      this.#states.set(name, cycle);
      return cycle;
    }
    if (known) return known;
    this.#states.set(name, "busy");
    let state: State = "done";
    try {
      if (this.#repeated.has(name)) throw new GraphError("grapher.err.defTwice", { name });
      this.#workOut(name, this.#registry.get(name)!);
    } catch (thrown) {
      state = failureOf(thrown);
    }
    // A name that turned out to need itself has its failure already.
    const met = this.#states.get(name)!;
    if (met === "busy") this.#states.set(name, state);
    return this.#states.get(name)!;
  }

  #workOut(name: string, definition: Definition): void {
    if (definition.kind === "column") {
      this.#consts.set(name, readColumn(definition.cells));
      return;
    }
    if (definition.kind === "parameter") {
      const fit = this.fitOf(definition.id);
      if (!fit || isFitFailure(fit)) throw new GraphError(fit?.key ?? "grapher.err.noParams", fit?.vars);
      // One fit yields all its parameters at once. The others still get their own state when they
      // are resolved, from the fit kept by then.
      for (const [param, value] of fit.params) this.#consts.set(param, value);
      return;
    }
    const names = freeNames(definition.node, this.scope.fns);
    // Has to come before resolving, which would skip x or t without reporting it.
    const variable = [...names].find((used) => !isDefined(used));
    if (variable) throw new GraphError("grapher.err.defDepends", { name, v: variable });
    const { missing, failed } = this.resolve(names);
    if (missing.length > 0) throw new MissingNames(missing);
    // A cycle is passed on as a cycle to whatever needs it. Any other failure becomes a reference
    // to the failed name: if b lacks q and c = b, then b reports q and c reports b.
    if (failed.some((used) => this.failureOf(used)?.error.key === "grapher.err.cycle")) {
      throw new GraphError("grapher.err.cycle", { name });
    }
    if (failed[0]) throw new GraphError("grapher.err.dependsOnError", { name: failed[0] });
    this.#consts.set(name, evaluateNode(definition.node, this.scope));
  }

  /**
   * Gives nothing for a name that is done, still busy or not yet resolved.
   */
  failureOf(name: string): LineFailure | undefined {
    const state = this.#states.get(name);
    return typeof state === "object" ? state : undefined;
  }

  /** The item that defines the name. */
  ownerOf(name: string): string | undefined {
    return this.#registry.get(name)?.id;
  }

  /** The fit of a line data ~ model, made once. */
  fitOf(id: string): RegressionResult | ItemError | undefined {
    const regression = this.#regressions.get(id);
    if (!regression) return undefined;
    const known = this.#fits.get(id);
    if (known) return known;
    const { node, params } = regression;
    const [lhs, rhs] = node.terms as [GraphNode, GraphNode];
    const names = [...freeNames(lhs, this.scope.fns), ...freeNames(rhs, this.scope.fns)];
    const { missing, failed } = this.resolve(names.filter((name) => !params.includes(name)));
    // With all its data at hand, a fit depends on nothing but what its signature holds.
    const isReady = missing.length === 0 && failed.length === 0;
    // The unknowns belong in the key, since the same two sides with other unknowns make another
    // fit.
    const key = isReady ? `${params}\u0001${dependencySignature([lhs, rhs], this.scope)}` : "";
    const result = recentFits.get(key) ?? fitGraphRegression({ lhs, rhs, params }, this.resolve, this.scope);
    if (isReady && !isLate()) recentFits.set(key, result);
    this.#fits.set(id, result);
    return result;
  }

  /** The names in the model of data ~ model that other lines give a number, each with the id of its line. */
  takenBy(id: string): readonly { name: string; value: number; owner: string }[] {
    // The id has to be that of a registered regression, and only names already resolved are found,
    // as this reads values without working them out.
    const { node, params } = this.#regressions.get(id)!;
    return [...freeNames(node.terms[1]!, this.scope.fns)].flatMap((name) => {
      const value = this.scope.consts.get(name);
      return typeof value === "number" && !params.includes(name)
        ? [{ name, value, owner: this.ownerOf(name)! }]
        : [];
    });
  }

  /** The lines a = 5, by name. */
  sliders(): Map<string, string> {
    return new Map(
      [...this.#registry].flatMap(([name, definition]) => {
        const isNumber = definition.kind === "value" && numberValueOf(definition.node) !== undefined;
        // A name defined twice has no value, so it is no slider either.
        return isNumber && !this.#repeated.has(name) ? [[name, definition.id] as const] : [];
      }),
    );
  }
}
