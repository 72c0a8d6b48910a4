import type { GraphScreenData } from "../../machines/screen.ts";
import type { LcdPalette } from "../skins/lcdPalettes.ts";

/** Clears the canvas and draws everything that stays as it is below a moving cursor. */
export type DrawPlot = (context: CanvasRenderingContext2D, screen: GraphScreenData, lcd: LcdPalette) => void;

interface KeptPlot {
  readonly screen: GraphScreenData;
  readonly lcd: LcdPalette;
  readonly draw: DrawPlot;
}

function sameItems<T>(a: readonly T[] = [], b: readonly T[] = []): boolean {
  return a === b || (a.length === b.length && a.every((item, index) => item === b[index]));
}

function sameFields<T extends object>(a: T, b: T): boolean {
  return (Object.keys(a) as (keyof T)[]).every((name) => a[name] === b[name]);
}

/** Whether two screens differ at most in their cursor and their lines of text. */
export function isSamePlot(a: GraphScreenData, b: GraphScreenData): boolean {
  const [shade = [], otherShade = []] = [a.shade, b.shade];
  return (
    a.axes === b.axes &&
    a.grid === b.grid &&
    sameFields(a.window, b.window) &&
    sameItems(a.curves, b.curves) &&
    sameItems(a.points, b.points) &&
    shade.length === otherShade.length &&
    shade.every((area, index) => sameFields(area, otherShade[index]!))
  );
}

const isKept = (kept: KeptPlot | null, { screen, lcd, draw }: KeptPlot): boolean =>
  kept?.lcd === lcd && kept.draw === draw && isSamePlot(kept.screen, screen);

/**
 * Keeps a plot as a picture, so that a cursor that moves over it doesn't draw every curve again. A plot that shows
 * but once, such as each step of a graph that is scrolled, is drawn without that detour.
 */
export class PlotLayer {
  private canvas: HTMLCanvasElement | null = null;
  private kept: KeptPlot | null = null;
  private lastDrawn: KeptPlot | null = null;

  /** Clears the target and puts the plot on it. */
  paint(target: CanvasRenderingContext2D, screen: GraphScreenData, lcd: LcdPalette, draw: DrawPlot): void {
    const plot = { screen, lcd, draw };
    // A machine that is still drawing may lengthen a curve in place.
    const isStill = !screen.ind.busy;
    const layer = isStill && isKept(this.lastDrawn, plot) ? this.layerFor(target.canvas) : null;
    this.lastDrawn = isStill ? plot : null;
    if (!layer) {
      draw(target, screen, lcd);
      return;
    }
    if (!isKept(this.kept, plot)) {
      draw(layer, screen, lcd);
      this.kept = plot;
    }
    target.clearRect(0, 0, target.canvas.width, target.canvas.height);
    target.drawImage(layer.canvas, 0, 0);
  }

  private layerFor({ width, height }: HTMLCanvasElement): CanvasRenderingContext2D | null {
    if (!this.canvas) {
      this.canvas = document.createElement("canvas");
      // A browser short of memory takes the picture away and gives the canvas back empty.
      this.canvas.addEventListener("contextrestored", () => {
        this.kept = null;
      });
    }
    if (this.canvas.width !== width || this.canvas.height !== height) {
      this.canvas.width = width;
      this.canvas.height = height;
      this.kept = null;
    }
    return this.canvas.getContext("2d");
  }
}
