/*
 * Turns parameters with bounds, or with an area, into a row to display and the region to shade, or
 * into the key of an error text. Both exported functions go the same way: the parameters are
 * checked first, then the calculation runs inside a guard that makes null of an exception, and the
 * result is formatted with its formula, expression and keys. Callers tell the two outcomes apart
 * by the presence of error.
 */
import { type LabKey, labText } from "../../strings/labText.ts";
import { type FormulaResult, formatLabNumber } from "../../widgets/index.ts";
import { type DistKind, type DistParams, distributions, INF_BOUND, isDiscrete } from "./distribution.ts";
import { distInverse, type Tail } from "./inverse.ts";
import { distProbability, type Region } from "./probability.ts";

/** What the screen says to its inputs: a result with the region to shade, or why there is none. */
export type Answer =
  | { readonly error: LabKey }
  | { readonly row: FormulaResult; readonly lo: number; readonly hi: number; readonly hint?: LabKey };

/** The only model that has all of these functions. */
const model = "ti84";

/**
 * The bound 1e99 and anything beyond it is drawn as infinity. The typographic minus of the
 * formatted number becomes the plain hyphen that LaTeX expects.
 */
function boundTex(x: number): string {
  if (Math.abs(x) >= INF_BOUND) return x > 0 ? "\\infty" : "-\\infty";
  return formatLabNumber(x, 8).replace("−", "-");
}

/**
 * Takes the bounds that were used, not those typed: a binomial region between 3.2 and 6.8 reads
 * P(4 ≤ X ≤ 6).
 */
function regionTex(kind: DistKind, region: Region, lo: number, hi: number): string {
  const [below, above] = isDiscrete(kind) ? ["\\le", "\\ge"] : ["<", ">"];
  const [from, to] = [boundTex(lo), boundTex(hi)];
  if (region === "left") return `P(X ${below} ${to})`;
  return region === "right" ? `P(X ${above} ${from})` : `P(${from} ${below} X ${below} ${to})`;
}

/** The numeric library throws for what it can't compute. */
function attempt<Result>(compute: () => Result): Result | null {
  try {
    return compute();
  } catch {
    return null;
  }
}

export function areaAnswer(
  kind: DistKind,
  params: DistParams,
  region: Region,
  lower: number,
  upper: number,
): Answer {
  if (!distributions[kind].isValid(params)) return { error: "tk.dist.badParams" };
  // A bound counts only at a closed end, so a left tail passes with NaN as its lower bound. At a
  // closed end, infinity is refused like NaN.
  const lacksBound =
    (region !== "left" && !Number.isFinite(lower)) || (region !== "right" && !Number.isFinite(upper));
  const result = lacksBound ? null : attempt(() => distProbability(kind, params, region, lower, upper));
  // Tests the result object, not its value: a probability of 0, as from reversed bounds, is still
  // an answer.
  if (!result) return { error: "tk.dist.badBounds" };
  // The natural keys are empty for tcdf and chi2cdf, which that model lacks, and for the certain
  // discrete tail from 0; the hint below depends on it.
  const { value, lo, hi, expr, keys } = result;
  return {
    lo,
    hi,
    row: {
      id: "p",
      label: labText("tk.dist.prob"),
      latex: regionTex(kind, region, lo, hi),
      value: formatLabNumber(value, 10),
      expr,
      keys,
      model,
    },
    hint: keys.natural.length === 0 ? "tk.dist.noNatural" : undefined,
  };
}

function inverseTex(kind: DistKind, area: number, tail: Tail): string {
  // Whole numbers rarely hit an area exactly, so the formula asks for the smallest k. With n = 10,
  // p = 0.5 and 0.05 on the right, P(X ≥ 8) is about 0.055 and P(X ≥ 9) about 0.011, which gives
  // 9.
  if (isDiscrete(kind))
    return tail === "left" ? `\\min k: P(X \\le k) \\ge ${area}` : `\\min k: P(X \\ge k) \\le ${area}`;
  return `P(X ${tail === "left" ? "<" : ">"} x) = ${area}`;
}

export function inverseAnswer(kind: DistKind, params: DistParams, area: number, tail: Tail): Answer {
  if (!distributions[kind].isValid(params)) return { error: "tk.dist.badParams" };
  // An area of 0, 1, NaN or outside that range throws in distInverse and comes back as null.
  const result = attempt(() => distInverse(kind, params, area, tail));
  if (!result) return { error: "tk.dist.badArea" };
  const { x, lo, hi, builtin, expr, keys } = result;
  // Shown only without a built-in function, which among the continuous kinds is the case for chi2
  // alone.
  const searchHint = isDiscrete(kind) ? "tk.dist.invDiscrete" : "tk.dist.invChi2";
  // For a right tail the keys type the area on the left, so 0.05 appears there as 0.95.
  const keyHint = tail === "right" ? "tk.dist.invRight" : undefined;
  return {
    lo,
    hi,
    row: {
      id: "x",
      label: isDiscrete(kind) ? "k" : "x",
      latex: inverseTex(kind, area, tail),
      value: formatLabNumber(x, 10),
      expr,
      keys,
      model,
    },
    hint: builtin ? keyHint : searchHint,
  };
}
