import {
  DEC_ZERO,
  type DecNum,
  fMaxOn,
  fMinOn,
  integrateValue,
  intersectOn,
  isOnAxis,
  polishExtremum,
  realValue,
  rootOnInterval,
  round14,
  tidyRoot,
} from "../../../numeric/index.ts";
import type { ShadeSpec } from "../../screen.ts";
import { Ti84Error } from "../errors.ts";
import type { CalcOperation } from "../extension.ts";
import type { Ti84Machine } from "../machine.ts";
import { decimalOf } from "../numberText.ts";
import type { GraphFunction, RealFunction } from "./compile.ts";
import { coordLine } from "./coordLine.ts";
import { type DerivativeOperation, derivativeAt, derivativeNames } from "./derivatives.ts";
import { positionAt } from "./position.ts";
import { withinEvaluationTime } from "./sampling.ts";

const boundsAndGuess = ["Left Bound?", "Right Bound?", "Guess?"];

/** What each operation asks for, one prompt a step. `value` takes a typed value instead. */
export const calcPrompts: Readonly<Record<CalcOperation, readonly string[]>> = {
  value: [],
  zero: boundsAndGuess,
  min: boundsAndGuess,
  max: boundsAndGuess,
  isect: ["First curve?", "Second curve?", "Guess?"],
  dydx: [""],
  integral: ["Lower Limit?", "Upper Limit?"],
  dydt: [""],
  dxdt: [""],
  drdθ: [""],
};

/** A running operation of the CALC menu. */
export interface CalcState {
  readonly op: CalcOperation;
  /** The prompt being answered. */
  readonly step: number;
  /** The confirmed x values, or values of the parameter. */
  readonly marks: readonly number[];
  /** Index of the first curve of an intersection. */
  readonly fi1?: number;
  /** The result's lines. */
  readonly result?: readonly string[];
  readonly done?: boolean;
}

export const startedCalc = (op: CalcOperation): CalcState => ({ op, step: 0, marks: [] });

export interface CalcTask {
  readonly op: Exclude<CalcOperation, "value">;
  readonly marks: readonly number[];
  /** The function under the cursor. */
  readonly fn: GraphFunction;
  /** The other curve of an intersection. */
  readonly first: GraphFunction;
  readonly at: DecNum;
}

export interface CalcOutcome {
  readonly lines: readonly string[];
  /** Where the cursor goes. */
  readonly x?: DecNum;
  readonly shade?: ShadeSpec;
}

const CURSOR_WIDTH = 11;

/** The cursor's place in words: X and Y, below the parameter where there is one. */
export function positionLines(machine: Ti84Machine, fn: GraphFunction | undefined, at: DecNum): string[] {
  const position = fn ? positionAt(machine, fn, at) : { x: at, y: null };
  const coordinates = coordLine(machine, "X", position.x, "Y", position.y);
  if (machine.mode.graph === "func") return [coordinates];
  return [`${machine.xtToken()}=${machine.numFit(at, CURSOR_WIDTH)}`, coordinates];
}

type Search = (f: RealFunction, low: number, high: number, guess: number, first: RealFunction) => number;

const extremum =
  (search: typeof fMinOn): Search =>
  (f, low, high, guess) =>
    polishExtremum(f, search(f, low, high, guess).x, low, high, 1e-11 * Math.max(1, high - low));

/** The operations that find a point, with the name of what they find. */
const searches: Readonly<Record<"zero" | "min" | "max" | "isect", readonly [name: string, find: Search]>> = {
  zero: ["Zero", (f, low, high, guess) => tidyRoot(f, rootOnInterval(f, low, high, guess), low, high)],
  min: ["Minimum", extremum(fMinOn)],
  max: ["Maximum", extremum(fMaxOn)],
  isect: [
    "Intersection",
    (f, low, high, guess, first) =>
      tidyRoot((x) => f(x) - first(x), intersectOn(f, first, low, high, guess).x),
  ],
};

/**
 * The height at a found x, of which only 12 digits are sure. Where a curve ends, √(5−X²)+1 for one, that isn't
 * enough, so the end itself is looked for.
 */
function heightAt(machine: Ti84Machine, fn: GraphFunction, x: DecNum): DecNum | null {
  const height = (at: DecNum) => positionAt(machine, fn, at).y;
  const lastDigit = x.abs().times(1e-12);
  let [inside, outside] = [x.minus(lastDigit), x.plus(lastDigit)];
  if (!height(inside)) [inside, outside] = [outside, inside];
  if (!height(inside) || height(outside)) return height(x);
  for (let halving = 0; halving < 50; halving++) {
    const middle = inside.plus(outside).div(2);
    if (height(middle)) inside = middle;
    else outside = middle;
  }
  return height(inside);
}

function findPoint(machine: Ti84Machine, op: keyof typeof searches, task: CalcTask): CalcOutcome {
  const { marks, fn, first } = task;
  const { xmin, xmax } = machine.win;
  const [name, find] = searches[op];
  const [mark1 = 0, mark2 = 0] = marks;
  const [low, high] = op === "isect" ? [xmin, xmax] : [Math.min(mark1, mark2), Math.max(mark1, mark2)];
  const found = withinEvaluationTime(() => find(fn.f, low, high, marks.at(-1) ?? 0, first.f));
  const x = decimalOf(found);
  // The place is right to the last digit of a double; what a y on the axis keeps is rounding.
  const isZero = op === "zero" || isOnAxis(fn.f, found);
  const y = isZero ? DEC_ZERO : heightAt(machine, fn, x);
  if (!y) throw new Ti84Error("DOMAIN");
  machine.setVar("X", x);
  machine.setVar("Y", y);
  return { x, lines: [name, coordLine(machine, "X", x, "Y", y)] };
}

function integrate(machine: Ti84Machine, { marks, fn }: CalcTask): CalcOutcome {
  const [from = 0, to = 0] = marks;
  const area = decimalOf(withinEvaluationTime(() => integrateValue(fn.f, from, to)));
  machine.env.ans = realValue(round14(area));
  return {
    lines: [`∫f(x)dx=${machine.num(area)}`],
    shade: { curveId: fn.id, from: Math.min(from, to), to: Math.max(from, to) },
  };
}

function differentiate(machine: Ti84Machine, op: DerivativeOperation, { fn, at }: CalcTask): CalcOutcome {
  const slope = derivativeAt(machine, op, fn, at);
  return { lines: [...positionLines(machine, fn, at), `${derivativeNames[op]}=${machine.num(slope)}`] };
}

/** Computes an operation whose prompts are all answered. */
export function computeCalc(machine: Ti84Machine, task: CalcTask): CalcOutcome {
  const { op } = task;
  switch (op) {
    case "zero":
    case "min":
    case "max":
    case "isect":
      return findPoint(machine, op, task);
    case "integral":
      return integrate(machine, task);
    default:
      return differentiate(machine, op, task);
  }
}
