/*
 * Lets the reader shape a conic with sliders and shows its equation, plot, properties and
 * calculator results. One ConicSpec is the only state; conicGeometry derives the geometry from it,
 * and the plot, the facts and the results are all built from these two. Each control sends a
 * partial change that is merged into the spec, which starts the derivation again.
 */
import { type ReactNode, useMemo, useState } from "react";
import type { EntryProps } from "../../library/entries.tsx";
import { type LabKey, labText } from "../../strings/labText.ts";
import {
  type FormulaResult,
  FormulaResults,
  formatLabNumber,
  LabFigure,
  LabSlider,
  type LegendEntry,
  SegmentedControl,
} from "../../widgets/index.ts";
import { SpokenTex } from "../../widgets/SpokenTex.tsx";
import { LabEquation } from "../../widgets/scrollers.tsx";
import { ConicPlot } from "./ConicPlot.tsx";
import {
  type ConicGeometry,
  type ConicKind,
  type ConicLine,
  type ConicSpec,
  conicGeometry,
  conicKinds,
  conicLineText,
  focalTex,
  type Point,
} from "./conicGeometry.ts";
import "../../widgets/layout.css";

/**
 * Fields that the current kind doesn't use are kept, so a and b survive a visit to the parabola.
 */
const start: ConicSpec = { kind: "ellipse", h: 0, k: 0, a: 5, b: 3, p: 1, orient: "h" };

type Length = "h" | "k" | "a" | "b" | "p";

const centreSliders: readonly Length[] = ["h", "k"];
/**
 * The order here is the order on the page. A circle uses a as its radius, and its slider is
 * labelled r.
 */
const slidersOf: Readonly<Record<ConicKind, readonly Length[]>> = {
  circle: [...centreSliders, "a"],
  ellipse: [...centreSliders, "a", "b"],
  parabola: [...centreSliders, "p"],
  hyperbola: [...centreSliders, "a", "b"],
};

const place = { min: -6, max: 6, step: 0.5 };
const semiAxis = { min: 0.5, max: 8, step: 0.5 };
/**
 * Semi-axes start at 0.5 and so can't be zero. The range of p does include 0, which focalLength
 * has to step over.
 */
const ranges = { h: place, k: place, a: semiAxis, b: semiAxis, p: { min: -4, max: 4, step: 0.25 } };

/** A parabola without a focal length is no parabola: a step down from the last one skips the 0. */
function focalLength(value: number, before: number): number {
  const { step } = ranges.p;
  // A 0 coming from 0.25 turns into −0.25, and one coming from −0.25 into 0.25. A jump to 0 from
  // further away, such as from 2, also lands on 0.25.
  return value || (before === step ? -step : step);
}

function pointTex({ x, y }: Point): string {
  // The typographic minus is turned back into a hyphen, which LaTeX sets as a minus itself.
  const [first, second] = [x, y].map((place) => formatLabNumber(place, 5).replace("−", "-"));
  return `(${first},\\ ${second})`;
}

/** Where they don't fit into one line, the next one begins behind a comma, not within an equation. */
const joined = (texts: readonly string[]): string =>
  texts.map((text) => `{${text}}`).join(",\\ \\allowbreak ");

type Property = readonly [label: LabKey, latex: string];

/**
 * Builds the rows of the fact list in display order. Each part is spread as an array of no or one
 * row, so whatever a conic lacks vanishes without a gap. A label may appear only once, since the
 * list uses it as its React key.
 */
function propertiesOf({ kind, a }: ConicSpec, geometry: ConicGeometry): Property[] {
  const { center, vertex, vertices, coVertices, foci, lines, latus } = geometry;
  const points = (label: LabKey, all: readonly Point[]): Property[] =>
    all.length > 0 ? [[label, joined(all.map(pointTex))]] : [];
  // Lines of one role share a row, and their number picks the singular or plural label: two
  // directrices of an ellipse, one of a parabola.
  const linesOf = (role: ConicLine["role"], one: LabKey, several: LabKey): Property[] => {
    const found = lines.filter((line) => line.role === role);
    return found.length > 0 ? [[found.length > 1 ? several : one, joined(found.map(conicLineText))]] : [];
  };
  // A circle gets a radius row, and its focus and latus rectum are left out.
  const isCircle = kind === "circle";
  return [
    ...points("tk.con.center", center ? [center] : []),
    ...points("tk.con.vertex", vertex ? [vertex] : []),
    ...(isCircle ? [["var.r", formatLabNumber(a)] as const] : []),
    ...points("tk.con.vertices", vertices),
    ...points(kind === "hyperbola" ? "tk.con.coVerticesH" : "tk.con.coVertices", coVertices),
    ...(isCircle ? [] : points(foci.length > 1 ? "tk.con.foci" : "tk.con.focus", foci)),
    ...linesOf("directrix", "tk.con.directrix", "tk.con.directrices"),
    ...linesOf("asymptote", "tk.con.asymptotes", "tk.con.asymptotes"),
    ...linesOf("axis", "tk.con.axis", "tk.con.axis"),
    ...(isCircle ? [] : [["tk.con.latus", formatLabNumber(latus)] as const]),
  ];
}

/**
 * A circle yields the eccentricity alone, the other kinds also a focal distance or length. Only
 * the ellipse and the hyperbola have a formula for e to hand to the calculator; for the others it
 * is stated as a plain value.
 */
function resultsOf(spec: ConicSpec, { e, c, eExpr, cExpr }: ConicGeometry): FormulaResult[] {
  const { kind } = spec;
  const hasAxes = kind === "ellipse" || kind === "hyperbola";
  // Here semiAxis is LaTeX for the denominator and hides the slider range of the same name.
  const [distanceTex, semiAxis] = focalTex(spec);
  const eccentricity: FormulaResult = {
    id: "e",
    label: labText("label.eccentricity"),
    latex: hasAxes ? `e = \\dfrac{c}{${semiAxis}} = \\dfrac{${distanceTex}}{${semiAxis}}` : `e = ${e}`,
    value: formatLabNumber(e, 10),
    expr: hasAxes ? eExpr : undefined,
  };
  if (kind === "circle") return [eccentricity];
  // Value and expression are the same for both forms below, which differ in id, label and formula.
  const distance = { value: formatLabNumber(c, 10), expr: cExpr };
  const focal: FormulaResult = hasAxes
    ? {
        ...distance,
        id: "c",
        label: labText("label.focalDistance"),
        latex: `c = ${distanceTex}`,
      }
    : { ...distance, id: "p", label: labText("tk.con.focalLength"), latex: "|p|" };
  return [eccentricity, focal];
}

/**
 * The tones repeat those of ConicPlot: 1 for the curve, 2 for foci and directrices, 3 for
 * asymptotes.
 */
function legendOf(kind: ConicKind): LegendEntry[] {
  return [
    { label: labText(`tk.con.${kind}`), tone: 1 },
    ...(kind === "circle" ? [] : [{ label: labText("tk.con.focusDir"), tone: 2 } as const]),
    ...(kind === "hyperbola" ? [{ label: labText("tk.con.asymptotes"), tone: 3 } as const] : []),
  ];
}

interface OrientationProps {
  readonly spec: ConicSpec;
  readonly onChange: (orient: ConicSpec["orient"]) => void;
}

function Orientation({ spec: { kind, orient }, onChange }: OrientationProps): ReactNode {
  // The other two kinds offer no choice of direction, though orient stays in the spec and applies
  // again once a parabola or hyperbola is chosen.
  if (kind !== "parabola" && kind !== "hyperbola") return null;
  const [sideways, upright]: [LabKey, LabKey] =
    kind === "parabola" ? ["tk.con.opensSide", "tk.con.opensUp"] : ["tk.con.horizontal", "tk.con.vertical"];
  return (
    <SegmentedControl
      label={labText("tk.con.orient")}
      value={orient}
      options={[
        { v: "h", label: labText(sideways) },
        { v: "v", label: labText(upright) },
      ]}
      onChange={onChange}
    />
  );
}

/** A conic section with everything that belongs to it. */
export default function Conics({ onCalculate }: EntryProps) {
  const [spec, setSpec] = useState(start);
  // The memo compares the spec by identity, so a spec must be replaced and not altered in place,
  // or the page would keep the old geometry.
  const geometry = useMemo(() => conicGeometry(spec), [spec]);
  const results = useMemo(() => resultsOf(spec, geometry), [spec, geometry]);
  // Merges into the latest state instead of the rendered one, so changes that follow each other
  // quickly don't undo one another.
  const change = (changes: Partial<ConicSpec>) => setSpec((current) => ({ ...current, ...changes }));
  return (
    <div className="lab-flow">
      <p>{labText("tk.con.intro")}</p>
      <SegmentedControl
        label={labText("tk.con.kind")}
        value={spec.kind}
        options={conicKinds.map((kind) => ({ v: kind, label: labText(`tk.con.${kind}`) }))}
        onChange={(kind) => change({ kind })}
      />
      <div className="lab-columns">
        <div className="lab-flow">
          <LabEquation>
            <SpokenTex latex={geometry.latex} display />
          </LabEquation>
          <LabFigure legend={legendOf(spec.kind)}>
            <ConicPlot spec={spec} geometry={geometry} />
          </LabFigure>
        </div>
        <div className="lab-flow">
          <section className="lab-flow" aria-label={labText("ui.inputs")}>
            <Orientation spec={spec} onChange={(orient) => change({ orient })} />
            {slidersOf[spec.kind].map((length) => (
              <LabSlider
                key={length}
                label={spec.kind === "circle" && length === "a" ? "r" : length}
                value={spec[length]}
                {...ranges[length]}
                onChange={(value) =>
                  change({ [length]: length === "p" ? focalLength(value, spec.p) : value })
                }
              />
            ))}
          </section>
          <dl className="lab-facts">
            {propertiesOf(spec, geometry).map(([label, latex]) => (
              <div key={label}>
                <dt>{labText(label)}</dt>
                <dd dir="ltr">
                  <SpokenTex latex={latex} />
                </dd>
              </div>
            ))}
          </dl>
          <FormulaResults items={results} onCalculate={onCalculate} />
        </div>
      </div>
    </div>
  );
}
