/*
 * Moves a free pointer over the graph and turns the place where EXE is pressed into a new window.
 * The base class keeps the pointer in dots and converts it to window coordinates on demand; its
 * subclasses decide in take what a place means. Box needs two places and scaling one, and both
 * leave the mode after zooming.
 */
import { clamp } from "../../../../base/clamp.ts";
import type { GraphScreen } from "../graphScreen.ts";
import { round12, X_DOTS, Y_DOTS } from "../window.ts";
import type { GraphMode, GraphOverlay } from "./graphMode.ts";

interface Place {
  readonly x: number;
  readonly y: number;
}

/**
 * Up adds to y because the pointer counts its dots from the bottom of the window.
 */
const steps: Readonly<Record<string, readonly [x: number, y: number]>> = {
  left: [-1, 0],
  right: [1, 0],
  up: [0, 1],
  down: [0, -1],
};

/** A pointer that is free of the curves: EXE takes the place where it stands. */
abstract class PointerMode implements GraphMode {
  protected readonly screen: GraphScreen;
  /**
   * Starts in the middle of the display, whatever the window.
   */
  private px = X_DOTS / 2;
  private py = Y_DOTS / 2;

  constructor(screen: GraphScreen) {
    this.screen = screen;
  }

  protected abstract take(place: Place): void;
  protected title(): string | undefined {
    return undefined;
  }

  /**
   * Dot 0 is the lower bound and the last dot the upper one. In a window from -6 to 6, the middle
   * dot gives -6 + 12 / 2 = 0.
   */
  private get place(): Place {
    const { xmin, xmax, ymin, ymax } = this.screen.machine.g.win;
    return {
      x: xmin + (this.px * (xmax - xmin)) / X_DOTS,
      y: ymin + (this.py * (ymax - ymin)) / Y_DOTS,
    };
  }

  key(action: string): void {
    const step = Object.hasOwn(steps, action) ? steps[action] : undefined;
    if (step) {
      // Stops at the edges; the window doesn't scroll along.
      this.px = clamp(this.px + step[0], 0, X_DOTS);
      this.py = clamp(this.py + step[1], 0, Y_DOTS);
    } else if (action === "enter") {
      const { x, y } = this.place;
      // The place is rounded for the new window, while the cursor is drawn at the unrounded one.
      this.take({ x: round12(x), y: round12(y) });
    } else if (action === "back" || action === "clear") {
      this.screen.leaveMode();
    }
  }

  overlay(): GraphOverlay {
    const { machine } = this.screen;
    const { place } = this;
    const title = this.title();
    // Ten digits hide the small errors of the division in the coordinates shown.
    const shown = (x: number): string => machine.num(Number(x.toPrecision(10)));
    return {
      cursor: place,
      ...(title && { top: [{ text: title }] }),
      ...(machine.set.coord && { bottom: [{ text: `X=${shown(place.x)}  Y=${shown(place.y)}` }] }),
    };
  }
}

/** Two corners of the new window. */
export class BoxMode extends PointerMode {
  /**
   * The first corner, undefined until EXE is pressed once.
   */
  private corner: Place | undefined;

  protected override title(): string {
    return this.corner ? "Box: 2nd corner" : "Box: 1st corner";
  }

  /**
   * The corners may come in any order: 3 then -1 gives the bounds -1 and 3. A second corner level
   * with or straight above the first would make a window without height or width, so it is ignored
   * and the mode goes on.
   */
  protected take(place: Place): void {
    const { corner } = this;
    if (!corner) {
      this.corner = place;
    } else if (corner.x !== place.x && corner.y !== place.y) {
      this.screen.machine.g.zoomTo({
        xmin: Math.min(corner.x, place.x),
        xmax: Math.max(corner.x, place.x),
        ymin: Math.min(corner.y, place.y),
        ymax: Math.max(corner.y, place.y),
      });
      this.screen.leaveMode();
    }
  }
}

/** The centre of a window that is smaller or larger by the zoom factors. */
export class ScaleMode extends PointerMode {
  private readonly direction: "in" | "out";

  constructor(screen: GraphScreen, direction: "in" | "out") {
    super(screen);
    this.direction = direction;
  }

  protected take({ x, y }: Place): void {
    const { g } = this.screen.machine;
    const { xmin, xmax, ymin, ymax } = g.win;
    // Half of the new size, to be laid on both sides of the centre. A width of 12 with factor 2
    // gives 3 when zooming in, a window 6 wide, and 12 when zooming out, a window 24 wide.
    const half = (size: number, factor: number): number =>
      (this.direction === "in" ? size / factor : size * factor) / 2;
    const [width, height] = [half(xmax - xmin, g.factor.x), half(ymax - ymin, g.factor.y)];
    g.zoomTo({
      xmin: round12(x - width),
      xmax: round12(x + width),
      ymin: round12(y - height),
      ymax: round12(y + height),
    });
    this.screen.leaveMode();
  }
}
