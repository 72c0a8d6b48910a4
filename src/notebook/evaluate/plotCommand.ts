/*
 * Reads the text of a plot cell into a typed command without evaluating anything. parsePlotCommand
 * strips comments, matches a single call, splits its arguments and passes them to the reader for
 * that name. Readers tell the permitted forms apart by the number of arguments and by which of
 * them are plain names, and fill in defaults as texts. A misfit is thrown as a PlotSyntaxError
 * whose message is the fault word.
 */
import { CasError } from "../../cas/index.ts";
import type { FitKind } from "./fitRegression.ts";
import { matchCall, plotSource, splitArgs } from "./sourceText.ts";

/** A plot cell as it is written: bounds stay texts until they are evaluated. */
export type PlotCommand =
  | {
      readonly type: "plot";
      readonly fns: readonly string[];
      readonly v: string;
      readonly x0: string;
      readonly x1: string;
      readonly y0?: string;
      readonly y1?: string;
    }
  | {
      readonly type: "plot3d";
      readonly fn: string;
      readonly vx: string;
      readonly x0: string;
      readonly x1: string;
      readonly vy: string;
      readonly y0: string;
      readonly y1: string;
    }
  | {
      readonly type: "scatter";
      readonly xs: string;
      readonly ys: string;
      readonly fit?: FitKind;
      /** Draws what the fit misses the points by. */
      readonly resid?: boolean;
    }
  | { readonly type: "hist"; readonly data: string; readonly bins?: string };

export type PlotSyntaxFault = "expected" | "args" | "too-many" | "fit";

export class PlotSyntaxError extends CasError {}

/**
 * The return type never lets `?? fail(...)` stand as an expression and narrows the types after it.
 */
function fail(fault: PlotSyntaxFault): never {
  throw new PlotSyntaxError(fault);
}

const MOST_FUNCTIONS = 6;

const isName = (text = ""): boolean => /^[A-Za-z]\w*$/.test(text);

/**
 * A name counts as the variable only if exactly 2 or 4 arguments follow it. In plot(x^2, a, 0, 5)
 * a is the variable; in plot(x, a) it is a second function. The first argument is always a
 * function.
 */
const isVariableWithRange = (place: number, args: readonly string[]): boolean =>
  place > 0 && isName(args[place]) && [2, 4].includes(args.length - place - 1);

// plot( function { , function } [ , variable , x0 , x1 [ , y0 , y1 ] ] )
function readPlot(args: readonly string[]): PlotCommand {
  const found = args.findIndex((_, place) => isVariableWithRange(place, args));
  const place = found < 0 ? args.length : found;
  // Braces are opened into their parts, so plot({x, x^2}, x, 0, 5) has two functions. Empty parts
  // are dropped, and {} alone ends in the "args" fault.
  const fns = args
    .slice(0, place)
    .flatMap((arg) => (/^\{.*\}$/s.test(arg) ? splitArgs(arg.slice(1, -1)) : [arg]))
    .filter((text) => text !== "");
  if (fns.length === 0) fail("args");
  if (fns.length > MOST_FUNCTIONS) fail("too-many");
  // y0 and y1 have no default: left undefined, they tell the plotter to choose the range from the
  // curves.
  const [v = "x", x0 = "-10", x1 = "10", y0, y1] = args.slice(place);
  return { type: "plot", fns, v: v.toLowerCase(), x0, x1, y0, y1 };
}

// plot3d( function [ , low , high | , x , x0 , x1 , y , y0 , y1 ] )
function readPlot3d(args: readonly string[]): PlotCommand {
  const [fn = "", a = "-3", b = "3"] = args;
  // The short forms use one range for both axes: plot3d(x*y) takes -3 to 3, and plot3d(x*y, 0, 5)
  // takes 0 to 5.
  if (args.length === 1 || args.length === 3)
    return { type: "plot3d", fn, vx: "x", x0: a, x1: b, vy: "y", y0: a, y1: b };
  const [, vx = "", x0 = "", x1 = "", vy = "", y0 = "", y1 = ""] = args;
  if (args.length !== 7 || !isName(vx) || !isName(vy)) fail("args");
  return { type: "plot3d", fn, vx: vx.toLowerCase(), x0, x1, vy: vy.toLowerCase(), y0, y1 };
}

const fitWords = new Map<string, { readonly fit: FitKind; readonly resid?: boolean }>([
  ...["lin", "linear", "linreg"].map((word) => [word, { fit: "lin" }] as const),
  ...["quad", "quadratic", "quadreg"].map((word) => [word, { fit: "quad" }] as const),
  ...["exp", "exponential", "expreg"].map((word) => [word, { fit: "exp" }] as const),
  ...["resid", "residuals"].map((word) => [word, { fit: "lin", resid: true }] as const),
]);

// scatter( xs , ys [ , fit ] )
function readScatter(args: readonly string[]): PlotCommand {
  const [xs = "", ys = "", word] = args;
  if (args.length < 2 || args.length > 3) fail("args");
  if (word === undefined) return { type: "scatter", xs, ys };
  // Quotes and case are ignored, so "Quad" and quad are the same fit. The residual words imply a
  // linear fit.
  const fit = fitWords.get(word.replaceAll('"', "").trim().toLowerCase());
  return { type: "scatter", xs, ys, ...(fit ?? fail("fit")) };
}

// hist( data [ , bins ] )
function readHist(args: readonly string[]): PlotCommand {
  const [data = "", bins] = args;
  return args.length > 2 ? fail("args") : { type: "hist", data, bins };
}

const readers = new Map([
  ["plot", readPlot],
  ["plot3d", readPlot3d],
  ["scatter", readScatter],
  ["hist", readHist],
]);

/** Reads the source of a plot cell. Throws a `PlotSyntaxError`. */
export function parsePlotCommand(source: string): PlotCommand {
  const call = matchCall(plotSource(source)) ?? fail("expected");
  const read = readers.get(call.name) ?? fail("expected");
  const args = splitArgs(call.inner);
  // splitArgs gives an empty list for plot() and an empty piece for plot(x,); both are refused
  // here, so readers see no empty top-level argument.
  if (args.length === 0 || args.includes("")) fail("args");
  return read(args);
}
