/*
 * Samples a function into a grid, derives a height window from it and hands both to `LabViewer` as
 * a way to build the scene.
 */
import { useMemo } from "react";
import { type Interval, type SurfaceFunction, sampleSurface } from "../surfaces/index.ts";
import { LabViewer } from "./LabViewer.tsx";
import { sharedZWindow, surfaceFrame, surfaceScene } from "./meshes/surfaceScene.ts";

/** A surface z = f(x, y) over a rectangle. */
export interface SurfaceViewProps {
  readonly f: SurfaceFunction;
  readonly x: Interval;
  readonly y: Interval;
  /** The spoken name. */
  readonly label: string;
}

const look = { isColored: true, isWireframe: false, contourSteps: 10 };

/** One surface to turn, for other pages. */
export function SurfaceView({ f, x, y, label }: SurfaceViewProps) {
  // Compared by identity: a function or interval made anew on each render would be sampled again
  // each time.
  const grid = useMemo(() => sampleSurface(f, x, y), [f, x, y]);
  const zWin = useMemo(() => sharedZWindow([grid]), [grid]);
  // JSON cannot hold `f`, so the label and the grid's numbers stand for it in the key.
  return (
    <LabViewer
      label={label}
      autoRotate={false}
      buildKey={JSON.stringify([label, x, y, grid.finite, grid.zMin, grid.zMax, zWin])}
      build={(theme) =>
        grid.finite > 0 ? surfaceScene([grid], surfaceFrame(x, y, zWin), theme, look) : null
      }
    />
  );
}
