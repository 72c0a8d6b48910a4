/*
 * Works out new WINDOW settings for the zooms and applies them, for the ZOOM menu and for typed
 * commands alike. `zoomedWindows` maps a zoom to a function that returns just the fields to
 * change, and `applyZoom` hands them to `setWindow`, which keeps the old window for ZPrevious.
 * Storing and going back bypass that table. An empty result, such as a fit without finite values,
 * leaves window and history untouched.
 */
import type { LineCommand } from "../extension.ts";
import type { Ti84Machine } from "../machine.ts";
import { DONE, plainCommand } from "../plainCommand.ts";
import { zoomStatWindow } from "../statistics/zoomStat.ts";
import { compileGraphFunctions } from "./compile.ts";
import { thetaUnit } from "./position.ts";
import { withinEvaluationTime } from "./sampling.ts";
import {
  COLUMN_STEPS,
  columnWidth,
  type GraphWindow,
  rowHeight,
  setWindow,
  standardRange,
} from "./window.ts";

export type ZoomId =
  | "box"
  | "in"
  | "out"
  | "standard"
  | "decimal"
  | "quad1"
  | "trig"
  | "integer"
  | "square"
  | "stat"
  | "fit"
  | "prev"
  | "rcl"
  | "sto";

type Range = readonly [low: number, high: number];

const centerOf = ({ xmin, xmax, ymin, ymax }: GraphWindow): readonly [x: number, y: number] => [
  (xmin + xmax) / 2,
  (ymin + ymax) / 2,
];

/** The window's size times `factor`, about a point. */
export function scaledWindow(
  window: GraphWindow,
  [x, y]: readonly [x: number, y: number],
  factor: number,
): Partial<GraphWindow> {
  const halfWidth = ((window.xmax - window.xmin) / 2) * factor;
  const halfHeight = ((window.ymax - window.ymin) / 2) * factor;
  return { xmin: x - halfWidth, xmax: x + halfWidth, ymin: y - halfHeight, ymax: y + halfHeight };
}

function integerWindow(window: GraphWindow): Partial<GraphWindow> {
  // The 264 column and 164 row steps each become 1 wide, and a rounded center puts whole numbers
  // on the pixels.
  const [x, y] = centerOf(window).map(Math.round) as [number, number];
  return { xmin: x - 132, xmax: x + 132, ymin: y - 82, ymax: y + 82, xscl: 10, yscl: 10 };
}

function squareWindow(window: GraphWindow): Partial<GraphWindow> {
  const [x, y] = centerOf(window);
  const width = columnWidth(window);
  const height = rowHeight(window);
  // The direction with the finer steps is widened, so nothing visible is lost. The standard window
  // has steps of 20/264 ≈ 0.076 across and 20/164 ≈ 0.122 down, so x grows to about ±16.1 and y
  // stays.
  return width > height
    ? { ymin: y - 82 * width, ymax: y + 82 * width }
    : { xmin: x - 132 * height, xmax: x + 132 * height };
}

const roundedTo12 = (x: number): number => Number(x.toPrecision(12));

/** The smallest and the largest finite value, moved apart when they are equal but for rounding. */
function finiteRange(values: Iterable<number>, tidy: (x: number) => number = (x) => x): Range | undefined {
  let [low, high] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
  for (const value of values) {
    if (!Number.isFinite(value)) continue;
    low = Math.min(low, value);
    high = Math.max(high, value);
  }
  // Still infinite the wrong way round, so there was no finite value.
  if (low > high) return undefined;
  // A constant 3 gives 2 to 4. Values like 0.9999999999999999 and 1 also count as one level and
  // give 0 to 2, not a window of hardly any height.
  const level = roundedTo12(tidy(low));
  return level === roundedTo12(tidy(high)) ? [level - 1, level + 1] : [tidy(low), tidy(high)];
}

function fitFunctionWindow(machine: Ti84Machine): Partial<GraphWindow> | undefined {
  const { xmin, xmax } = machine.win;
  // One value for each pixel column, both edges included, hence the 1 added to the steps. The x
  // range stays as it is.
  const values = compileGraphFunctions(machine).flatMap(({ f }) =>
    Array.from({ length: COLUMN_STEPS + 1 }, (_, column) =>
      f(xmin + (column * (xmax - xmin)) / COLUMN_STEPS),
    ),
  );
  const range = finiteRange(values);
  return range && { ymin: range[0], ymax: range[1] };
}

const MAX_FIT_STEPS = 20_000;

/**
 * Rounding to 12 digits keeps tiny numbers, so a sine of π that comes out near 1e-16 must be set
 * to 0 separately.
 */
const roundedExtreme = (x: number): number => (Math.abs(x) < 1e-12 ? 0 : roundedTo12(x));

/** A window that holds the whole parametric or polar curves. */
function fitParametricWindow(machine: Ti84Machine): Partial<GraphWindow> | undefined {
  const { win, mode } = machine;
  const isPolar = mode.graph === "pol";
  const low = isPolar ? win.thmin : win.tmin;
  const high = isPolar ? win.thmax : win.tmax;
  const wantedStep = Math.abs(isPolar ? win.thstep : win.tstep);
  // Written as negations so that NaN is turned away too.
  if (!(wantedStep > 0) || !(high >= low)) return undefined;
  // A tiny step is enlarged, which holds `count` to about 20,000 however fine the user's step is.
  const step = Math.max(wantedStep, (high - low) / MAX_FIT_STEPS);
  // The small addition saves the last step when the quotient falls just short of a whole number. 0
  // to 2π by π/24 gives 48.
  const count = Math.floor((high - low) / step + 1e-9);
  const unit = thetaUnit(machine);

  const xs: number[] = [];
  const ys: number[] = [];
  for (const { f, g } of compileGraphFunctions(machine)) {
    for (let sample = 0; sample <= count + 1; sample++) {
      // The extra sample lands on `high` itself. From 0 to 1 by 0.3 the samples are 0, 0.3, 0.6,
      // 0.9 and then 1.
      const t = sample > count ? high : low + sample * step;
      const first = f(t);
      // Without `g` the function gives a radius, and `unit` turns the angle into the radians that
      // `Math.cos` expects.
      const x = g ? first : first * Math.cos(unit * t);
      const y = g ? g(t) : first * Math.sin(unit * t);
      // A point counts only when both coordinates are finite, so half a point can't stretch the
      // other axis.
      if (!Number.isFinite(x) || !Number.isFinite(y)) continue;
      xs.push(x);
      ys.push(y);
    }
  }
  const xRange = finiteRange(xs, roundedExtreme);
  const yRange = finiteRange(ys, roundedExtreme);
  return xRange && yRange && { xmin: xRange[0], xmax: xRange[1], ymin: yRange[0], ymax: yRange[1] };
}

/** The window that a zoom asks for; nothing leaves the window as it is. */
const zoomedWindows: Readonly<
  Partial<Record<ZoomId, (machine: Ti84Machine) => Partial<GraphWindow> | null | undefined>>
> = {
  standard: () => standardRange,
  // 13.2/264 and 8.2/164 both make 0.05 per pixel; `quad1` has the same size with the origin in
  // its corner.
  decimal: () => ({ xmin: -6.6, xmax: 6.6, xscl: 1, ymin: -4.1, ymax: 4.1, yscl: 1 }),
  quad1: () => ({ xmin: 0, xmax: 13.2, xscl: 1, ymin: 0, ymax: 8.2, yscl: 1 }),
  trig: () => ({
    xmin: (-10 * Math.PI) / 3,
    xmax: (10 * Math.PI) / 3,
    xscl: Math.PI / 2,
    ymin: -4,
    ymax: 4,
    yscl: 1,
  }),
  integer: (machine) => integerWindow(machine.win),
  square: (machine) => squareWindow(machine.win),
  stat: zoomStatWindow,
  fit: (machine) =>
    withinEvaluationTime(() =>
      machine.mode.graph === "func" ? fitFunctionWindow(machine) : fitParametricWindow(machine),
    ),
  rcl: (machine) => machine.zoomMem,
  in: (machine) => scaledWindow(machine.win, centerOf(machine.win), 1 / 4),
  out: (machine) => scaledWindow(machine.win, centerOf(machine.win), 4),
};

/** Changes the window; never draws. */
export function applyZoom(machine: Ti84Machine, zoom: ZoomId): void {
  if (zoom === "sto") {
    machine.zoomMem = machine.win;
  } else if (zoom === "prev") {
    if (!machine.zoomPrev) return;
    // A swap, so a second ZPrevious returns to where the first began.
    [machine.win, machine.zoomPrev] = [machine.zoomPrev, machine.win];
    machine.gver++;
  } else {
    const fields = zoomedWindows[zoom]?.(machine);
    if (fields) setWindow(machine, fields);
  }
}

/** The action of an item of the ZOOM menu. */
export function runZoomItem(machine: Ti84Machine, zoom: ZoomId): void {
  machine.popMenus();
  // These wait for input on the graph screen, so the window doesn't change yet. The typed commands
  // Zoom In and Zoom Out instead scale about the center at once.
  if (zoom === "box" || zoom === "in" || zoom === "out") {
    machine.show("graph", "zoom", zoom);
    return;
  }
  applyZoom(machine, zoom);
  if (zoom !== "sto") machine.show("graph");
}

const commandZooms: Readonly<Record<string, ZoomId>> = {
  ZStandard: "standard",
  ZDecimal: "decimal",
  ZTrig: "trig",
  ZInteger: "integer",
  ZSquare: "square",
  ZoomStat: "stat",
  ZoomFit: "fit",
  ZQuadrant1: "quad1",
  ZPrevious: "prev",
  ZoomRcl: "rcl",
  ZoomSto: "sto",
  "Zoom In": "in",
  "Zoom Out": "out",
};

export const zoomCommands: readonly LineCommand[] = Object.entries(commandZooms).map(([word, zoom]) =>
  plainCommand(word, (machine) => {
    applyZoom(machine, zoom);
    // Storing a window changes nothing to see, so only the other commands ask for the graph, built
    // when `view` is called.
    return zoom === "sto" ? DONE : { ...DONE, view: () => machine.make("graph") };
  }),
);
