import {
  checkTimeBudget,
  compileFloat,
  DecNum,
  EVALUATION_MILLISECONDS,
  Evaluator,
  expectReal,
  isCalcError,
  parseInEnv,
  realValue,
  round14,
  sampleFunction,
  sampleParametric,
  samplePolar,
  seriesFunction,
  withTimeBudget,
} from "../../../numeric/index.ts";
import { type DecimalFunction, guardNumLib } from "../../natural/builtIns/index.ts";
import type { EditItems } from "../../natural/editor/items.ts";
import { sourceOf } from "../../natural/editor/source.ts";
import { textOf } from "../../natural/editor/text.ts";
import type { GraphCurve, Polyline } from "../../screen.ts";
import type { CasioCgMachine } from "../machine.ts";
import { type GraphSlot, type SlotType, slotTypes } from "./slots.ts";
import { X_DOTS, Y_DOTS } from "./window.ts";

type RealFunction = (x: number) => number;

/** A function in decimals; nothing where it has no real value. */
export type ExactFunction = (x: DecNum) => DecNum | undefined;

/** A function in doubles, to draw and to search it, and in decimals, for every digit that is shown. */
export interface PlottedExpression {
  readonly f: RealFunction;
  readonly exact: ExactFunction;
  /** With all the digits that a slope needs. It fails where there is no value. */
  readonly unrounded: DecimalFunction;
}

export interface PlotFunction extends PlottedExpression {
  readonly id: string;
  /** Shown while the function is traced. */
  readonly label: string;
  readonly color: string;
  readonly type: SlotType;
  /** The y half of a parametric function. */
  readonly second?: PlottedExpression;
}

function unroundedFunction(machine: CasioCgMachine, source: string, variable: string): DecimalFunction {
  const tree = parseInEnv(source, machine.env);
  return (x) => {
    const evaluator = new Evaluator(machine.env);
    return expectReal(evaluator.withVar(variable, realValue(x), () => evaluator.ev(tree)));
  };
}

const roundedFunction =
  (unrounded: DecimalFunction): ExactFunction =>
  (x) => {
    try {
      return round14(unrounded(x));
    } catch {
      return undefined;
    }
  };

export const exactFunction = (machine: CasioCgMachine, source: string, variable: string): ExactFunction =>
  roundedFunction(unroundedFunction(machine, source, variable));

export function plotExpression(
  machine: CasioCgMachine,
  items: EditItems,
  variable: string,
): PlottedExpression {
  const source = sourceOf(items);
  const unrounded = unroundedFunction(machine, source, variable);
  const exact = roundedFunction(unrounded);
  try {
    return { f: compileFloat(source, machine.env, variable), exact, unrounded };
  } catch (thrown) {
    if (isCalcError(thrown) && thrown.kind === "SYNTAX") throw thrown;
    const slow = (x: number): number => {
      checkTimeBudget();
      return Number.isFinite(x)
        ? (exact(new DecNum(x.toPrecision(15)))?.toNumber() ?? Number.NaN)
        : Number.NaN;
    };
    // Integrals have no quick form.
    const { xmin, xmax } = machine.g.win;
    return { f: seriesFunction(source, machine.env, variable, slow, [xmin, xmax]) ?? slow, exact, unrounded };
  }
}

/**
 * Gives a drawing or a search the time of one evaluation, so that a slow function can't hold the page for hours.
 * Both take a failing point for a gap; the last check finds what they swallowed.
 */
export const withinTime = <Result>(action: () => Result): Result =>
  guardNumLib(() =>
    withTimeBudget(EVALUATION_MILLISECONDS, () => {
      const result = action();
      checkTimeBudget();
      return result;
    }),
  );

function plotSlot(machine: CasioCgMachine, slot: GraphSlot, number: number): PlotFunction {
  const { type, items, items2, color } = slot;
  const { names, variable } = slotTypes[type];
  const label = names.map((name, i) => `${name}${number}=${textOf(i === 0 ? items : items2)}`).join(",");
  return {
    id: `${names[0]}${number}`,
    label,
    color,
    type,
    ...plotExpression(machine, items, variable),
    ...(type === "Parm" && { second: plotExpression(machine, items2, variable) }),
  };
}

/** The functions that are selected, as far as they are complete. */
export function plotFunctions(machine: CasioCgMachine, onlyY = false): PlotFunction[] {
  return machine.g.fns.flatMap((slot, i) => {
    const isComplete = slot.items.length > 0 && (slot.type !== "Parm" || slot.items2.length > 0);
    return slot.on && isComplete && (!onlyY || slot.type === "Y") ? [plotSlot(machine, slot, i + 1)] : [];
  });
}

function segmentsOf({ g, set }: CasioCgMachine, { type, f, second }: PlotFunction): Polyline[] {
  const { win } = g;
  const { ymin, ymax, tmin, tmax, tpitch } = win;
  switch (type) {
    case "Y":
      return sampleFunction(f, win, X_DOTS, { pixelH: Y_DOTS, maxDepth: 8, showsDots: true });
    case "r":
      return samplePolar(f, tmin, tmax, tpitch, set.angle, win);
    case "Parm":
      return sampleParametric(f, second!.f, tmin, tmax, tpitch, win);
    case "X":
      return sampleParametric(f, (t) => t, ymin, ymax, (ymax - ymin) / Y_DOTS, win);
  }
}

export function sampleCurve(machine: CasioCgMachine, plotted: PlotFunction): GraphCurve {
  return { id: plotted.id, color: plotted.color, segments: segmentsOf(machine, plotted) };
}
