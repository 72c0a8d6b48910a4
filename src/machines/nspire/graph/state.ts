import type { Expr } from "../../../cas/index.ts";
import type { EditItems } from "../../natural/editor/items.ts";
import { MathEditor } from "../../natural/editor/mathEditor.ts";
import type { AngleUnit } from "../../screen.ts";
import { compileFunctions } from "./compile.ts";
import { drawCurves } from "./curves.ts";
import { emptyFunction, FUNCTION_COUNT, type GraphFunction, type GraphMode } from "./functions.ts";
import { rememberLast } from "./rememberLast.ts";
import { defaultWindow, type GraphWindow } from "./window.ts";

/** What an analysis says about the curves. */
export interface Finding {
  /** Shown before the coordinates, until the function list has been seen. */
  readonly text: string | null;
  /** The height that was found. A curve may end beside the rounded x, as √(2−x²) does. */
  readonly y?: number | undefined;
  /** The functions that it is true of: another value of a variable can change them. */
  readonly of: readonly Expr[];
  readonly angle: AngleUnit;
}

/** Where the cursor stands on a curve. */
export interface Trace {
  /** The number of its function. */
  readonly fi: number;
  /** x, t or θ. */
  readonly x: number;
  readonly finding?: Finding | undefined;
}

/** A line of the function list. */
export interface ListLine {
  readonly fi: number;
  readonly part: 0 | 1;
}

/** The Graphs page. */
export class GraphState {
  mode: GraphMode = "func";
  /** A new list with every change, so that the curves know when to be drawn anew. */
  fns: readonly GraphFunction[] = Array.from({ length: FUNCTION_COUNT }, () => emptyFunction);
  win: GraphWindow;
  sub: "list" | "plot" = "list";
  /** The selected line of the function list. */
  sel = 0;
  /** The selected line while it is edited. */
  readonly ed = new MathEditor();
  trace: Trace | null = null;

  /** A moved trace cursor asks for the same functions and curves again. */
  readonly compile = rememberLast(compileFunctions);
  readonly draw = rememberLast(drawCurves);

  constructor(angle: AngleUnit) {
    this.win = defaultWindow(angle);
  }

  lines(): ListLine[] {
    return this.fns.flatMap((_, fi): ListLine[] =>
      this.mode === "par"
        ? [
            { fi, part: 0 },
            { fi, part: 1 },
          ]
        : [{ fi, part: 0 }],
    );
  }

  selectedLine(): ListLine {
    return this.lines()[this.sel] ?? { fi: 0, part: 0 };
  }

  lineItems({ fi, part }: ListLine): EditItems {
    return this.fns[fi]?.[part === 0 ? "items" : "items2"] ?? [];
  }

  change(fi: number, changes: Partial<GraphFunction>): void {
    this.fns = this.fns.map((fn, i) => (i === fi ? { ...fn, ...changes } : fn));
  }

  selectLine(sel: number): void {
    this.sel = sel;
    this.ed.load(this.lineItems(this.selectedLine()));
  }

  /** Stores what has been typed in the selected line. */
  commitLine(): void {
    const line = this.selectedLine();
    const items = this.ed.items();
    if (items !== this.lineItems(line)) this.change(line.fi, line.part === 0 ? { items } : { items2: items });
  }
}
