import { gammaFn } from "../../numeric/index.ts";
import type { BinaryOperator, RelationSymbol } from "../language/index.ts";
import { spendSteps } from "./effort.ts";
import {
  type GraphEntry,
  type GraphList,
  type GraphValue,
  isList,
  isPoint,
  NAN_POINT,
  toNumber,
} from "./graphValue.ts";

/** Dividing by 0 is undefined: as an infinity, it would give arctan(1/x) a value at 0. */
export const divide = (a: number, b: number): number => (b === 0 ? Number.NaN : a / b);

const LARGEST_ROOT = 63;

/** a^b in the reals: (−8)^(1/3) is −2, since the exponent is a fraction with an odd denominator. */
export function realPower(a: number, b: number): number {
  if (a === 0 && b < 0) return Number.NaN;
  if (a >= 0 || Number.isInteger(b)) return a ** b;
  if (!Number.isFinite(b)) return Number.NaN;
  for (let root = 3; root <= LARGEST_ROOT; root += 2) {
    const power = Math.round(b * root);
    if (Math.abs(power / root - b) < 1e-12) return power % 2 === 0 ? (-a) ** b : -((-a) ** b);
  }
  return Number.NaN;
}

export function factorial(x: number): number {
  if (!Number.isInteger(x)) return gammaFn(x + 1);
  if (x < 0) return Number.NaN;
  return x > 170 ? Number.POSITIVE_INFINITY : gammaFn(x + 1);
}

const operators: Readonly<Record<BinaryOperator, (a: number, b: number) => number>> = {
  "+": (a, b) => a + b,
  "-": (a, b) => a - b,
  "*": (a, b) => a * b,
  "/": divide,
  "^": realPower,
};

function scalarOp(a: GraphEntry, b: GraphEntry, op: BinaryOperator): GraphEntry {
  const compute = operators[op];
  if (typeof a === "number" && typeof b === "number") return compute(a, b);
  if (isPoint(a) && isPoint(b)) {
    return op === "+" || op === "-" ? { x: compute(a.x, b.x), y: compute(a.y, b.y) } : NAN_POINT;
  }
  if (isPoint(a) && typeof b === "number" && (op === "*" || op === "/")) {
    return { x: compute(a.x, b), y: compute(a.y, b) };
  }
  return isPoint(b) && typeof a === "number" && op === "*" ? { x: a * b.x, y: a * b.y } : NAN_POINT;
}

/** Pairs the entries of lists up to the end of the shortest; a single value goes with every entry. */
export function pairUp(
  a: GraphValue,
  b: GraphValue,
  combine: (a: GraphEntry, b: GraphEntry) => GraphEntry,
): GraphValue {
  if (isList(a)) {
    spendSteps(a.length);
    if (!isList(b)) return a.map((entry) => combine(entry, b));
    return a.slice(0, b.length).map((entry, i) => combine(entry, b[i]!));
  }
  if (!isList(b)) return combine(a, b);
  spendSteps(b.length);
  return b.map((entry) => combine(a, entry));
}

export function broadcastOp(a: GraphValue, b: GraphValue, op: BinaryOperator): GraphValue {
  return pairUp(a, b, (left, right) => scalarOp(left, right, op));
}

export function mapNumbers(value: GraphValue, change: (x: number) => number): GraphValue {
  if (typeof value === "number") return change(value);
  if (!isList(value)) return Number.NaN;
  spendSteps(value.length);
  return value.map((entry) => (typeof entry === "number" ? change(entry) : Number.NaN));
}

/** Equality allows for the rounding of what was computed. */
export function compareValues(a: number, b: number, symbol: RelationSymbol): boolean {
  switch (symbol) {
    case "<":
      return a < b;
    case ">":
      return a > b;
    case "≤":
      return a <= b;
    case "≥":
      return a >= b;
    case "=":
      return a === b || Math.abs(a - b) < 1e-12 * Math.max(1, Math.abs(a), Math.abs(b));
    default:
      return false;
  }
}

/** 1 where the comparison holds, else 0. */
export function compareBroadcast(a: GraphValue, b: GraphValue, symbol: RelationSymbol): GraphValue {
  return pairUp(a, b, (left, right) => (compareValues(toNumber(left), toNumber(right), symbol) ? 1 : 0));
}

const entryAt = (value: GraphValue, index: number): GraphEntry =>
  isList(value) ? (value[index] ?? Number.NaN) : value;

/** `compute` for each row of the values, up to the end of the shortest list; just once when there is none. */
export function overRows(
  values: readonly GraphValue[],
  compute: (entries: GraphList) => GraphEntry,
): GraphValue {
  const lengths = values.filter(isList).map((list) => list.length);
  if (lengths.length === 0) return compute(values as GraphList);
  const count = Math.min(...lengths);
  spendSteps(count * values.length);
  return Array.from({ length: count }, (_, row) => compute(values.map((value) => entryAt(value, row))));
}
