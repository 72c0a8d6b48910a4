/*
 * Taking logarithms turns an exponential or power curve into a straight line, whose slope and
 * intercept give first values for two unknowns of the model. The formula is matched first, then
 * the data must all have logarithms, and only then is the line fitted. A model of another form, or
 * data with a zero or with both signs, gives undefined.
 */
import { linearFit } from "../../numeric/index.ts";
import { evaluateNode, freeNames, type GraphScope, toNumberList } from "../evaluate/index.ts";
import { type GraphNode, isIdNode } from "../language/index.ts";
import type { FitData, Vector } from "./fitData.ts";
import type { RegressionDefinition } from "./regressionResult.ts";

interface GrowthModel {
  /** The factor in front. */
  readonly amount: string;
  /** The unknown that tells how fast it grows. */
  readonly rate: string;
  readonly x: GraphNode;
  readonly form: "base" | "rate" | "power";
}

/** Both orders of a product. */
const orders = (node: GraphNode): readonly (readonly [GraphNode, GraphNode])[] =>
  node.k === "bin" && node.op === "*"
    ? [
        [node.a, node.b],
        [node.b, node.a],
      ]
    : [];

/** A·B^X, A·e^(k·X) or A·X^k, with X free of unknowns. */
function findGrowth(
  { rhs, params }: RegressionDefinition,
  isKnown: (node: GraphNode) => boolean,
): GrowthModel | undefined {
  const isUnknown = (node: GraphNode) => isIdNode(node) && params.includes(node.name);
  const nameOf = (node: GraphNode) => (isIdNode(node) ? node.name : "");
  for (const [first, factor] of orders(rhs)) {
    if (!isUnknown(first)) continue;
    const amount = nameOf(first);
    const isExp = factor.k === "call" && factor.name === "exp";
    const isPower = factor.k === "bin" && factor.op === "^";
    const isNatural = isPower && factor.a.k === "const" && factor.a.name === "e";
    const exponent = isExp ? factor.args[0]! : isNatural ? factor.b : undefined;
    if (exponent) {
      for (const [k, x] of orders(exponent)) {
        if (isUnknown(k) && isKnown(x)) return { amount, rate: nameOf(k), x, form: "rate" };
      }
    } else if (isPower) {
      // With the unknown as base, ln|y| = ln|A| + X·ln B, so the slope is ln B; with it as
      // exponent below, X needs a logarithm too.
      if (isUnknown(factor.a) && isKnown(factor.b)) {
        return { amount, rate: nameOf(factor.a), x: factor.b, form: "base" };
      }
      if (isUnknown(factor.b) && isKnown(factor.a)) {
        return { amount, rate: nameOf(factor.b), x: factor.a, form: "power" };
      }
    }
  }
  return undefined;
}

/** Where the search for an exponential or power curve begins: the line through the logarithms. */
export function logLinearStart(
  definition: RegressionDefinition,
  fit: FitData,
  scope: GraphScope,
): Vector | undefined {
  const { params } = definition;
  const isKnown = (node: GraphNode) => ![...freeNames(node, scope.fns)].some((name) => params.includes(name));
  const model = findGrowth(definition, isKnown);
  if (!model || model.amount === model.rate) return undefined;
  // The first datum other than 0 decides the sign for all. If another has the opposite sign, its
  // logarithm is NaN and the check below gives up.
  const sign = (fit.data.find((value) => value !== 0) ?? -1) > 0 ? 1 : -1;
  const all = toNumberList(evaluateNode(model.x, scope));
  // Rows are positions in the full list, so picking by them keeps each x beside its datum.
  const xs = fit.rows.map((row) => (model.form === "power" ? Math.log(all[row]!) : all[row]!));
  const ys = fit.data.map((value) => Math.log(sign * value));
  if (![...xs, ...ys].every(Number.isFinite)) return undefined;
  try {
    const { slope, intercept } = linearFit(xs, ys);
    // For −3·1.2^x the sign is −1, the intercept ln 3 and the slope ln 1.2, which gives −3 and
    // 1.2.
    const values = new Map([
      [model.amount, sign * Math.exp(intercept)],
      [model.rate, model.form === "base" ? Math.exp(slope) : slope],
    ]);
    const start = params.map((name) => values.get(name) ?? 1);
    // Math.exp may overflow to Infinity, which is no place to start from.
    return start.every(Number.isFinite) ? start : undefined;
  } catch {
    return undefined;
  }
}
