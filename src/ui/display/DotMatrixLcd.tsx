import { useLayoutEffect, useRef } from "react";
import type { ScreenIndicators, ScreenLine } from "../../machines/screen.ts";
import type { ScreenSpec } from "../../packs/pack.ts";
import type { LcdPalette } from "../skins/lcdPalettes.ts";
import { sizeCanvas } from "./canvasSize.ts";
import { useBlink } from "./cursorBlink.ts";
import { paintDotMatrix } from "./dotMatrixPainter.ts";
import { LcdCanvas } from "./LcdCanvas.tsx";
import { rasterizeText } from "./textRaster.ts";

export interface DotMatrixLcdProps {
  readonly lines: readonly ScreenLine[];
  readonly ind: ScreenIndicators;
  readonly spec: ScreenSpec;
  readonly lcd: LcdPalette;
  readonly width: number;
  readonly height: number;
}

export function DotMatrixLcd({ lines, ind, spec, lcd, width, height }: DotMatrixLcdProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const cursorOn = useBlink(
    lines.some((line) => line.cursorCol !== undefined),
    lines,
  );

  // Drawn whenever `Display` or the cursor asks for it: a machine may have changed its list of lines in place.
  useLayoutEffect(() => {
    const element = canvas.current;
    if (!element) return;
    sizeCanvas(element, width, height);
    const raster = rasterizeText(lines, ind, spec, width / Math.max(1, height), cursorOn);
    paintDotMatrix(element, raster, element.width, element.height, lcd);
  });

  return <LcdCanvas ref={canvas} />;
}
