/*
 * Shows what a search on the graph found: single points to step through, or an area with its
 * shading. Both modes keep their results unchanged and build the display from them on each call.
 * Stepping to a point also stores its coordinates in the variables X and Y.
 */
import { clamp } from "../../../../base/clamp.ts";
import type { DecNum } from "../../../../numeric/index.ts";
import type { GraphScreen } from "../graphScreen.ts";
import type { GraphMode, GraphOverlay } from "./graphMode.ts";

export interface SolvedPoint {
  readonly x: DecNum;
  /**
   * Undefined where the curve has no value; the display then leaves y blank and shows no cursor.
   */
  readonly y: DecNum | undefined;
}

/** The points that a search found, one at a time. */
export class ResultMode implements GraphMode {
  private readonly screen: GraphScreen;
  private readonly title: string;
  private readonly points: readonly SolvedPoint[];
  private index = 0;

  constructor(screen: GraphScreen, title: string, points: readonly SolvedPoint[]) {
    this.screen = screen;
    this.title = title;
    this.points = points;
    // The first point is stored right away, so the list must hold at least one.
    this.show(0);
  }

  private get point(): SolvedPoint {
    return this.points[this.index]!;
  }

  /**
   * Stops at the first and last point instead of wrapping. A point without y leaves the variable Y
   * as it was.
   */
  private show(index: number): void {
    this.index = clamp(index, 0, this.points.length - 1);
    this.screen.storePoint(this.point.x, this.point.y);
  }

  key(action: string): void {
    if (action === "left" || action === "right") this.show(this.index + (action === "left" ? -1 : 1));
    else if (action === "back" || action === "clear") this.screen.leaveMode();
  }

  overlay(): GraphOverlay {
    const { screen, point } = this;
    const { machine, selected } = screen;
    const cursor = screen.cursorAt(point.x, point.y);
    const y = point.y ? machine.numD(point.y) : "";
    return {
      ...(cursor && { cursor }),
      top: [{ text: selected?.label ?? "" }, { text: this.title }],
      bottom: [{ text: `X=${machine.numD(point.x)}  Y=${y}` }],
    };
  }
}

/** The area between a curve and the x axis. */
export class AreaMode implements GraphMode {
  private readonly screen: GraphScreen;
  /**
   * As they were confirmed, so the first may be the larger.
   */
  private readonly limits: readonly [lower: DecNum, upper: DecNum];
  private readonly value: DecNum;

  constructor(screen: GraphScreen, limits: readonly [lower: DecNum, upper: DecNum], value: DecNum) {
    this.screen = screen;
    this.limits = limits;
    this.value = value;
  }

  key(action: string): void {
    if (action === "back" || action === "clear") this.screen.leaveMode();
  }

  overlay(): GraphOverlay {
    const { screen, value } = this;
    const { machine, selected } = screen;
    const [lower, upper] = this.limits;
    // The cursor stands on the curve at the upper limit.
    const cursor = screen.cursorAt(upper, selected?.exact(upper));
    // Shading runs from the smaller to the larger number, so limits 3 and -1 shade -1 to 3. The
    // compare function is needed because sort would otherwise compare as text. The value shown
    // isn't affected.
    const [from, to] = [lower.toNumber(), upper.toNumber()].sort((a, b) => a - b) as [number, number];
    return {
      ...(cursor && { cursor }),
      ...(selected && { shade: [{ curveId: selected.id, from, to }] }),
      top: [{ text: selected?.label ?? "" }, { text: "∫dx" }],
      bottom: [{ text: `∫dx=${machine.numD(value)}` }],
    };
  }
}
