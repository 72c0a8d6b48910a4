/*
 * Draws the small pictures that stand for entries: a tile with a short text, a tile around a given
 * icon, or the picture of a shape. Shapes get either the plane diagram, scaled down as an icon, or
 * a prepared glyph of a solid.
 */
import type { ReactNode } from "react";
import { defaultValues, type ShapeDef } from "../item.ts";
import { ShapeDiagram } from "./ShapeDiagram.tsx";
import { SOLID_GLYPHS } from "./solidGlyphs.tsx";
import "./drawings.css";

/**
 * Longer texts get smaller type: "xyz" has 15, four characters or more have 10, and beyond six the
 * text is also squeezed to a fixed width.
 */
function glyphSize({ length }: string): number {
  if (length === 1) return 20;
  return length <= 3 ? 15 : 10;
}

/** Keeps a formula inside its tile. */
const squeezed = { textLength: 34, lengthAdjust: "spacingAndGlyphs" } as const;

/** A tile with a short text, for what has no shape. */
export function GlyphIcon({ glyph }: { readonly glyph: string }) {
  return (
    <svg className="figure-icon" viewBox="0 0 48 48" aria-hidden="true">
      <rect className="figure-solid" x={3} y={7} width={42} height={34} rx={9} />
      <text
        className="figure-glyph"
        x={24}
        y={25}
        fontSize={glyphSize(glyph)}
        {...(glyph.length > 6 && squeezed)}
      >
        {glyph}
      </text>
    </svg>
  );
}

/** A tile with a drawn icon. */
export function IconTile({ children }: { readonly children: ReactNode }) {
  return <span className="figure-icon figure-tile">{children}</span>;
}

export function ShapeIcon({ shape }: { readonly shape: ShapeDef }) {
  // The default values are used, so an icon stays the same whatever is entered for the shape.
  if (shape.category === "2d" || shape.flat)
    return <ShapeDiagram icon shapeId={shape.id} vars={defaultValues(shape.variables)} />;
  return (
    <svg className="figure-icon" viewBox="0 0 48 48" aria-hidden="true">
      {SOLID_GLYPHS[shape.id]}
    </svg>
  );
}
