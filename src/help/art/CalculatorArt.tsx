/*
 * Draws a small calculator as SVG from a few measures. The family and the kind of display give a
 * shape, and the body, display, graph and keys are all placed from it, so changing one measure
 * moves the parts that depend on it. ModelArt looks up family, colour and kind of display for a
 * model and leaves the drawing to CalculatorArt.
 */
import type { ModelFamily } from "../../packs/pack.ts";
import { familyColors, familyOf, graphingModels } from "./colors.ts";

/**
 * Measures in units of the viewBox, not pixels. The screen value is the height of the display; its
 * width follows from the body.
 */
interface Shape {
  readonly width: number;
  readonly height: number;
  readonly screen: number;
  readonly columns: number;
  readonly rows: number;
}

function shapeOf(family: ModelFamily, graphing: boolean): Shape {
  // This family is always wide, with the same shape whether or not it draws graphs.
  if (family === "hp") return { width: 120, height: 76, screen: 22, columns: 10, rows: 4 };
  // A taller display costs one row of keys, which keeps the keys about the same height: 54 / 7 ≈
  // 7.7 units for each row with a graph, 64 / 8 = 8 without.
  const rest = graphing ? { screen: 40, rows: 7 } : { screen: 30, rows: 8 };
  return { width: 76, height: 120, columns: 5, ...rest };
}

function Graph({ width, screen, accent }: Pick<Shape, "width" | "screen"> & { readonly accent: string }) {
  // The height of the curve's two control points, which the curve itself does not reach. With a
  // screen of 40 they lie at 60, but the lowest point is (12 + 3 · 60 + 3 · 60 + 12) / 8 = 48,
  // still above the display's lower edge at 50.
  const low = 10 + screen * 1.25;
  return (
    <g fill="none">
      <path
        d={`M11 ${10 + screen / 2} H${width - 11} M${width / 2} 12 V${8 + screen}`}
        stroke="#5c6a54"
        strokeWidth={0.8}
      />
      <path
        d={`M12 12 C${0.35 * width} ${low} ${0.6 * width} ${low} ${width - 12} 12`}
        stroke={accent}
        strokeWidth={1.8}
      />
    </g>
  );
}

function Keys({ family, shape, accent }: { family: ModelFamily; shape: Shape; accent: string }) {
  const { width, height, screen, columns, rows } = shape;
  // The display's frame ends at screen + 12, so this leaves 6 units above the first row.
  const top = screen + 18;
  // The size of a cell, after margins of 8 at both sides and at the bottom. Five columns on a
  // width of 76 give (76 - 16) / 5 = 12. Each key is inset by 1.2 on all sides, so 2.4 units stay
  // free between neighbours.
  const [w, h] = [(width - 16) / columns, (height - 8 - top) / rows];
  return Array.from({ length: columns * rows }, (_, key) => {
    // Keys are counted row by row from 0: with five columns, key 7 is in column 2 of row 1.
    const [column, row] = [key % columns, Math.floor(key / columns)];
    // The keys in the accent colour: one in the bottom row for hp, the first two of the top row
    // for the others.
    const stands = family === "hp" ? row === 3 && column === 5 : key < 2;
    return (
      <rect
        key={key}
        x={8 + column * w + 1.2}
        y={top + row * h + 1.2}
        width={w - 2.4}
        height={h - 2.4}
        rx={1.8}
        fill={stands ? accent : "#5b616b"}
        opacity={stands ? 0.95 : 0.9}
      />
    );
  });
}

export interface CalculatorArtProps {
  readonly family: ModelFamily;
  readonly graphing: boolean;
  readonly accent: string;
  readonly className?: string;
}

/** A small calculator of a family; whoever shows it gives it a size. */
export function CalculatorArt({ family, graphing, accent, className }: CalculatorArtProps) {
  const shape = shapeOf(family, graphing);
  const { width, height, screen } = shape;
  const isWide = family === "hp";
  return (
    <svg className={className} viewBox={`0 0 ${width} ${height}`} direction="ltr" aria-hidden="true">
      <rect
        x={1}
        y={1}
        width={width - 2}
        height={height - 2}
        rx={isWide ? 10 : 12}
        fill="#22252b"
        stroke="#fff"
        strokeOpacity={0.12}
      />
      <rect x={7} y={8} width={width - 14} height={screen + 4} rx={3} fill="#121418" />
      <rect x={9} y={10} width={width - 18} height={screen} rx={2} fill="#c8d4bd" />
      {graphing ? (
        <Graph {...shape} accent={accent} />
      ) : (
        <text
          x={width - 12}
          y={5 + screen}
          textAnchor="end"
          fontFamily="ui-monospace, monospace"
          fontWeight={700}
          fontSize={isWide ? 12 : 13}
          fill="#29331f"
        >
          {isWide ? "6.0000" : "3.14"}
        </text>
      )}
      <Keys family={family} shape={shape} accent={accent} />
    </svg>
  );
}

/** The drawing of a model in its family's colour. */
export function ModelArt({ model, className }: { readonly model: string; readonly className?: string }) {
  // A model without an entry in the registry falls back to the ti family, so there is always a
  // shape and a colour to draw with.
  const family = familyOf(model);
  return (
    <CalculatorArt
      family={family}
      graphing={graphingModels.has(model)}
      accent={familyColors[family]}
      className={className}
    />
  );
}
