import { type DocAnalysis, graphVariables, type ItemAnalysis, readLine } from "../analysis/index.ts";
import { formatPiMultiple } from "../describe/index.ts";
import type { ExprItem } from "../document/graphDocument.ts";
import { documentLimits } from "../document/normalizeGraphDoc.ts";
import {
  evaluateNode,
  freeVariables,
  type GraphValue,
  isList,
  isPoint,
  substituteIds,
} from "../evaluate/index.ts";
import { binary, GRAPH_BUILTINS, type GraphNode, isIdNode, mapParts, parseLine } from "../language/index.ts";
import type { RegressionResult } from "../regression/index.ts";
import { nodeText } from "./nodeText.ts";

/** Functions that call each other grow without end. */
const DEEPEST = 5;
const MOST_ENTRIES = 50;

function valueNode(value: GraphValue): GraphNode {
  if (isList(value)) return { k: "list", items: value.map(valueNode) };
  if (isPoint(value)) return { k: "point", a: valueNode(value.x), b: valueNode(value.y) };
  return value < 0 ? { k: "neg", a: { k: "num", v: -value } } : { k: "num", v: value };
}

/** Whether a value can be written into a line: measurements can be many, and some may be missing. */
function isShort(value: GraphValue): boolean {
  if (isList(value)) return value.length <= MOST_ENTRIES && value.every(isShort);
  return isPoint(value) ? isShort(value.x) && isShort(value.y) : Number.isFinite(value);
}

/** f′(2) as its value, f′(x) as the derivative of what f stands for. */
function withoutPrimes(node: Extract<GraphNode, { k: "prime" }>, { scope }: DocAnalysis): GraphNode {
  const called = scope.fns.get(node.name);
  const [input] = node.args;
  if (called && input && isIdNode(input) && graphVariables.includes(input.name)) {
    let body = substituteIds(called.body, new Map([[called.params[0]!, input]]));
    for (let count = 0; count < node.order; count++) body = { k: "deriv", v: input.name, a: body };
    return body;
  }
  if (![...freeVariables(node)].every((name) => scope.consts.has(name))) return node;
  const value = evaluateNode(node, scope);
  return isShort(value) ? valueNode(value) : node;
}

/** The node without anything that another line of the document could change. */
function settled(node: GraphNode, analysis: DocAnalysis): GraphNode {
  const { scope } = analysis;
  const callsWritten = (typed: GraphNode, depth: number): GraphNode => {
    const part = typed.k === "prime" ? withoutPrimes(typed, analysis) : typed;
    const called = part.k === "call" && !GRAPH_BUILTINS.has(part.name) ? scope.fns.get(part.name) : undefined;
    if (part.k !== "call" || !called || depth > DEEPEST) {
      return mapParts(part, (inner) => callsWritten(inner, depth));
    }
    const inputs = new Map(called.params.map((name, index) => [name, part.args[index] ?? part]));
    return callsWritten(substituteIds(called.body, inputs), depth + 1);
  };
  const written = callsWritten(node, 0);
  const values = [...freeVariables(written)].flatMap((name) => {
    const value = graphVariables.includes(name) ? undefined : scope.consts.get(name);
    return value === undefined || !isShort(value) ? [] : [[name, valueNode(value)] as const];
  });
  return values.length > 0 ? substituteIds(written, new Map(values)) : written;
}

/** The equation of a fit: its model, with x for the data. */
function fitted(model: GraphNode, params: RegressionResult["params"], { scope }: DocAnalysis): GraphNode {
  const data = [...freeVariables(model)].filter((name) => isList(scope.consts.get(name) ?? 0));
  const values = params.map(([name, value]) => [name, valueNode(value)] as const);
  const ofX = data.map((name) => [name, { k: "id", name: "x" }] as const);
  const right = substituteIds(model, new Map<string, GraphNode>([...values, ...ofX]));
  return { k: "rel", ops: ["="], terms: [{ k: "id", name: "y" }, right] };
}

/** The node with the range of its parameter in braces. */
function restricted(node: GraphNode, { range, kind, thetaScale = 1 }: ItemAnalysis): GraphNode {
  const name = kind === "polar" ? "θ" : "t";
  const [start, end] = range!.map((limit) => {
    const text = formatPiMultiple(limit, thetaScale === 1);
    return text.includes("π") ? parseLine(text) : valueNode(limit);
  }) as [GraphNode, GraphNode];
  const cond: GraphNode = { k: "rel", ops: ["≤", "≤"], terms: [start, { k: "id", name }, end] };
  const times = (a: GraphNode): GraphNode => binary("*", a, { k: "piece", cases: [{ cond }] });
  if (node.k !== "rel") return times(node);
  return { ...node, terms: node.terms.map((term) => (isIdNode(term, "r") ? term : times(term))) };
}

/** What a challenge keeps of a line: the graph that it draws now, whatever happens to the other lines. */
export function targetText(
  { id, text, domain }: ExprItem,
  analysis: DocAnalysis,
  userFns: ReadonlySet<string>,
): string {
  const { node } = readLine(text, userFns);
  const found = analysis.byId.get(id);
  if (!node || !found) return text;
  const [, right] = node.k === "rel" ? node.terms : [];
  // Data of several lists have no curve.
  if (found.regression && !found.regression.curve) return "";
  let drawn = node;
  if (right && found.regression) drawn = fitted(right, found.regression.params, analysis);
  else if (right && found.kind === "points") drawn = right;
  else if (domain && found.range) drawn = restricted(node, found);
  const written = nodeText(settled(drawn, analysis));
  return written === nodeText(node) || written.length > documentLimits.text ? text : written;
}
