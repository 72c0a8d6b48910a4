/*
 * Turns the source of one plot cell into something to draw, an error or a waiting state. The
 * source is parsed into a command whose bounds are still texts; draw passes it to the function for
 * its type, which evaluates bounds and data through the run and builds the series and the view.
 * Formulas are evaluated once with their variables open and then sampled as plain number
 * functions. Where sampling finds nothing to see, the typed text and the expression are searched
 * for a reason. Failures travel as exceptions and become outputs only in evaluatePlotCell.
 */
import {
  CasError,
  children,
  compileWithIntegrals,
  type Expr,
  evalReal,
  knownFunctions,
  reservedSymbols,
} from "../../cas/index.ts";
import { withTypedSigns } from "../numberText.ts";
import {
  type PlotFunction,
  type PlotRange,
  type PlotSeries,
  type PlotSpec,
  paletteColor,
} from "../plots/plotSpec.ts";
import { autoYRange, dataRange, sample } from "../plots/ranges.ts";
import { errorText } from "./builtInLine.ts";
import type { CellOutput } from "./cellOutput.ts";
import { fitNotebookRegression, r2Text } from "./fitRegression.ts";
import { type Hint, hintsOf } from "./hint.ts";
import { meantHints } from "./meantLine.ts";
import { type NotebookRun, PendingValueError } from "./notebookRun.ts";
import { type PlotCommand, PlotSyntaxError, parsePlotCommand } from "./plotCommand.ts";
import { expandRegressions } from "./regressionCalls.ts";
import { postponable } from "./suggestAdvanced.ts";

type Command<Type extends PlotCommand["type"]> = Extract<PlotCommand, { readonly type: Type }>;

function readRange(low: string, high: string, run: NotebookRun, names = "a < b"): PlotRange {
  // The test below is a negated "greater than" so that NaN fails it as well as equal or reversed
  // bounds; `range[1] <= range[0]` would let NaN through.
  const range = [run.numericArg(low), run.numericArg(high)] as const;
  if (!(range[1] > range[0])) throw new CasError(`Range error: need ${names}`);
  return range;
}

const viewOf = ([x0, x1]: PlotRange, [y0, y1]: PlotRange) => ({ x0, x1, y0, y1 });

/** What is drawn, as it was typed and as it was evaluated with its variables left open. */
interface Drawn {
  readonly text: string;
  readonly expression: Expr;
}

interface DrawnFunction extends Drawn {
  readonly label: string;
  readonly f: PlotFunction;
}

/** Evaluates the function once, with its variable left open; each point then costs numbers only. */
function compilePlotFunction(text: string, variable: string, run: NotebookRun): DrawnFunction {
  // Regressions are replaced first, so the expression evaluated here already holds the fitted
  // formula. The first fit's note, if there is one, becomes the label in place of the typed text.
  const { text: expanded, notes } = expandRegressions(text, run);
  const expression = run.evaluateAside(expanded, [variable]);
  // Compiling and each later call enter inAngle separately, because f is called by samplers after
  // this function has returned.
  const compiled = run.inAngle(() => compileWithIntegrals(expression, variable));
  return { text, expression, label: notes[0] ?? text, f: (x) => run.inAngle(() => compiled(x)) };
}

/** The names that the expression needs a value for, and not the k of a sum. */
function unknownNames(x: Expr): readonly string[] {
  if (x.k === "sym") return reservedSymbols.has(x.s) ? [] : [x.s];
  // The second argument of a postponable command, if it is a bare symbol, is that command's own
  // variable: sigma(k*n, k, 1, 3) drops k and reports n.
  const own = x.k === "fn" && postponable.has(x.f) ? x.a[1] : undefined;
  const names = children(x).flatMap(unknownNames);
  return own?.k === "sym" ? names.filter((name) => name !== own.s) : names;
}

/** What has no numbers: a limit that nobody has found, or erf in an answer of the advanced engine. */
function undrawableCall(x: Expr): string | undefined {
  // integral and nint are exempt although they are postponable, but their arguments are still
  // searched. A node is tested before its children, so the outermost call is the one named.
  const isLeft = x.k === "fn" && postponable.has(x.f) && x.f !== "integral" && x.f !== "nint";
  if (x.k === "fn" && (isLeft || !knownFunctions.has(x.f))) return x.f;
  return children(x).map(undrawableCall).find(Boolean);
}

/**
 * Matches y=2x and f(x)=2x, with the name in group 1 and the right side in group 2. The lookahead
 * keeps the comparison a==b out.
 */
const equationForName = /^\s*(\p{L}\w*)\s*(?:\([^()]*\))?\s*=(?!=)\s*(.+)$/su;

/** Why a plot has no point at all. */
function emptyPlotError(command: string, drawn: readonly Drawn[], variables: readonly string[]): CasError {
  // The first entry with a known reason decides, and the order of the tests matters: plot(y=2x)
  // should advise "Write plot(2x)" before y is reported as a name without a value. An equation for
  // a plot variable itself, such as x=2, gets no such advice. Variables arrive in lower case from
  // the parser, hence the toLowerCase.
  for (const { text, expression } of drawn) {
    const [, name = "", formula] = equationForName.exec(text) ?? [];
    if (formula && !variables.includes(name.toLowerCase()))
      return new CasError(`Write ${command}(${formula})`);
    const unknown = unknownNames(expression).find((other) => !variables.includes(other));
    if (unknown !== undefined) return new CasError(`${unknown} has no value`);
    const called = undrawableCall(expression);
    if (called !== undefined) return new CasError(`${called}() can't be drawn`);
  }
  return new CasError("No real value in this range");
}

/** As finely as curves and surfaces are drawn; most functions have a value at once. */
const CURVE_STEPS = 1400;
const SURFACE_STEPS = 40;

/** Whether there is something to see: one place alone, as x=0 for an integral from 0 to x, is no line. */
function hasLine(f: PlotFunction, [low, high]: PlotRange, steps: number): boolean {
  // Two neighbouring samples must both be finite. Both ends are sampled, so there are steps + 1
  // places; from -10 to 10 in 1400 steps they lie 1/70 apart. The first such pair ends the loop,
  // so a function with values at the left end costs two samples.
  let hasStart = false;
  for (let k = 0; k <= steps; k++) {
    const hasValue = Number.isFinite(sample(f, low + ((high - low) * k) / steps));
    if (hasStart && hasValue) return true;
    hasStart = hasValue;
  }
  return false;
}

/** plot(0,5x) draws 0 and 5x, and plot(x+0,5) draws x and 5. */
const hasDecimalComma = (fns: readonly string[]): boolean =>
  fns.some((text, place) => /^[-−]?\d+$|[-−+]0$/.test(text) && /^\d/.test(fns[place + 1] ?? ""));

function plotFunctions({ fns, v, x0, x1, y0, y1 }: Command<"plot">, run: NotebookRun): CellOutput {
  const xRange = readRange(x0, x1, run);
  const functions = fns.map((text) => compilePlotFunction(text, v, run));
  const undrawn = functions.filter(({ f }) => !hasLine(f, xRange, CURVE_STEPS));
  // The cell fails only if none of its functions can be seen. If some can, the others are reported
  // as hints further down.
  if (undrawn.length === functions.length) throw emptyPlotError("plot", functions, [v]);
  const yRange =
    y0 !== undefined && y1 !== undefined
      ? readRange(y0, y1, run, "ymin < ymax")
      : autoYRange(
          functions.map(({ f }) => f),
          ...xRange,
        );
  // Undrawn functions stay in the series, so colour i belongs to the i-th function as typed.
  const series = functions.map(
    ({ f, label }, i): PlotSeries => ({ type: "fn", color: paletteColor(i), f, label }),
  );
  const plot = { series, view: viewOf(xRange, yRange), aria: `plot ${fns.join(", ")}`, notes: [] };
  const hints = [
    ...undrawn.map((drawn): Hint => {
      // The error is built only for its message and is not thrown, so a hint and a failed cell
      // give the same reason.
      const reason = emptyPlotError("plot", [drawn], [v]).message;
      return { text: "nb.hint.notDrawn", names: { name: drawn.text, reason } };
    }),
    ...(hasDecimalComma(fns) ? [{ text: "grapher.hint.decimal" } as const] : []),
    ...fns.flatMap((text) => meantHints(text, run)),
  ];
  return { kind: "plot2d", plot, ...(hints.length > 0 && { hints }) };
}

function plotSurface(command: Command<"plot3d">, run: NotebookRun): CellOutput {
  const { fn, vx, x0, x1, vy, y0, y1 } = command;
  const [x, y] = [readRange(x0, x1, run), readRange(y0, y1, run)];
  // Evaluated once with both variables open; f then only fills in the two numbers.
  const expression = run.evaluateAside(fn, [vx, vy]);
  const f = (xValue: number, yValue: number) => {
    const values = new Map([
      [vx, xValue],
      [vy, yValue],
    ]);
    return run.inAngle(() => evalReal(expression, values));
  };
  // Asks for a line along y at one x. Recast as a function that is 0 or NaN, the answer goes
  // through hasLine again along x, so a surface needs two neighbouring x places that each have a
  // line. At worst this takes 41 × 41 = 1681 samples.
  const hasLineAt = (xValue: number) => hasLine((yValue) => f(xValue, yValue), y, SURFACE_STEPS);
  if (!hasLine((xValue) => (hasLineAt(xValue) ? 0 : Number.NaN), x, SURFACE_STEPS))
    throw emptyPlotError("plot3d", [{ text: fn, expression }], [vx, vy]);
  return { kind: "plot3d", plot: { f, x, y, label: `z = ${fn}` } };
}

const pointsRange = (values: readonly number[]) => dataRange(values, { snapZero: false });

function plotPoints(
  { xs: xText, ys: yText, fit: kind, resid }: Command<"scatter">,
  run: NotebookRun,
): CellOutput {
  const [xs, ys] = run.numericPair(xText, yText);
  if (xs.length !== ys.length) throw new CasError("Dimension mismatch");
  if (xs.length === 0) throw new CasError("Empty list");
  // A point needs both coordinates finite at the same index; xs and ys that are finite only in
  // different places draw nothing.
  if (!xs.some((x, i) => Number.isFinite(x) && Number.isFinite(ys[i]))) {
    // The numbers no longer tell why they are missing, so both texts are evaluated again as
    // expressions to find a name or call to blame.
    const drawn = [xText, yText].map((text) => ({ text, expression: run.evaluateAside(text) }));
    throw emptyPlotError("scatter", drawn, []);
  }
  const xRange = pointsRange(xs);
  const fit = kind && fitNotebookRegression(kind, xs, ys);
  const points: PlotSeries = {
    type: "points",
    xs,
    ys,
    label: `${yText} vs ${xText}`,
    color: paletteColor(0),
  };
  const show = (plot: Omit<PlotSpec, "view">, yRange: PlotRange): CellOutput => ({
    kind: "plot2d",
    plot: { ...plot, view: viewOf(xRange, yRange) },
  });

  if (fit && resid) {
    // A residual is the measured y minus the fitted one: a point (1, 3) with a fit of 2 at x = 1
    // gives 1. The points keep their xs, so both kinds of scatter share xRange.
    const residuals = xs.map((x, i) => ys[i]! - fit.f(x));
    const series: PlotSeries[] = [
      { type: "hline", y: 0, label: "", color: paletteColor(1) },
      { ...points, ys: residuals, label: `residuals (${yText})` },
    ];
    const aria = `residual plot ${xText} ${yText}`;
    // The 0 is added so that the zero line counts towards the y range, even if all residuals lie
    // on one side.
    return show({ series, aria, notes: [fit.label] }, dataRange([...residuals, 0]));
  }
  const curve: readonly PlotSeries[] = fit
    ? [{ type: "fn", f: fit.f, label: fit.label, color: paletteColor(1) }]
    : [];
  const notes = fit ? [r2Text(fit)] : [];
  return show({ series: [points, ...curve], aria: `scatter ${xText} ${yText}`, notes }, pointsRange(ys));
}

const MOST_BINS = 200;
/** In bins: rounding puts a value such as 0.3 a hair below the edge that it stands on. */
const EDGE_TOLERANCE = 1e-9;

/** Sturges' rule. */
const usualBins = (count: number): number => Math.min(30, Math.max(4, Math.ceil(Math.log2(count) + 1)));

function plotHistogram({ data, bins: binsText }: Command<"hist">, run: NotebookRun): CellOutput {
  // Values that are not finite are dropped before anything is counted, so n in the label is the
  // number of values in the bars.
  const values = run.numericList(data).filter(Number.isFinite);
  if (values.length === 0) throw new CasError("Empty list");
  // A typed count is rounded, so 10.4 gives 10 bins, while 0.4 gives 0 and is refused below.
  const bins = binsText === undefined ? usualBins(values.length) : Math.round(run.numericArg(binsText));
  if (bins < 1 || bins > MOST_BINS) throw new CasError("Argument error");
  // reduce without a start value would throw on an empty list; the check above rules that out.
  let lo = values.reduce((least, value) => Math.min(least, value));
  let hi = values.reduce((most, value) => Math.max(most, value));
  // Equal values would give bins of width 0 and a division by zero. A list of only 5s gets the
  // range 4.5 to 5.5.
  if (lo === hi) [lo, hi] = [lo - 0.5, hi + 0.5];
  const width = (hi - lo) / bins;
  const counts = new Array<number>(bins).fill(0);
  // From 0 to 1 in 10 bins, 0.3 / 0.1 comes out as 2.9999999999999996; the tolerance lifts it into
  // bin 3. The largest value gives index 10, one past the end, and Math.min puts it into bin 9.
  for (const value of values)
    counts[Math.min(bins - 1, Math.floor((value - lo) / width + EDGE_TOLERANCE))]! += 1;
  const room = 0.05 * (hi - lo);
  const most = Math.max(...counts);
  const series: PlotSeries = {
    type: "bars",
    edges: Array.from({ length: bins + 1 }, (_, k) => lo + k * width),
    counts,
    label: `${data} (n = ${values.length})`,
    color: paletteColor(0),
  };
  // The view leaves 5% at each side and some space below the bars and above them: with a tallest
  // bar of 10, y runs from -0.6 to 12.
  const view = viewOf([lo - room, hi + room], [-0.06 * most, 1.15 * most + 0.5]);
  return { kind: "plot2d", plot: { series: [series], view, aria: `histogram ${data}`, notes: [] } };
}

function draw(command: PlotCommand, run: NotebookRun): CellOutput {
  switch (command.type) {
    case "plot":
      return plotFunctions(command, run);
    case "plot3d":
      return plotSurface(command, run);
    case "scatter":
      return plotPoints(command, run);
    case "hist":
      return plotHistogram(command, run);
  }
}

export function evaluatePlotCell(source: string, run: NotebookRun): CellOutput {
  try {
    return draw(parsePlotCommand(withTypedSigns(source)), run);
  } catch (failure) {
    // A value that is still pending is no failure, so this test comes before any error text is
    // made.
    if (failure instanceof PendingValueError) return { kind: "waiting" };
    const error = errorText(failure);
    // PlotSyntaxError is a CasError whose message is a bare fault word, so it needs the prefix:
    // plot() shows "Plot syntax: args".
    if (failure instanceof PlotSyntaxError) return { kind: "error", error: `Plot syntax: ${error}` };
    return { kind: "error", error, hints: hintsOf(failure) };
  }
}
