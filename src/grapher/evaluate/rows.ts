import { GRAPH_BUILTINS, type GraphNode, mapParts, partsOf } from "../language/index.ts";
import { gatheringFunctions, pairFunctions, unaryBuiltin } from "./builtIns/index.ts";
import { compileCode } from "./compileNode.ts";
import {
  type Cell,
  cellAccessor,
  type EvalEnv,
  type GraphCompileContext,
  newEvalEnv,
} from "./environment.ts";
import { type GraphValue, isList } from "./graphValue.ts";
import { freeVariables, reachedFunctions } from "./names.ts";

/** An expression with lists in it, as one number for each row: much faster than arithmetic on whole lists. */
export interface RowCode {
  /** As many as the shortest list has entries. */
  readonly length: number;
  run(env: EvalEnv, row: number): number;
}

/** Nodes that look at a list as a whole, or make one. */
function looksAtLists(node: GraphNode): boolean {
  if (node.k !== "call") return ["index", "list", "range", "comp", "member", "point"].includes(node.k);
  const isOfNumbers = unaryBuiltin(node.name, false) ?? Object.hasOwn(pairFunctions, node.name);
  return GRAPH_BUILTINS.has(node.name) ? !isOfNumbers : Object.hasOwn(gatheringFunctions, node.name);
}

const contains = (node: GraphNode, matches: (part: GraphNode) => boolean): boolean =>
  matches(node) || partsOf(node).some((part) => contains(part, matches));

class NotRowByRow extends Error {}

/** The node row by row; undefined when a row's value depends on other rows, or isn't always a number. */
export function compileRows(node: GraphNode, context: GraphCompileContext): RowCode | undefined {
  const { scope, locals } = context;
  const functions = [...reachedFunctions(node, scope.fns).values()];
  if (functions.some(({ body }) => contains(body, looksAtLists))) return undefined;
  const lists: (readonly number[])[] = [];
  const cells = new Map<string, Cell>();
  const isFixed = (part: GraphNode) =>
    [...freeVariables(part)].every((name) => scope.consts.has(name) && !locals.has(name));
  const rowNode = (value: GraphValue): GraphNode => {
    if (typeof value === "number") return { k: "num", v: value };
    if (!isList(value) || !value.every((entry) => typeof entry === "number")) throw new NotRowByRow();
    const name = `row ${lists.length}`;
    lists.push(value);
    cells.set(name, { v: Number.NaN });
    return { k: "id", name };
  };
  const listNamed = (name: string) => {
    const value = locals.has(name) ? undefined : scope.consts.get(name);
    return value !== undefined && isList(value) ? value : undefined;
  };
  const isListSource = (part: GraphNode) =>
    part.k === "id" ? listNamed(part.name) !== undefined : ["list", "range", "comp"].includes(part.k);
  const perRow = (part: GraphNode): GraphNode => {
    // The n of a sum hides a list of that name.
    if (part.k === "loop" && listNamed(part.v)) throw new NotRowByRow();
    if (!contains(part, isListSource)) return part;
    if (part.k === "id") return rowNode(listNamed(part.name)!);
    if (!looksAtLists(part)) return mapParts(part, perRow);
    if (!isFixed(part)) throw new NotRowByRow();
    return rowNode(compileCode(part, context).run(newEvalEnv()));
  };
  try {
    const rowLocals = new Map(locals);
    const plain = perRow(node);
    for (const [name, cell] of cells) rowLocals.set(name, cellAccessor(cell, true));
    const code = compileCode(plain, { ...context, locals: rowLocals });
    if (!code.isNumber || lists.length === 0) return undefined;
    const inputs = [...cells.values()];
    const { run } = code;
    return {
      length: Math.min(...lists.map((list) => list.length)),
      run: (env, row) => {
        for (let i = 0; i < inputs.length; i++) inputs[i]!.v = lists[i]![row]!;
        return run(env);
      },
    };
  } catch (thrown) {
    if (thrown instanceof NotRowByRow) return undefined;
    throw thrown;
  }
}
