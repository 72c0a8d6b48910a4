/*
 * Works out what each line and table of a document is, against one shared set of definitions. The
 * names of user functions are collected first, as reading a line needs them. Then the definitions
 * of functions and values are gathered and resolved, and after that the items are judged one by
 * one in the same scope. Challenge targets are judged in that scope too, but their lines add no
 * definitions to it. The whole run has a deadline.
 */
import type { ExprItem, GraphDocument, TableItem } from "../document/graphDocument.ts";
import { freeVariables, type GraphFunction, runUntil } from "../evaluate/index.ts";
import { GRAPH_BUILTINS, type GraphNode, isIdNode, userFunctionSignatures } from "../language/index.ts";
import { analyzeTable, findWrongCells } from "./analyzeTable.ts";
import { classifyLine, type FunctionRegistry } from "./classifyLine.ts";
import { Definitions, isDefined, isEquation, type LineNode } from "./definitions.ts";
import { FunctionInputs } from "./functionInputs.ts";
import type { DocAnalysis, ItemAnalysis } from "./itemAnalysis.ts";
import { type ParsedLine, readLine } from "./parsedLine.ts";

/** A document that takes longer than this was made to; its last lines report a problem then. */
const LONGEST_ANALYSIS = 4000;

/** The definition f(a, b) = … in a line. */
function functionIn(node: GraphNode, userFns: ReadonlySet<string>): [string, GraphFunction] | undefined {
  const [left, body] = isEquation(node) ? node.terms : [];
  // A left side such as f(x + 1) makes no definition, since the inputs have to be bare names.
  if (left?.k !== "call" || !body || !userFns.has(left.name) || !left.args.every((arg) => isIdNode(arg))) {
    return undefined;
  }
  return [left.name, { params: left.args.map((arg) => arg.name), body }];
}

function registerFunctions(lines: readonly LineNode[], userFns: ReadonlySet<string>): FunctionRegistry {
  const fns = new Map<string, GraphFunction>();
  const repeated = new Set<string>();
  const varying = new Set<string>();
  // Keyed by the tree object itself: definedBy finds a line later just because reading its text
  // again yields the same tree.
  const names = new Map<GraphNode, string>();
  for (const { node } of lines) {
    const found = functionIn(node, userFns);
    if (!found) continue;
    const [name, definition] = found;
    names.set(node, name);
    const [input = "", another] = definition.params;
    // One line that uses the input is enough: with f(x) = 5 and f(x) = x^2, f counts as varying.
    if (another === undefined && freeVariables(definition.body).has(input)) varying.add(name);
    // The first definition stays in the map. A later one marks the name as repeated, and then
    // every line that defines it is given an error.
    if (fns.has(name)) repeated.add(name);
    else fns.set(name, definition);
  }
  return { fns, repeated, varying, definedBy: (node) => names.get(node) };
}

const targetGraphs = new WeakMap<GraphNode, GraphNode>();

/** A target f(x) = … is the graph of its right side: the student's own f is another function. */
function targetGraph(node: GraphNode): GraphNode {
  const [left, body] = isEquation(node) ? node.terms : [];
  const isOfX = left?.k === "call" && left.args.length === 1 && isIdNode(left.args[0]!, "x");
  if (!isOfX || !body || GRAPH_BUILTINS.has(left.name)) return node;
  // The same tree each time, or the graph would count as another one.
  const known = targetGraphs.get(node);
  // f(x) = x^2 becomes y = x^2, so the graph no longer goes through any function called f.
  const graph: GraphNode = known ?? { k: "rel", ops: ["="], terms: [{ k: "id", name: "y" }, body] };
  targetGraphs.set(node, graph);
  return graph;
}

/** What every line of a document is and needs to be drawn. Never throws: a problem belongs to its line. */
export function analyzeDocument(
  document: Pick<GraphDocument, "items" | "settings" | "challenge">,
): DocAnalysis {
  // The limit is a point in time and not a duration, so it covers definitions, tables, lines and
  // targets together.
  return runUntil(performance.now() + LONGEST_ANALYSIS, () => analyze(document));
}

function analyze({
  items,
  settings,
  challenge,
}: Pick<GraphDocument, "items" | "settings" | "challenge">): DocAnalysis {
  const targets = challenge?.targets ?? [];
  const expressions = items.filter((item): item is ExprItem => item.type === "expr");
  const tables = items.filter((item): item is TableItem => item.type === "table");
  // The targets count here as well, so that g(x) in a target is read as a call even when no line
  // defines g.
  const userFns = new Set(
    userFunctionSignatures([...expressions.map(({ text }) => text), ...targets]).keys(),
  );
  const read = (text: string): ParsedLine => readLine(text, userFns);
  // Lines that can't be read define nothing; analyzeLine reports their failure further down.
  const lines = expressions.flatMap(({ id, text }) => {
    const { node } = read(text);
    return node ? [{ id, node }] : [];
  });
  const functions = registerFunctions(lines, userFns);
  const columnName = (head: string) => {
    const { node } = read(head);
    return node && isIdNode(node) && isDefined(node.name) ? node.name : undefined;
  };
  const definitions = new Definitions(lines, tables, columnName, functions.fns, settings.deg);
  // Has to come before the lines are judged, since they look up values and failures in these
  // definitions.
  definitions.resolveAll();
  const inputs = new FunctionInputs(
    lines.map(({ node }) => node),
    (node) => functions.definedBy(node) !== undefined,
    definitions.scope,
  );

  // Tables and other items take a number too, so this is the place in the full list.
  const numbers = new Map(items.map(({ id }, index) => [id, index + 1]));
  const numberOf = (id: string) => numbers.get(id)!;
  const analyzeLine = (
    id: string,
    text: string,
    domain?: ExprItem["domain"],
    change = (node: GraphNode) => node,
  ): ItemAnalysis => {
    if (text.trim() === "") return { id, kind: "empty" };
    const { node, failure } = read(text);
    if (!node) return { id, kind: "error", ...failure };
    return classifyLine(change(node), { id, definitions, functions, inputs, domain, numberOf });
  };
  const byId = new Map<string, ItemAnalysis>();
  for (const item of items) {
    const { id } = item;
    if (item.type === "expr") byId.set(id, analyzeLine(id, item.text, item.domain));
    else if (item.type === "table") {
      const table = analyzeTable(item, definitions, read);
      byId.set(id, { id, kind: "table", table, wrongCells: findWrongCells(item, table, definitions) });
    } else byId.set(id, { id, kind: item.type });
  }
  // Targets are returned apart from byId, in the order in which the challenge lists them.
  return {
    byId,
    scope: definitions.scope,
    sliders: definitions.sliders(),
    targets: targets.map((text, index) => analyzeLine(`target-${index}`, text, undefined, targetGraph)),
  };
}
