/*
 * Fits the unknowns of a line data ~ model and turns each outcome, failures included, into a
 * returned value. fitGraphRegression checks the names, builds the FitData and evaluates the model
 * once before it spends time on the search. The found values are then rounded as far as the fit
 * allows, and the rounded ones feed both the curve and r2, so that all parts of the result agree.
 */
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
  startEvaluation,
  toNumber,
  withoutSinglePoints,
  xAccessor,
} from "../evaluate/index.ts";
import { binary, type GraphNode } from "../language/index.ts";
import { FitData, type Values } from "./fitData.ts";
import type { NameResolver, RegressionDefinition, RegressionResult } from "./regressionResult.ts";
import { searchFit } from "./searchFit.ts";
import { withoutCalls } from "./withoutCalls.ts";

const MOST_PARAMS = 10;
/** In milliseconds. */
const LONGEST_SEARCH = 1500;

const graphVariables = ["x", "y", "r", "θ", "t"];

function requireData(
  names: readonly string[],
  { params }: RegressionDefinition,
  resolve: NameResolver,
): void {
  // The order of the checks decides which message appears when several apply: graph variables
  // first, then missing names, failed ones and the number of unknowns.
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

function search({ lhs, rhs, params }: RegressionDefinition, fit: FitData, scope: GraphScope): Values {
  // Model minus data, so the best fit is where this difference comes closest to 0. Function bodies
  // are written out first where possible, so their unknowns show in the tree.
  const difference = withoutCalls(binary("-", rhs, lhs), scope.fns);
  const values = searchFit({
    difference,
    unknowns: params,
    scope,
    fit,
    until: performance.now() + LONGEST_SEARCH,
  });
  if (!values) throw new GraphError("grapher.err.fitFailed");
  return values;
}

/** 12 digits, and whole numbers where only rounding kept them from being whole, unless the fit suffers. */
function cleaned(fit: FitData, found: Values): Values {
  const sum = fit.sumOfSquares(found);
  const clean = new Map(found);
  for (const [name, value] of found) {
    // Adding 0 turns a −0 from rounding into 0.
    const whole = Math.round(value) + 0;
    const isWhole = Math.abs(value - whole) <= 1e-10 * Math.max(1, Math.abs(value));
    const short = Number(value.toPrecision(12));
    const candidates = isWhole ? [whole, short] : [short];
    // Each candidate is tried in the map with the values already cleaned, against the sum from
    // before any cleaning, so small losses can't add up. For 3.00000000001 the candidate 3 is
    // tried first, then the 12 digits, and if neither holds, the value returns as found.
    clean.set(name, candidates.find((candidate) => fit.isWithin(clean.set(name, candidate), sum)) ?? value);
  }
  return clean;
}

function determination(fit: FitData, values: Values): number {
  // Data that are all equal have no spread to explain, and dividing by it would give a meaningless
  // number, so the result is NaN.
  const isFlat = fit.spread <= fit.data.length * 1e-30;
  return isFlat ? Number.NaN : 1 - fit.sumOfSquares(values) / fit.spread;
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
    // The fitted values become constants, while the one list reads the current x, so the model can
    // be evaluated between the data points too.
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
    // The curve is optional: a model that can't be compiled this way still keeps its fitted
    // values.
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
    // Fewer rows than unknowns can't determine them. Only rows that FitData kept are counted, so
    // unreadable cells can lead here too.
    if (fit.data.length < params.length) {
      throw new GraphError("grapher.err.tooFewPoints", { n: params.length });
    }
    // Says at once when the model itself has a problem.
    fit.sumOfSquares(new Map(params.map((name) => [name, 1])));
    const values = cleaned(fit, search(definition, fit, scope));
    const fitted = params.map((name) => [name, values.get(name)!] as const);
    const curve = fittedCurve(rhs, scope, fitted);
    return { params: fitted, r2: determination(fit, values), ...(curve && { curve }) };
  } catch (thrown) {
    return errorInfo(thrown);
  }
}
