import { levenbergMarquardt } from "../../numeric/index.ts";
import {
  compileCode,
  EMPTY_SCOPE,
  errorInfo,
  freeNames,
  GraphError,
  type GraphErrorInfo,
  type GraphScope,
  type GraphValue,
  isList,
  newEvalEnv,
  OutOfTime,
  runUntil,
  startEvaluation,
  toNumber,
  withoutSinglePoints,
  xAccessor,
} from "../evaluate/index.ts";
import type { GraphNode } from "../language/index.ts";
import { canonicalSinusoid } from "./canonicalSinusoid.ts";
import { FAR_OFF, FitData, type Vector } from "./fitData.ts";
import { linearUnknowns, solveLinear } from "./linearPart.ts";
import { logLinearStart } from "./logLinearStart.ts";
import { refineFit } from "./refineFit.ts";
import type { NameResolver, RegressionDefinition, RegressionResult } from "./regressionResult.ts";
import { scaledStarts } from "./scaledStarts.ts";

const MOST_PARAMS = 10;
const MOST_ITERATIONS = 300;
/** In milliseconds. */
const LONGEST_SEARCH = 1500;
/** Each search begins one place further in this cycle. */
const STARTING_VALUES = [1, 0.5, -1, 2, 0.1, -0.5, 5, 0.01];
/** A sum of squares that is nothing but rounding, when the largest datum counts as 1. */
const EXACT = 1e-24;
/** The share of the data's spread that a good fit leaves unexplained at most. */
const GOOD = 0.05;

const graphVariables = ["x", "y", "r", "θ", "t"];

function requireData(
  names: readonly string[],
  { params }: RegressionDefinition,
  resolve: NameResolver,
): void {
  const variable = names.find((name) => graphVariables.includes(name));
  if (variable) throw new GraphError("grapher.err.regressionVar", { v: variable });
  const { missing, failed } = resolve(names);
  if (missing.length > 0) {
    // A list that isn't there yet was taken for an unknown.
    const lists = params.filter((name) => /^x_/i.test(name));
    throw new GraphError("grapher.err.missing", { names: [...missing, ...lists].join(", ") });
  }
  if (failed[0]) throw new GraphError("grapher.err.dependsOnError", { name: failed[0] });
  if (params.length === 0) throw new GraphError("grapher.err.noParams");
  if (params.length > MOST_PARAMS) throw new GraphError("grapher.err.tooManyParams", { n: MOST_PARAMS });
}

/**
 * Whether an unknown is clearly smaller than in another fit that is as good: between data in equal steps, a fast wave fits
 * like a slow one. Over even x, a·(−b)^x fits like a·b^x, and the first one found stays.
 */
const isSimpler = (p: Vector, other: Vector): boolean =>
  p.some((value, i) => Math.abs(value) < 0.9 * Math.abs(other[i]!)) &&
  p.every((value, i) => Math.abs(value) < 1.1 * Math.abs(other[i]!));

/** The best fit of a search that runs out of time is still a fit. */
function searchFrom(
  fit: FitData,
  starts: readonly Vector[],
  moreStarts: () => readonly Vector[],
  linear: readonly number[],
): Vector {
  const { spread } = fit;
  let best: { p: Vector; sse: number } = { p: [], sse: Number.POSITIVE_INFINITY };
  try {
    const tryAll = (some: readonly Vector[]) => {
      for (const start of some) {
        const better = solveLinear(fit, start, linear) ?? start;
        const run = levenbergMarquardt(fit.residuals, better, MOST_ITERATIONS);
        // Two searches that end in the same good place have found what there is.
        const isConfirmed = best.sse < GOOD * spread && Math.abs(run.sse - best.sse) <= 1e-6 * best.sse;
        if (isConfirmed ? isSimpler(run.p, best.p) : run.sse < best.sse) best = run;
        if (best.sse < EXACT || isConfirmed) break;
      }
    };
    runUntil(performance.now() + LONGEST_SEARCH, () => {
      tryAll(starts);
      if (!(best.sse < GOOD * spread)) tryAll(moreStarts());
    });
  } catch (thrown) {
    if (!(thrown instanceof OutOfTime)) throw thrown;
  }
  if (!(best.sse < FAR_OFF)) throw new GraphError("grapher.err.fitFailed");
  return best.p;
}

function search(definition: RegressionDefinition, fit: FitData, scope: GraphScope): Vector {
  const cycle = (start: number) =>
    definition.params.map((_, i) => STARTING_VALUES[(start + i) % STARTING_VALUES.length]!);
  const linear = linearUnknowns(fit, cycle(0));
  if (linear.length === definition.params.length) {
    const exact = solveLinear(fit, cycle(0), linear);
    if (exact) return exact;
  }
  const first = logLinearStart(definition, fit, scope);
  const starts = [...(first ? [first] : []), ...STARTING_VALUES.map((_, start) => cycle(start))];
  const moreStarts = () => scaledStarts(definition, fit, scope);
  return refineFit(fit, searchFrom(fit, starts, moreStarts, linear));
}

/** 12 digits, and whole numbers where only rounding kept them from being whole, unless the fit suffers. */
function cleanParameters(fit: FitData, p: Vector): Vector {
  return p.reduce<Vector>((cleaned, value, i) => {
    const whole = Math.round(value);
    const isWhole = Math.abs(value - whole) <= 1e-10 * Math.max(1, Math.abs(value));
    const short = Number(value.toPrecision(12));
    for (const candidate of isWhole ? [whole, short] : [short]) {
      const trial = cleaned.map((other, j) => (j === i ? candidate : other));
      if (fit.isAsGood(trial, p)) return trial;
    }
    return cleaned;
  }, p);
}

function determination(fit: FitData, p: Vector): number {
  const isFlat = fit.spread <= fit.data.length * 1e-30;
  return isFlat ? Number.NaN : 1 - fit.sumOfSquares(p) / fit.spread;
}

/** The fitted model over x, which takes the place of its only list of data. */
function fittedCurve(
  model: GraphNode,
  scope: GraphScope,
  params: RegressionResult["params"],
): RegressionResult["curve"] {
  const lists = [...freeNames(model, scope.fns)].filter((name) => isList(scope.consts.get(name) ?? 0));
  if (lists.length !== 1) return undefined;
  try {
    const consts = new Map<string, GraphValue>([...scope.consts, ...params]);
    const unknowns = new Map([[lists[0]!, xAccessor]]);
    const { run } = compileCode(model, { scope: { ...scope, consts, unknowns }, locals: new Map() });
    const env = newEvalEnv();
    return withoutSinglePoints(env, (x) => {
      startEvaluation();
      env.x = x;
      return toNumber(run(env));
    });
  } catch {
    return undefined;
  }
}

/** The values of the unknowns with which the model comes closest to the data. Never throws. */
export function fitGraphRegression(
  definition: RegressionDefinition,
  resolve: NameResolver,
  scope: GraphScope = EMPTY_SCOPE,
): RegressionResult | GraphErrorInfo {
  const { lhs, rhs, params } = definition;
  try {
    const namesOf = (node: GraphNode) =>
      [...freeNames(node, scope.fns)].filter((name) => !params.includes(name));
    const dataNames = [...new Set([...namesOf(lhs), ...namesOf(rhs)])];
    requireData(dataNames, definition, resolve);
    const fit = new FitData(definition, scope, dataNames);
    if (fit.data.length < params.length) {
      throw new GraphError("grapher.err.tooFewPoints", { n: params.length });
    }
    const isKnown = (node: GraphNode) =>
      [...freeNames(node, scope.fns)].every((name) => !params.includes(name));
    const found = search(definition, fit, scope);
    const p = cleanParameters(fit, canonicalSinusoid(definition, fit, scope, found, isKnown));
    const fitted = params.map((name, i) => [name, p[i]!] as const);
    const curve = fittedCurve(rhs, scope, fitted);
    return { params: fitted, r2: determination(fit, p), ...(curve && { curve }) };
  } catch (thrown) {
    return errorInfo(thrown);
  }
}
