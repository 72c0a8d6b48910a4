/*
 * Finds a built-in function by its name and applies it to values that are already evaluated.
 * `callBuiltin` tries the tables in a fixed order: functions that gather numbers, functions of
 * lists, then those of two numbers and of one. Gathering flattens the inputs into one row of
 * numbers, while the functions of one or two numbers are spread over the entries of lists. An
 * unknown name or a wrong number of inputs throws a `GraphError`; a number outside a function's
 * domain gives NaN.
 */
import { normalCdf, normalPdf } from "../../../numeric/index.ts";
import { broadcastOp, mapNumbers, overRows, pairUp } from "../arithmetic.ts";
import { spendSteps } from "../effort.ts";
import { GraphError } from "../graphError.ts";
import { entriesOf, type GraphEntry, type GraphValue, isList, isPoint, toNumber } from "../graphValue.ts";
import { gatheringFunctions } from "./gatheringFunctions.ts";
import { pairFunctions, realFunctions } from "./realFunctions.ts";
import { inDegrees, inRadians } from "./trigonometry.ts";

export { gatheringFunctions, pairFunctions };

/** The function of one number with this name. */
export function unaryBuiltin(name: string, deg: boolean): ((x: number) => number) | undefined {
  const angles = deg ? inDegrees : inRadians;
  // Without `hasOwn`, a name that every object inherits, such as `toString`, would pass for a
  // function.
  if (Object.hasOwn(angles, name)) return angles[name];
  return Object.hasOwn(realFunctions, name) ? realFunctions[name] : undefined;
}

/** Longer lists would only slow the page down. */
export const LONGEST_LIST = 10_000;

/**
 * Typed `never`, so that it can stand as a branch of an expression, as in `joinLists`.
 */
export function listTooLong(): never {
  throw new GraphError("grapher.err.listTooLong", { n: LONGEST_LIST });
}

/**
 * Steps are spent before the lists are flattened: a list of 300 entries beside two numbers spends
 * 302.
 */
function gather(values: readonly GraphValue[]): readonly GraphEntry[] {
  for (const value of values) spendSteps(isList(value) ? value.length : 1);
  return values.flatMap(entriesOf);
}

/** The entries of all values in one list. */
export function joinLists(values: readonly GraphValue[]): readonly GraphEntry[] {
  const entries = gather(values);
  // The limit is on the joined length: 10,000 entries still pass, but two lists of 6,000 don't.
  return entries.length > LONGEST_LIST ? listTooLong() : entries;
}

const isNumberEntry = (entry: GraphEntry): entry is number => typeof entry === "number";

/**
 * Points in the list are dropped without an error, so `sort` and `unique` give numbers only.
 */
function onlyList(name: string, args: readonly GraphValue[]): readonly number[] {
  const [list] = args;
  if (args.length !== 1 || !list || !isList(list)) throw new GraphError("grapher.err.listArg", { name });
  return list.filter(isNumberEntry);
}

function distance(a: GraphEntry, b: GraphEntry): number {
  return isPoint(a) && isPoint(b) ? Math.hypot(a.x - b.x, a.y - b.y) : Number.NaN;
}

interface ListFunction {
  /** How many values it needs at least and takes at most; without limits it takes any number. */
  readonly inputs?: readonly [least: number, most: number];
  compute(args: readonly GraphValue[], name: string): GraphValue;
}

/**
 * `length` of one list counts its entries, but of several inputs it counts the inputs. `sort` goes
 * through a Float64Array because a plain array would compare texts and put 10 before 9.
 */
export const listFunctions: Readonly<Record<string, ListFunction>> = {
  length: { compute: (args) => (args.length === 1 && isList(args[0]!) ? args[0].length : args.length) },
  sort: { compute: (args, name) => [...Float64Array.from(onlyList(name, args)).sort()] },
  unique: { compute: (args, name) => [...new Set(onlyList(name, args))] },
  join: { compute: joinLists },
  distance: { inputs: [2, 2], compute: ([a, b]) => pairUp(a!, b!, distance) },
  midpoint: { inputs: [2, 2], compute: ([a, b]) => broadcastOp(broadcastOp(a!, b!, "+"), 2, "/") },
  normalpdf: {
    compute: (args) =>
      overRows(args, (row) => {
        // A row has one entry for each input of the call, so a missing mean or deviation falls
        // back to the standard normal curve.
        const [x = 0, mean = 0, deviation = 1] = row.map(toNumber);
        return deviation > 0 ? normalPdf(x, mean, deviation) : Number.NaN;
      }),
  },
  normalcdf: {
    inputs: [2, Number.POSITIVE_INFINITY],
    compute: (args) =>
      overRows(args, (row) => {
        const [lower = 0, upper = 0, mean = 0, deviation = 1] = row.map(toNumber);
        // A NaN deviation already fails `> 0`. Infinite bounds pass, so the share of a whole tail
        // can be asked for.
        const isSound = deviation > 0 && ![lower, upper, mean].some(Number.isNaN);
        return isSound ? normalCdf(lower, upper, mean, deviation) : Number.NaN;
      }),
  },
};

function wrongCount(name: string, n: number): never {
  throw new GraphError("grapher.err.argCount", { name, n });
}

/** A built-in function of evaluated inputs; `base` is the subscript of log. */
export function callBuiltin(
  name: string,
  args: readonly GraphValue[],
  base: GraphValue | undefined,
  deg: boolean,
): GraphValue {
  const [first, second] = args;
  if (Object.hasOwn(gatheringFunctions, name)) {
    // min([4, 9], 2) is taken over 4, 9 and 2; points are left out.
    return gatheringFunctions[name]!(gather(args).filter(isNumberEntry));
  }
  if (Object.hasOwn(listFunctions, name)) {
    const { inputs, compute } = listFunctions[name]!;
    if (inputs && (args.length < inputs[0] || args.length > inputs[1])) wrongCount(name, inputs[0]);
    return compute(args, name);
  }
  const unary = unaryBuiltin(name, deg);
  const pair = Object.hasOwn(pairFunctions, name) ? pairFunctions[name] : undefined;
  // `log` and `round` are in both tables, and a second input or a subscript picks the form with
  // two numbers: log of 8 with subscript 2 becomes pair(8, 2), while log(100) goes on to the unary
  // form.
  if (pair && first !== undefined && (second ?? base) !== undefined && args.length <= 2) {
    return pairUp(first, (second ?? base)!, (a, b) => pair(toNumber(a), toNumber(b)));
  }
  if (unary && first !== undefined && args.length === 1) return mapNumbers(first, unary);
  if (!unary && !pair) throw new GraphError("grapher.err.unknownFn", { name });
  // The name is known here, so only the count can be wrong; a name in both tables is reported as
  // taking 1.
  return wrongCount(name, unary ? 1 : 2);
}
