import type { YFunction } from "../../../numeric/index.ts";
import type { GraphCurve } from "../../screen.ts";
import { freshSlots, type GraphSlot, namedFunctions } from "./slots.ts";
import { type CgWindow, initialWindow } from "./window.ts";

export interface TableRange {
  readonly start: number;
  readonly end: number;
  readonly step: number;
}

/** What Graph and Table share. */
export class GraphState {
  fns: readonly GraphSlot[] = freshSlots();
  win: CgWindow = initialWindow;
  /** The window before the last zoom. */
  prev: CgWindow | undefined;
  /** The window before the first zoom since it was last typed. */
  orig: CgWindow | undefined;
  /** How much a zoom enlarges. */
  factor: Readonly<Record<"x" | "y", number>> = { x: 2, y: 2 };
  tbl: TableRange = { start: 1, end: 5, step: 1 };
  /** Counts the changes that a drawing must follow. */
  ver = 0;
  /** Tangents and normals. */
  sketches: readonly GraphCurve[] = [];

  namedFunctions(): Record<string, YFunction> {
    return namedFunctions(this.fns);
  }

  /** Typed bounds make a new window, which no zoom leads back from. */
  typeWindow(change: Partial<CgWindow>): void {
    this.moveWindow(change);
    this.orig = undefined;
  }

  /** Scrolling and tracing along a curve: PRE and ORIG stay as they are. */
  moveWindow(change: Partial<CgWindow>): void {
    this.win = { ...this.win, ...change };
    this.ver++;
  }

  zoomTo(change: Partial<CgWindow>): void {
    this.prev = this.win;
    this.orig ??= this.win;
    this.moveWindow(change);
  }
}
