/*
 * Keeps a cursor as pixel counts and turns them into graph coordinates only when asked, so the
 * same pixel gives new coordinates after the window changes.
 */
import { clamp } from "../../../base/clamp.ts";
import type { Ti84Machine } from "../machine.ts";
import { COLUMN_STEPS, columnWidth, ROW_STEPS, rowHeight } from "./window.ts";

/**
 * Rows count upwards from the lower edge, so up adds one.
 */
const moves: Readonly<Record<string, readonly [columns: number, rows: number]>> = {
  left: [-1, 0],
  right: [1, 0],
  up: [0, 1],
  down: [0, -1],
};

/** A cursor that the arrows move from pixel to pixel, counted from the graph's lower left corner. */
export class FreeCursor {
  px = COLUMN_STEPS / 2;
  py = ROW_STEPS / 2;

  center(): void {
    this.px = COLUMN_STEPS / 2;
    this.py = ROW_STEPS / 2;
  }

  move(arrow: string): void {
    const [columns, rows] = moves[arrow] ?? [0, 0];
    // At an edge the cursor stays where it is; an unknown arrow moves it by nothing.
    this.px = clamp(this.px + columns, 0, COLUMN_STEPS);
    this.py = clamp(this.py + rows, 0, ROW_STEPS);
  }

  coordinates({ win }: Ti84Machine): readonly [x: number, y: number] {
    return [win.xmin + this.px * columnWidth(win), win.ymin + this.py * rowHeight(win)];
  }
}
