/*
 * Builds the cursor and text that stand over a graph from the machine, the trace and a running
 * CALC operation, and stores nothing itself. A free cursor shows its rounded coordinates. In
 * tracing, a stat plot's point goes before a function; for a function, the lines below depend on
 * whether a value is being typed or an operation has finished.
 */
import type { GraphCursor, ScreenLine } from "../../screen.ts";
import type { Ti84Machine } from "../machine.ts";
import { fitCells, SCREEN_COLUMNS, type TokenLine, wrapEntry } from "../tokenLine.ts";
import { type CalcState, calcPrompts, positionLines } from "./calcOperation.ts";
import { coordLine } from "./coordLine.ts";
import type { TraceCursor } from "./traceCursor.ts";

/** What stands over a graph: a cursor, and lines above and below. */
export interface GraphOverlay {
  readonly cursor?: GraphCursor;
  readonly top?: readonly ScreenLine[];
  readonly bottom?: readonly ScreenLine[];
}

export const textLines = (texts: readonly string[]): ScreenLine[] => texts.map((text) => ({ text }));

const FREE_DIGITS = 10;

export function freeOverlay(
  machine: Ti84Machine,
  [x, y]: readonly [x: number, y: number],
  hasCorner: boolean,
): GraphOverlay {
  // Rounds only the text, while the cursor keeps its exact position. Going back through Number
  // drops trailing zeros, so 0.1+0.2 is shown as 0.3.
  const shown = (value: number): number => Number(value.toPrecision(FREE_DIGITS));
  return {
    cursor: { x, y },
    top: textLines(hasCorner ? ["ZBox: 2nd corner"] : []),
    bottom: textLines(machine.fmt.coord ? [coordLine(machine, "X", shown(x), "Y", shown(y))] : []),
  };
}

function functionCursor(trace: TraceCursor): GraphCursor | undefined {
  const { fn } = trace;
  // A missing position and a null coordinate both end as undefined, so a gap in the function
  // leaves no cursor.
  const { x, y } = trace.position() ?? {};
  return fn && x?.isFinite() && y?.isFinite()
    ? { x: x.toNumber(), y: y.toNumber(), label: fn.name }
    : undefined;
}

/** The cursor on a curve, with a value being typed for it or a running CALC operation. */
export function traceOverlay(
  machine: Ti84Machine,
  trace: TraceCursor,
  entry: TokenLine | undefined,
  calc: CalcState | undefined,
): GraphOverlay {
  const { fn, plot, plotPoint } = trace;
  if (plot && plotPoint) {
    const [label = ""] = plot.label.split(":");
    return {
      cursor: { x: plotPoint.x, y: plotPoint.y, label },
      top: textLines([fitCells(plot.label)]),
      bottom: textLines(plotPoint.lines),
    };
  }
  const cursor = functionCursor(trace);
  return {
    ...(cursor && { cursor }),
    top: textLines(fn && machine.fmt.expr ? [fitCells(fn.label)] : []),
    bottom: bottomLines(machine, trace, entry, calc),
  };
}

function bottomLines(
  machine: Ti84Machine,
  { fn, x }: TraceCursor,
  entry: TokenLine | undefined,
  calc: CalcState | undefined,
): ScreenLine[] {
  // A finished operation shows its result alone until a value is typed; then the entry takes the
  // result's place.
  if (calc?.done && !entry) return textLines(calc.result ?? []);
  // A step without a prompt adds no line, rather than an empty one.
  const prompt = calc ? (calcPrompts[calc.op][calc.step] ?? "") : "";
  const prompts = textLines(prompt === "" ? [] : [prompt]);
  if (entry) {
    const prefix = `${machine.xtToken()}=`;
    return [...prompts, ...wrapEntry(entry, prefix, SCREEN_COLUMNS, machine.cursorKind(entry))];
  }
  return fn ? [...prompts, ...textLines(positionLines(machine, fn, x))] : prompts;
}
