/*
 * Draws a solid from a shape id and its values, and draws it anew when these, the theme, the paper
 * state or the see-through state change. One effect reads the colours, builds the model and gives
 * it to the viewport, which frees the previous one. The frame around it carries the name, the hint
 * and the button.
 */
import { useEffect, useState } from "react";
import type { FormulaValues } from "../formula/index.ts";
import { labText } from "../strings/labText.ts";
import { colorReader } from "./colors.ts";
import { solidModel } from "./solids/solidModel.ts";
import { useViewport } from "./useViewport.ts";
import { ViewerFrame } from "./ViewerFrame.tsx";
import type { ViewportStyle } from "./Viewport.ts";

export interface SolidViewerProps {
  readonly shapeId: string;
  readonly vars: FormulaValues;
  /** The spoken name. */
  readonly label?: string;
  readonly className?: string;
}

/**
 * The `fit` factors replace `distances` once content is measured: with a fitted distance of 4,
 * zooming runs from 0.45 × 4 = 1.8 to 2.5 × 4 = 10.
 */
const style: ViewportStyle = {
  lights: { sky: 1.5, front: 1.6, back: 0.5 },
  position: [3.2, 2.4, 4.2],
  distances: [2, 12],
  fit: { margin: 1.12, nearest: 0.45, farthest: 2.5 },
  turnSpeed: 1.2,
  size: [300, 240],
};

/** A solid of the library, to turn and to look through. */
export default function Viewer3D({ shapeId, vars, label, className }: SolidViewerProps) {
  const picture = useViewport(style);
  const { area, viewport, theme, isOnPaper } = picture;
  const [seeThrough, setSeeThrough] = useState(false);

  // A string compares by content, so a parent that passes a new but equal `vars` object does not
  // cause a rebuild; the effect parses it back.
  const values = JSON.stringify(vars);
  // biome-ignore lint/correctness/useExhaustiveDependencies: other colours are read from the page
  useEffect(() => {
    if (!viewport.current || !area.current) return;
    const read = colorReader(area.current, isOnPaper);
    const colors = {
      accent: read("--vq-accent", "#3b82f6"),
      fg: read("--vq-fg", "#1f2937"),
      bg: read("--vq-bg", "#ffffff", "backgroundColor"),
    };
    viewport.current.show(solidModel(shapeId, JSON.parse(values), colors, seeThrough));
  }, [area, viewport, shapeId, values, seeThrough, theme, isOnPaper]);

  return (
    <ViewerFrame
      picture={picture}
      label={label ?? labText("ui.viewer3d", { name: shapeId })}
      hint={labText("ui.autoRotate")}
      className={className}
    >
      <button
        type="button"
        className="vqr-chip vqr-viewer-faces"
        aria-pressed={seeThrough}
        onClick={() => setSeeThrough(!seeThrough)}
      >
        {labText(seeThrough ? "ui.solid" : "ui.transparent")}
      </button>
    </ViewerFrame>
  );
}
