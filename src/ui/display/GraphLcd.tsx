import { useLayoutEffect, useRef } from "react";
import type { GraphScreenData } from "../../machines/screen.ts";
import type { ScreenSpec } from "../../packs/pack.ts";
import type { LcdPalette } from "../skins/lcdPalettes.ts";
import { sizeCanvas } from "./canvasSize.ts";
import { LcdCanvas } from "./LcdCanvas.tsx";
import { drawPixelGraph } from "./pixelGraph.ts";
import { PlotLayer } from "./plotLayer.ts";
import { drawSmoothGraph } from "./smoothGraph.ts";

export interface GraphLcdProps {
  readonly screen: GraphScreenData;
  readonly spec: ScreenSpec;
  readonly lcd: LcdPalette;
  readonly width: number;
  readonly height: number;
  /** Draw the model's own pixels instead of smooth lines. */
  readonly pixelMode: boolean;
}

const defaultPixelWidth = 264;

/** The size of a font dot in device pixels: as many columns fit as on the model's own screen. */
function textScale(spec: ScreenSpec, canvasWidth: number): number {
  const columns = Math.max(26, spec.cols, Math.round((spec.pixelW ?? defaultPixelWidth) / 12));
  return Math.max(1, Math.floor(canvasWidth / (columns * 6 + 3)));
}

/** Four dots in a row, one of them dark in turn; they move on whenever the busy machine is drawn again. */
function drawBusyDots(context: CanvasRenderingContext2D, lcd: LcdPalette): void {
  const { width } = context.canvas;
  const size = Math.max(2, Math.round(width / 132));
  const phase = Math.floor(performance.now() / 120) % 4;
  context.fillStyle = lcd.ink;
  for (let dot = 0; dot < 4; dot += 1) {
    if (dot !== phase) context.fillRect(width - size * (7 - dot), 2 * size, size, size);
  }
}

/** The canvases that are never shown themselves: the kept plot and the model's own dots. */
function makeLayers() {
  return { plot: new PlotLayer(), dots: document.createElement("canvas") };
}

export function GraphLcd({ screen, spec, lcd, width, height, pixelMode }: GraphLcdProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const layers = useRef<ReturnType<typeof makeLayers>>(undefined);

  useLayoutEffect(() => {
    const element = canvas.current;
    const context = element?.getContext("2d");
    if (!element || !context || width < 2 || height < 2) return;
    sizeCanvas(element, width, height);
    layers.current ??= makeLayers();
    const { plot, dots } = layers.current;
    const dotContext = pixelMode ? dots.getContext("2d") : null;
    if (dotContext) {
      const w = spec.pixelW ?? defaultPixelWidth;
      const h = spec.pixelH ?? Math.round((w * height) / width);
      if (dots.width !== w) dots.width = w;
      if (dots.height !== h) dots.height = h;
      drawPixelGraph(dotContext, screen, lcd, plot);
      context.clearRect(0, 0, element.width, element.height);
      context.imageSmoothingEnabled = false;
      context.drawImage(dots, 0, 0, element.width, element.height);
    } else {
      drawSmoothGraph(context, screen, lcd, textScale(spec, element.width), plot);
    }
    if (screen.ind.busy) drawBusyDots(context, lcd);
  }, [screen, spec, lcd, width, height, pixelMode]);

  return <LcdCanvas ref={canvas} />;
}
