import type { ExprItem } from "../document/graphDocument.ts";
import {
  evaluateNode,
  freeVariables,
  GraphError,
  type GraphScope,
  readCellNumber,
  toNumber,
} from "../evaluate/index.ts";
import { type GraphNode, isIdNode } from "../language/index.ts";

type Range = readonly [start: number, end: number];

/** The restrictions in braces that the expression is multiplied by, as the condition of each. */
function restrictionsOf(node: GraphNode): readonly GraphNode[] {
  if (node.k === "bin" && node.op === "*") return [...restrictionsOf(node.a), ...restrictionsOf(node.b)];
  // Several conditions allow each other's values, so none of them is a bound.
  const [only, another] = node.k === "piece" && !node.other ? node.cases : [];
  return only && !another && !only.val ? [only.cond] : [];
}

/** The largest lower and the smallest upper bound that the conditions put on the parameter. */
function boundsOf(conditions: readonly GraphNode[], parameter: string, scope: GraphScope): Range {
  let [lower, upper] = [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY];
  for (const condition of conditions) {
    if (condition.k !== "rel") continue;
    condition.ops.forEach((op, i) => {
      const [left, right] = [condition.terms[i]!, condition.terms[i + 1]!];
      const isLeft = isIdNode(left, parameter);
      const limit = isLeft ? right : left;
      if ((!isLeft && !isIdNode(right, parameter)) || freeVariables(limit).has(parameter)) return;
      const value = toNumber(evaluateNode(limit, scope));
      if (!Number.isFinite(value)) return;
      if (isLeft ? "<≤".includes(op) : ">≥".includes(op)) upper = Math.min(upper, value);
      else if (isLeft ? ">≥".includes(op) : "<≤".includes(op)) lower = Math.max(lower, value);
    });
  }
  return [lower, upper];
}

/** Where the parameter of a parametric or polar line runs: as chosen, or as far as its restrictions allow. */
export function parameterRange(
  node: GraphNode,
  parameter: "t" | "θ",
  domain: ExprItem["domain"],
  standard: Range,
  scope: GraphScope,
): Range {
  if (domain) {
    const [start, end] = [readCellNumber(domain.min, scope), readCellNumber(domain.max, scope)];
    const isSound = Number.isFinite(start) && Number.isFinite(end) && end > start;
    if (!isSound) throw new GraphError("grapher.err.domain");
    if (Math.abs(start - standard[0]) >= 1e-12 || Math.abs(end - standard[1]) >= 1e-12) return [start, end];
  }
  const [lower, upper] = boundsOf(restrictionsOf(node), parameter, scope);
  const width = standard[1] - standard[0];
  const start = Number.isFinite(lower) ? lower : upper <= standard[0] ? upper - width : standard[0];
  const end = Number.isFinite(upper) ? upper : lower >= standard[1] ? lower + width : standard[1];
  return end > start ? [start, end] : standard;
}
