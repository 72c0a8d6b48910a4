/*
 * Builds the G-Solve soft keys, which find roots, extrema, intercepts, intersections, values and
 * areas on the Y functions. A key leaves the current mode, settles which functions are meant,
 * asking only when there are more than the operation needs, and hands them over as a task.
 * Searches work in doubles and turn their results into decimals for display. Operations that need
 * a typed number enter a prompt first and go on in its callback.
 */
import {
  DEC_ZERO,
  DecNum,
  extremaInWindow,
  integrateValue,
  isOnAxis,
  raiseCalcError,
  realValue,
  rootsInWindow,
  snapDecimal,
} from "../../../numeric/index.ts";
import type { SoftKeyItem } from "../softKeys.ts";
import type { GraphScreen } from "./graphScreen.ts";
import { LimitsMode } from "./modes/limits.ts";
import { PickMode } from "./modes/pick.ts";
import { PromptMode } from "./modes/prompt.ts";
import { AreaMode, ResultMode, type SolvedPoint } from "./modes/result.ts";
import { type PlotFunction, withinTime } from "./plot.ts";

interface SolveTask {
  readonly screen: GraphScreen;
  readonly title: string;
  readonly plotted: PlotFunction;
  /** The other function of an intersection. */
  readonly second: PlotFunction;
}

interface SolveOperation {
  /** Shown on the graph. */
  readonly title: string;
  readonly label?: string;
  /**
   * How many functions the operation needs; 1 when left out.
   */
  readonly curves?: number;
  /** Goes on once the functions are known. */
  readonly run: (task: SolveTask) => void;
}

/**
 * Fifteen significant digits drop the binary noise of a double: 0.1 + 0.2 becomes 0.3.
 */
const decimal = (x: number): DecNum => new DecNum(x.toPrecision(15));

/**
 * A place on a curve. On the axis it is 0 high, whatever the rounded place leaves. Where the domain of the curve
 * ends, the rounded place may lie outside.
 */
function pointOn({ exact, f }: PlotFunction, x: number): SolvedPoint {
  const place = decimal(x);
  if (isOnAxis(f, x)) return { x: place, y: DEC_ZERO };
  const y = f(x);
  // The decimal value comes first. The double at the unrounded x steps in when the rounded place
  // has none, and y stays undefined when that isn't finite either.
  return { x: place, y: exact(place) ?? (Number.isFinite(y) ? decimal(y) : undefined) };
}

/** Looks for places in the window and shows what lies there; a failure ends on the plain graph. */
function search(
  { screen, title, plotted }: SolveTask,
  find: (from: number, to: number) => readonly SolvedPoint[],
): void {
  const { xmin, xmax } = screen.machine.g.win;
  screen.leaveMode();
  const points = withinTime(() => find(xmin, xmax));
  // An empty result throws here, before the selection changes or a result is shown.
  if (points.length === 0) raiseCalcError("Not Found");
  screen.select(plotted);
  screen.enterMode(new ResultMode(screen, title, points));
}

const searchExtrema =
  (kind: "min" | "max") =>
  (task: SolveTask): void =>
    search(task, (from, to) =>
      extremaInWindow(task.plotted.f, from, to, kind).map((x) => pointOn(task.plotted, x)),
    );

function askForX(task: SolveTask): void {
  const { screen, title, plotted } = task;
  const take = (x: DecNum): void => {
    const y = plotted.exact(x) ?? raiseCalcError("DOMAIN");
    screen.enterMode(new ResultMode(screen, title, [{ x, y }]));
  };
  screen.enterMode(new PromptMode(screen, title, "X", take));
}

function askForY(task: SolveTask): void {
  const { screen, title, plotted } = task;
  const take = (y: DecNum): void => {
    const height = y.toNumber();
    // The curve has the typed height where f(x) - y is 0: for x² and Y=4 the roots of x² - 4 give
    // -2 and 2, if the window holds them. The typed y is shown as it stands, not computed again
    // from the rounded x.
    search(task, (from, to) =>
      rootsInWindow((x) => plotted.f(x) - height, from, to).map((x) => ({ x: decimal(x), y })),
    );
  };
  screen.enterMode(new PromptMode(screen, title, "Y", take));
}

function askForLimits({ screen, plotted }: SolveTask): void {
  const take = (lower: DecNum, upper: DecNum): void => {
    screen.leaveMode();
    const area = withinTime(() => integrateValue(plotted.f, lower.toNumber(), upper.toNumber(), 1e-10));
    // An infinite or NaN integral ends here, before Ans is touched.
    if (!Number.isFinite(area)) raiseCalcError("DOMAIN");
    // The digits are cut before Ans is set, so Ans and the area shown are the same number.
    const value = new DecNum(snapDecimal(area).toPrecision(13));
    screen.machine.env.ans = realValue(value);
    screen.enterMode(new AreaMode(screen, [lower, upper], value));
  };
  screen.enterMode(new LimitsMode(screen, take));
}

const operations: readonly SolveOperation[] = [
  {
    title: "ROOT",
    run: (task) =>
      search(task, (from, to) =>
        rootsInWindow(task.plotted.f, from, to).map((x) => ({ x: decimal(x), y: DEC_ZERO })),
      ),
  },
  { title: "MAX", run: searchExtrema("max") },
  { title: "MIN", run: searchExtrema("min") },
  {
    title: "Y-ICEPT",
    label: "Y-ICPT",
    // The bounds of the window are ignored, as the intercept is at x = 0 even when that is out of
    // view. A curve without a real value there gives an empty list and so Not Found; a height of 0
    // still counts, since a DecNum is an object and truthy.
    run: (task) =>
      search(task, () => {
        const y = task.plotted.exact(DEC_ZERO);
        return y ? [{ x: DEC_ZERO, y }] : [];
      }),
  },
  {
    title: "INTSECT",
    label: "ISECT",
    curves: 2,
    run: (task) => {
      const { plotted, second } = task;
      // The curves meet where their difference is 0, and the height is read from the first. For x²
      // and x + 2 the roots of x² - x - 2 are -1 and 2, with heights 1 and 4.
      search(task, (from, to) =>
        rootsInWindow((x) => plotted.f(x) - second.f(x), from, to).map((x) => pointOn(plotted, x)),
      );
    },
  },
  { title: "Y-CAL", run: askForX },
  { title: "X-CAL", run: askForY },
  { title: "∫dx", run: askForLimits },
];

function start(screen: GraphScreen, { title, curves = 1, run }: SolveOperation): void {
  const { yFunctions, selected } = screen;
  const [first] = yFunctions;
  // With too few functions the key does nothing: an intersection needs two, the other operations
  // one.
  if (!first || yFunctions.length < curves) return;
  if (selected?.type !== "Y") screen.select(first);
  const take = (picks: readonly PlotFunction[]): void => {
    // With a single pick both names hold the same function, so a task has a second even where its
    // operation ignores it.
    const [plotted, second] = [picks[0]!, picks.at(-1)!];
    screen.select(plotted);
    run({ screen, title, plotted, second });
  };
  // Two functions for an intersection leave nothing to choose; two for a root, or three for an
  // intersection, open the pick.
  if (yFunctions.length === curves) take(yFunctions);
  else screen.enterMode(new PickMode(screen, title, curves, take));
}

/** The keys of G-Solve. */
export const solveItems = (screen: GraphScreen): SoftKeyItem[] =>
  operations.map((operation) => ({
    label: operation.label ?? operation.title,
    run: () => {
      screen.leaveMode();
      start(screen, operation);
    },
  }));
