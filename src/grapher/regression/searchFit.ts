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
import { type Path, type Range, trialRanges } from "./trialValues.ts";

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

interface Trial {
  /** A number between 0 and 1 for each range. */
  readonly point: readonly number[];
  readonly paths: readonly Path[];
  readonly sum: number;
}

interface FoundFit {
  /** How far along which paths it lies. */
  readonly paths: readonly Path[];
  readonly steps: readonly number[];
  readonly values: Values;
  /** The squared distances from the data, in units of the scale. */
  readonly sum: number;
}

const NONE: FoundFit = { paths: [], steps: [], values: new Map(), sum: Number.POSITIVE_INFINITY };

/**
 * Unknowns that the model is linear in are computed wherever the others are, and never searched for. The formula tells
 * in which range each of the others lies. Trials spread evenly over these ranges are compared, and the best ones that
 * lie apart are refined until enough of them have ended at the same fit.
 */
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

  run(): Values | undefined {
    const { fit, unknowns } = this.#task;
    if (this.#ranges.length > 0) this.#inTime(() => this.#searchFromTrials());
    const { paths, steps, values } = this.#best;
    if (paths.length < this.#ranges.length) return undefined;
    this.#rows = fit.rows;
    const sum = sumOfSquares(this.#residuals(values));
    if (sum === Number.POSITIVE_INFINITY) return undefined;
    this.#best = { ...this.#best, sum };
    if (this.#ranges.length > 0) this.#inTime(() => this.#refine(paths, steps, false));
    this.#simplify();
    // Idle unknowns are 1, those that cancel out 0.
    const all = new Map(unknowns.map((name) => [name, this.#model.bent.includes(name) ? 1 : 0]));
    for (const [name, value] of this.#model.completed(this.#best.values, this.#rows)) all.set(name, value);
    return all;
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
    try {
      return this.#model.residuals(values, this.#rows).map((value) => value / scale);
    } catch (thrown) {
      // Far off, a sum or an integral may take too many steps.
      if (thrown instanceof GraphError) return new Float64Array(this.#rows.length).fill(Number.NaN);
      throw thrown;
    }
  }

  #valuesAt(paths: readonly Path[], steps: readonly number[]): Values {
    const values = new Map<string, number>();
    this.#ranges.forEach(({ name }, i) => void values.set(name, paths[i]!(steps[i]!, values)));
    return values;
  }

  #measure(paths: readonly Path[], steps: readonly number[]): Float64Array {
    // Short tables never take enough steps for the evaluation to look at the clock.
    if (performance.now() > this.#task.until) throw new OutOfTime();
    const values = this.#valuesAt(paths, steps);
    const residuals = this.#residuals(values);
    const sum = sumOfSquares(residuals);
    if (sum < this.#best.sum) this.#best = { values, sum, paths, steps };
    return residuals;
  }

  /** Looks for the best fit near the start, and tells its sum of squares. */
  #refine(paths: readonly Path[], start: readonly number[], isRough: boolean): number {
    // The solver's steps suit unknowns of about 1.
    const residuals = (p: readonly number[]) => {
      const steps = p.map((value, i) => start[i]! + value - 1);
      return Array.from(this.#measure(paths, steps), (value) => (Number.isFinite(value) ? value : FAR_OFF));
    };
    return levenbergMarquardt(
      residuals,
      paths.map(() => 1),
      isRough ? 60 : 300,
      isRough,
    ).sse;
  }

  /** Refines the best trials that lie apart, until one more than there are unknowns have ended at the same fit. */
  #searchFromTrials(): void {
    const dimensions = this.#ranges.length;
    const least = this.#ranges.reduce((product, { least = 2 }) => product * least, 1);
    const count = Math.min(MOST_TRIALS, Math.max(200, 100 * 3 ** (dimensions - 1), least));
    const zeros = this.#ranges.map(() => 0);
    const trials = evenPoints(count, dimensions).map((point): Trial => {
      const paths = this.#ranges.map(({ from }, i) => from(point[i]!));
      return { point, paths, sum: sumOfSquares(this.#measure(paths, zeros)) };
    });
    trials.sort((a, b) => a.sum - b.sum);
    const idle = this.#ranges.findIndex((_, i) =>
      trials.slice(0, 2).every((trial) => this.#isIdle(i, trial.paths)),
    );
    if (idle >= 0) {
      this.#best = NONE;
      this.#model.unknowns.set(new Map([[this.#ranges[idle]!.name, 1]]));
      this.#ranges = this.#ranges.filter((_, i) => i !== idle);
      if (this.#ranges.length > 0) this.#searchFromTrials();
      return;
    }
    const apart = count ** (-1 / dimensions);
    const begun: (readonly number[])[] = [];
    let best = Number.POSITIVE_INFINITY;
    let agreeing = 0;
    for (const { point, paths, sum } of trials) {
      const isNear = begun.some((other) => other.every((share, i) => Math.abs(share - point[i]!) < apart));
      if (isNear || sum === Number.POSITIVE_INFINITY) continue;
      begun.push(point);
      const found = this.#refine(paths, zeros, true);
      if (found < best * (1 - 1e-6)) agreeing = 0;
      if (found <= best * (1 + 1e-6)) agreeing++;
      best = Math.min(best, found);
      if (best < EXACT || agreeing > dimensions || begun.length === MOST_SEARCHES) return;
    }
  }

  /**
   * Whether the other unknowns make up for every change of this one, as they do for the c of (ax + b)/(cx + d). It can
   * be 1 then, while a search would carry it off to any size.
   */
  #isIdle(index: number, paths: readonly Path[]): boolean {
    const changeBy = (changed: number, step: number) => {
      const at = (steps: number) =>
        this.#residuals(
          this.#valuesAt(
            paths,
            paths.map((_, i) => (i === changed ? steps : 0)),
          ),
        );
      const before = at(-step);
      return at(step).map((residual, row) => residual - before[row]!);
    };
    const start = this.#valuesAt(
      paths,
      paths.map(() => 0),
    );
    if (paths[index]!(0.3, start) === paths[index]!(0, start)) return false;
    if (sumOfSquares(changeBy(index, 0.3)) < EXACT) return true;
    const others = paths.flatMap((_, i) => (i === index ? [] : [changeBy(i, 1e-4)]));
    const change = changeBy(index, 1e-4);
    const size = sumOfSquares(change);
    takeAway(others, change);
    return size > 0 && sumOfSquares(change) < 1e-12 * size;
  }

  /** Of equal fits the one with the fewest minus signs: a width may be negative as well, which nobody expects. */
  #simplify(): void {
    const minusSigns = (values: Values) =>
      [...this.#model.completed(values, this.#rows).values()].filter((value) => value < 0).length;
    for (const { name, simpler = (value: number) => [Math.abs(value)] } of this.#ranges) {
      const { values, sum } = this.#best;
      const equal = simpler(values.get(name)!, values)
        .map((value) => new Map([...values, [name, value]]))
        .filter((other) => sumOfSquares(this.#residuals(other)) <= sum * (1 + 1e-9) + EXACT);
      const simplest = [...equal, values].reduce((best, other) =>
        minusSigns(other) < minusSigns(best) ? other : best,
      );
      this.#best = { ...this.#best, values: simplest };
    }
  }
}

/** The values of the unknowns that bring the model closest to the data; none when it is no number anywhere. */
export const searchFit = (task: FitTask): Values | undefined => new Search(task).run();
