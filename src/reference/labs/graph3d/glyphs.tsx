/*
 * Draws the small line picture that stands for a gallery preset. The drawings are made once, when
 * the module loads, and kept in a record under the preset's id. Some are hand-set paths and
 * ellipses, others are polylines sampled from a formula that already yields places in the 64 by 44
 * box. The component at the end looks one up and puts it into an SVG that sets the shared stroke.
 */
import type { ReactNode } from "react";
import type { GalleryPreset } from "../../surfaces/index.ts";

/**
 * The key comes from the two half sizes, so ovals under one parent need different sizes: the
 * sphere's are 18 18, 18 6 and 6 18.
 */
const oval = (cx: number, cy: number, rx: number, ry: number, opacity?: number) => (
  <ellipse key={`${rx} ${ry}`} cx={cx} cy={cy} rx={rx} ry={ry} opacity={opacity} />
);

/** Circles around the middle, seen at a slant. */
const rings = (sizes: readonly (readonly [size: number, opacity: number])[]) =>
  sizes.map(([size, opacity]) => oval(32, 22, 1.3 * size, 0.6 * size, opacity));

const faint = (d: string, opacity = 0.45) => <path d={d} opacity={opacity} />;

/**
 * Samples s from 0 to end, both included, hence steps + 1 points. The helix begins at s = 0 with
 * 32 + 16 and 40, written "48.0,40.0".
 */
function curve(end: number, steps: number, pointAt: (s: number) => readonly [x: number, y: number]) {
  const points = Array.from({ length: steps + 1 }, (_, step) =>
    pointAt((end * step) / steps)
      .map((place) => place.toFixed(1))
      .join(),
  );
  return <polyline points={points.join(" ")} />;
}

const { sin, cos } = Math;

/** One small drawing an example, 64 by 44. */
const glyphs: Readonly<Record<GalleryPreset["id"], ReactNode>> = {
  plane: (
    <>
      <path d="M6 30 38 40 58 24 26 14Z" />
      {faint("M16 22 48 32M26 14 38 40M12 26 32 18")}
    </>
  ),
  valley: <path d="M6 12Q24 40 42 12M22 6Q40 34 58 6M6 12 22 6M42 12 58 6" />,
  paraboloid: (
    <>
      {oval(32, 14, 24, 7)}
      <path d="M8 14Q32 56 56 14" />
    </>
  ),
  saddle: (
    <>
      <path d="M6 18Q32 46 58 18M12 36Q32 -6 52 36" />
      {faint("M6 18 12 36M58 18 52 36")}
    </>
  ),
  funnel: (
    <>
      {oval(32, 12, 24, 7)}
      <path d="M8 12 32 40 56 12" />
    </>
  ),
  sinc: rings([
    [22, 1],
    [15, 0.85],
    [8, 0.7],
    [2.5, 0.55],
  ]),
  ripples: rings([
    [22, 0.9],
    [15, 0.65],
    [8, 0.4],
  ]),
  monkey: (
    <>
      <path d="M6 24C18 4 24 40 32 22C42 4 50 40 58 18" />
      {faint("M10 36C20 18 26 44 34 32C44 16 50 42 56 30", 0.5)}
    </>
  ),
  cone: (
    <>
      <path d="M6 32Q32 -14 58 32" />
      {oval(32, 32, 26, 7)}
    </>
  ),
  sphere: (
    <>
      {oval(32, 22, 18, 18)}
      {oval(32, 22, 18, 6, 0.6)}
      {oval(32, 22, 6, 18, 0.6)}
    </>
  ),
  torus: (
    <>
      {oval(32, 22, 27, 14)}
      {oval(32, 22, 11, 5)}
    </>
  ),
  mobius: <path d="M32 22C46 6 60 12 56 24C52 38 38 34 32 22C26 10 12 6 8 20C4 34 18 38 32 22Z" />,
  helix: curve(9.4, 60, (s) => [32 + 16 * cos(s), 40 - 3.6 * s + 5 * sin(s)]),
  trefoil: curve(6.3, 120, (s) => [
    32 + 5.8 * (sin(s) + 2 * sin(2 * s)),
    24 + 4.7 * (cos(s) - 2 * cos(2 * s)),
  ]),
  conical: curve(12.5, 160, (s) => [32 + 1.8 * s * cos(4 * s), 38 - 2.2 * s + 0.7 * s * sin(4 * s)]),
};

/**
 * Takes the text colour of its surroundings. It is hidden from screen readers, so whatever shows
 * it has to name the preset in words.
 */
export function GraphGlyph({ id }: Pick<GalleryPreset, "id">) {
  return (
    <svg
      viewBox="0 0 64 44"
      aria-hidden="true"
      fill="none"
      stroke="currentColor"
      strokeWidth={1.6}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      {glyphs[id]}
    </svg>
  );
}
