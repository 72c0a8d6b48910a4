import { levenbergMarquardt } from "../../numeric/index.ts";
import {
  freeNames,
  GraphError,
  type GraphScope,
  type GraphValue,
  isList,
  OutOfTime,
  runUntil,
} from "../evaluate/index.ts";
import type { GraphNode } from "../language/index.ts";
import { type FitData, type Rows, sumOfSquares, type Values } from "./fitData.ts";
import { ReducedModel, takeAway } from "./linearPart.ts";
import { type Range, trialRanges } from "./trialValues.ts";

/** More rows hardly change where the best fit lies, only its last digits. */
const MOST_ROWS = 100;
/** Where a piece of the model ends between two data, each of them counts. */
const MOST_ROWS_WITH_BORDER = 1000;
const MOST_TRIALS = 3000;
const MOST_SEARCHES = 40;
/** A sum of squares that is nothing but rounding, when the largest datum counts as 1. */
const EXACT = 1e-24;
/** Stands for a residual that is no number, so that a search turns away from it. */
const FAR_OFF = 1e150;
const GOLDEN_RATIO = 0.6180339887498949;

export interface FitTask {
  /** Model minus data. */
  readonly difference: GraphNode;
  readonly unknowns: readonly string[];
  readonly scope: GraphScope;
  readonly fit: Pick<FitData, "rows" | "scale">;
  /** When the page's clock shows this, the best fit so far is taken. */
  readonly until: number;
}

export interface FoundFit {
  readonly values: Values;
  /** The squared distances from the data, in units of the scale. */
  readonly sum: number;
}

const NONE: FoundFit = { values: new Map(), sum: Number.POSITIVE_INFINITY };

/** Rows from everywhere, but not in equal steps, between which a wave could hide. */
function someRows(rows: Rows, count: number, lists: readonly (readonly GraphValue[])[]): Rows {
  if (rows.length <= count) return rows;
  const placeOf = (i: number) => ((i + ((i * GOLDEN_RATIO) % 1)) * rows.length) / count;
  const chosen = Array.from({ length: count }, (_, i) => rows[Math.floor(placeOf(i))]!);
  // A root or a logarithm may begin right before the smallest datum.
  for (const list of lists) {
    const first = (isBefore: (a: GraphValue, b: GraphValue) => boolean) =>
      rows.reduce((best, row) => (isBefore(list[row]!, list[best]!) ? row : best));
    chosen.push(
      first((a, b) => a < b),
      first((a, b) => a > b),
    );
  }
  return [...new Set(chosen)].sort((a, b) => a - b);
}

/** Points that fill a line, square, cube, … without gaps, however many there are. */
function evenPoints(count: number, dimensions: number): readonly (readonly number[])[] {
  let ratio = 2;
  for (let i = 0; i < 30; i++) ratio = (1 + ratio) ** (1 / (dimensions + 1));
  const steps = Array.from({ length: dimensions }, (_, i) => ratio ** -(i + 1));
  return Array.from({ length: count }, (_, index) => steps.map((step) => (0.5 + index * step) % 1));
}

class Search {
  readonly #task: FitTask;
  readonly #model: ReducedModel;
  #ranges: readonly Range[];
  #rows: Rows;
  /** The best fit to these rows so far. */
  #best = NONE;

  constructor(task: FitTask) {
    const { difference, unknowns, scope, fit } = task;
    this.#task = task;
    this.#model = new ReducedModel(difference, unknowns, scope);
    const lists = [...freeNames(difference, scope.fns)]
      .map((name) => scope.consts.get(name) ?? 0)
      .filter(isList);
    const rangesOver = (rows: Rows) => trialRanges(this.#model, difference, scope, rows);
    this.#rows = someRows(fit.rows, MOST_ROWS, lists);
    const ranges = rangesOver(this.#rows);
    const hasBorder = ranges.some(({ isBorder }) => isBorder);
    if (hasBorder) this.#rows = someRows(fit.rows, MOST_ROWS_WITH_BORDER, lists);
    this.#ranges = hasBorder ? rangesOver(this.#rows) : ranges;
  }

  run(): FoundFit | undefined {
    if (this.#ranges.length > 0) {
      this.#inTime(() => {
        this.#searchFromTrials();
        this.#simplify();
      });
    }
    const { values } = this.#best;
    if (values.size < this.#ranges.length) return undefined;
    this.#rows = this.#task.fit.rows;
    this.#best = NONE;
    const sum = sumOfSquares(this.#residuals(values));
    if (sum === Number.POSITIVE_INFINITY) return undefined;
    if (this.#ranges.length > 0) {
      this.#inTime(() => {
        this.#best = this.#refined(values, false);
      });
    }
    // Idle unknowns are 1, those that cancel out 0.
    const all = new Map(this.#task.unknowns.map((name) => [name, this.#model.bent.includes(name) ? 1 : 0]));
    for (const [name, value] of this.#model.completed(this.#best.values, this.#rows)) all.set(name, value);
    return { values: all, sum: Math.min(sum, this.#best.sum) };
  }

  #inTime(work: () => void): void {
    try {
      runUntil(this.#task.until, work);
    } catch (thrown) {
      if (!(thrown instanceof OutOfTime)) throw thrown;
    }
  }

  /** What the model is away from the data, with the best linear unknowns. */
  #residuals(values: Values): Float64Array {
    const { scale } = this.#task.fit;
    const left = this.#model.residuals(values, this.#rows).map((value) => value / scale);
    const sum = sumOfSquares(left);
    if (sum < this.#best.sum) this.#best = { values, sum };
    return left;
  }

  #residualsInTime(values: Values): Float64Array {
    // Short tables never take enough steps for the evaluation to look at the clock.
    if (performance.now() > this.#task.until) throw new OutOfTime();
    try {
      return this.#residuals(values);
    } catch (thrown) {
      // Far off, a sum or an integral may take too many steps.
      if (thrown instanceof GraphError) return new Float64Array(this.#rows.length).fill(Number.NaN);
      throw thrown;
    }
  }

  /** The best fit near the start. */
  #refined(start: Values, isRough: boolean): FoundFit {
    const near = this.#ranges.map(({ name, around }) => ({ name, valueAt: around(start) }));
    // The solver's steps suit unknowns of about 1.
    const valuesAt = (p: readonly number[]): Values =>
      new Map(near.map(({ name, valueAt }, i) => [name, valueAt(p[i]! - 1)]));
    const residuals = (p: readonly number[]) =>
      Array.from(this.#residualsInTime(valuesAt(p)), (value) => (Number.isFinite(value) ? value : FAR_OFF));
    const ones = near.map(() => 1);
    const { p, sse } = levenbergMarquardt(residuals, ones, isRough ? 60 : 300, isRough);
    return { values: valuesAt(p), sum: sse };
  }

  /** Refines the best trials that lie apart, until one more than there are unknowns have ended at the same fit. */
  #searchFromTrials(): void {
    const dimensions = this.#ranges.length;
    const least = this.#ranges.reduce((product, { least = 2 }) => product * least, 1);
    const count = Math.min(MOST_TRIALS, Math.max(200, 100 * 3 ** (dimensions - 1), least));
    const trials = evenPoints(count, dimensions).map((point) => {
      const values = new Map<string, number>();
      this.#ranges.forEach(({ name, pick }, i) => void values.set(name, pick(point[i]!, values)));
      return { point, values, sum: sumOfSquares(this.#residualsInTime(values)) };
    });
    trials.sort((a, b) => a.sum - b.sum);
    const idle = this.#ranges.find((range) =>
      trials.slice(0, 2).every(({ values }) => this.#isIdle(range, values)),
    );
    if (idle) {
      this.#best = NONE;
      this.#ranges = this.#ranges.filter((range) => range !== idle);
      this.#model.unknowns.set(new Map([[idle.name, 1]]));
      if (this.#ranges.length > 0) this.#searchFromTrials();
      return;
    }
    const usual = count ** (-1 / dimensions);
    // Between any two data, a border can have a best place of its own: searches are closer then, and more have to agree.
    const apart = this.#ranges.map(({ isBorder }) => (isBorder ? 1 / (2 * this.#rows.length) : usual));
    const enough = 1 + dimensions + 2 * this.#ranges.filter(({ isBorder }) => isBorder).length;
    const begun: (readonly number[])[] = [];
    let best = Number.POSITIVE_INFINITY;
    let agreeing = 0;
    for (const { point, values, sum } of trials) {
      const isNear = begun.some((other) =>
        other.every((share, i) => Math.abs(share - point[i]!) < apart[i]!),
      );
      if (isNear || sum === Number.POSITIVE_INFINITY) continue;
      begun.push(point);
      const found = this.#refined(values, true);
      if (found.sum < best * (1 - 1e-6)) agreeing = 0;
      if (found.sum <= best * (1 + 1e-6)) agreeing++;
      best = Math.min(best, found.sum);
      if (best < EXACT || agreeing === enough || begun.length === MOST_SEARCHES) return;
    }
  }

  /**
   * Whether the other unknowns make up for every change of this one, as they do for the c of (ax + b)/(cx + d). It can
   * be 1 then, while a search would carry it off to any size.
   */
  #isIdle({ name, around }: Range, values: Values): boolean {
    const changeBy = (changed: Pick<Range, "name" | "around">, step: number) => {
      const valueAt = changed.around(values);
      const [before, after] = [-step, step].map((steps) =>
        this.#residualsInTime(new Map([...values, [changed.name, valueAt(steps)]])),
      ) as [Float64Array, Float64Array];
      return after.map((value, i) => value - before[i]!);
    };
    const valueAt = around(values);
    if (valueAt(0.3) === valueAt(0)) return false;
    if (sumOfSquares(changeBy({ name, around }, 0.3)) < EXACT) return true;
    const others = this.#ranges.filter((range) => range.name !== name).map((range) => changeBy(range, 1e-4));
    const change = changeBy({ name, around }, 1e-4);
    const size = sumOfSquares(change);
    takeAway(others, change);
    return size > 0 && sumOfSquares(change) < 1e-12 * size;
  }

  /** Of equal fits the simplest: a width may be negative as well, which nobody expects. */
  #simplify(): void {
    for (const { name, simpler = Math.abs } of this.#ranges) {
      const { values, sum } = this.#best;
      const simple = new Map([...values, [name, simpler(values.get(name)!)]]);
      const simpleSum = sumOfSquares(this.#residualsInTime(simple));
      if (simpleSum <= sum * (1 + 1e-9) + EXACT) this.#best = { values: simple, sum: simpleSum };
    }
  }
}

/** The values of the unknowns that bring the model closest to the data; none when it is no number anywhere. */
export const searchFit = (task: FitTask): FoundFit | undefined => new Search(task).run();
