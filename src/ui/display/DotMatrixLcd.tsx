import { useEffect, useLayoutEffect, useRef } from "react";
import type { ScreenIndicators, ScreenLine } from "../../machines/screen.ts";
import type { ScreenSpec } from "../../packs/pack.ts";
import type { LcdPalette } from "../skins/lcdPalettes.ts";
import { sizeCanvas } from "./canvasSize.ts";
import { useBlink } from "./cursorBlink.ts";
import { paintDotMatrix } from "./dotMatrixPainter.ts";
import { LcdCanvas } from "./LcdCanvas.tsx";
import { TextPicture } from "./textRaster.ts";

export interface DotMatrixLcdProps {
  readonly lines: readonly ScreenLine[];
  readonly ind: ScreenIndicators;
  readonly spec: ScreenSpec;
  readonly lcd: LcdPalette;
  readonly width: number;
  readonly height: number;
}

/** What the canvas shows, with everything else that its dots depend on. */
interface Painted {
  readonly picture: TextPicture;
  readonly w: number;
  readonly h: number;
  readonly lcd: LcdPalette;
}

export function DotMatrixLcd({ lines, ind, spec, lcd, width, height }: DotMatrixLcdProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const cursorOn = useBlink(
    lines.some((line) => line.cursorCol !== undefined),
    lines,
  );

  const painted = useRef<Painted>(undefined);
  // A browser short of memory takes the picture away and gives the canvas back empty.
  useEffect(() => {
    const element = canvas.current;
    const forget = () => {
      painted.current = undefined;
    };
    element?.addEventListener("contextrestored", forget);
    return () => element?.removeEventListener("contextrestored", forget);
  }, []);

  // Drawn whenever `Display` or the cursor asks for it: a machine may have changed its list of lines in place.
  useLayoutEffect(() => {
    const element = canvas.current;
    if (!element) return;
    sizeCanvas(element, width, height);
    const { width: w, height: h } = element;
    const aspect = width / Math.max(1, height);
    const last = painted.current;
    const isKept = last?.w === w && last.h === h && last.lcd === lcd && last.picture.fits(spec, aspect);
    const picture = isKept ? last.picture : new TextPicture(spec, aspect);
    const changed = picture.show(lines, ind, cursorOn);
    paintDotMatrix(element, picture.raster, w, h, lcd, true, isKept ? changed : undefined);
    painted.current = { picture, w, h, lcd };
  });

  return <LcdCanvas ref={canvas} />;
}
