/*
 * Edits the formulas of the surfaces and the x and y ranges they share. Each control builds a new
 * SurfaceFields from the current one and passes it to onChange; no state is kept here. The ranges
 * come from sliders that push each other, so they can't become empty or reversed, whereas formulas
 * are free text that the caller checks. The traced point is fitted to the same ranges by
 * withinDomain.
 */
import { clamp } from "../../../base/clamp.ts";
import { labText } from "../../strings/labText.ts";
import { type Interval, SURFACE_PRESETS } from "../../surfaces/index.ts";
import { ErrorNote, LabSlider, NumberField } from "../../widgets/index.ts";
import { rangeText, type SurfaceFields } from "./fields.ts";
import { PresetChips } from "./PresetChips.tsx";
import "../../widgets/charts.css";

const mostSurfaces = 3;
const farthest = 10;
/** A range is never narrower. */
const narrowest = 0.5;

/**
 * Removes what binary fractions leave behind: 2.3 - 0.5 is 1.7999999999999998 and becomes 1.8.
 */
const tidy = (value: number): number => Number(value.toFixed(2));

/** Moving one end of a range against the other pushes it along. */
function moveEnd([low, high]: Interval, end: "min" | "max", value: number): Interval {
  // With a range from -2 to 2, moving the minimum to 1.8 gives 1.8 to 2.3. The sliders stop the
  // minimum at 9.5 and the maximum at -9.5, so the end that is pushed stays within 10 of 0.
  return end === "min"
    ? [value, Math.max(high, tidy(value + narrowest))]
    : [Math.min(low, tidy(value - narrowest)), value];
}

interface RangeSlidersProps {
  readonly axis: "x" | "y";
  readonly range: Interval;
  readonly onChange: (range: Interval) => void;
}

function RangeSliders({ axis, range, onChange }: RangeSlidersProps) {
  // Wide ranges move in coarser steps: -5 to 5 spans 10 and gets 0.5, while a span of exactly 8
  // still gets 0.1.
  const step = range[1] - range[0] > 8 ? 0.5 : 0.1;
  return (
    <div className="g3-range">
      <LabSlider
        label={labText("lab.minOf", { v: axis })}
        value={range[0]}
        min={-farthest}
        max={farthest - narrowest}
        step={step}
        fmt={rangeText}
        onChange={(value) => onChange(moveEnd(range, "min", value))}
      />
      <LabSlider
        label={labText("lab.maxOf", { v: axis })}
        value={range[1]}
        min={narrowest - farthest}
        max={farthest}
        step={step}
        fmt={rangeText}
        onChange={(value) => onChange(moveEnd(range, "max", value))}
      />
    </div>
  );
}

/**
 * Returns a new array, which useSurfaces needs in order to compile again.
 */
const replaced = (formulas: readonly string[], place: number, text: string): string[] =>
  formulas.map((formula, other) => (other === place ? text : formula));

export interface SurfaceControlsProps {
  readonly fields: SurfaceFields;
  /** A formula can't be read. */
  readonly isBad: boolean;
  readonly onChange: (fields: SurfaceFields) => void;
}

/**
 * A preset replaces the first formula and both ranges but leaves further surfaces alone. The first
 * formula has no remove button, so formulas[0] always exists. An added surface begins as a level
 * plane: z = 0 for the second, z = 1 for the third.
 */
export function SurfaceControls({ fields, isBad, onChange }: SurfaceControlsProps) {
  const { formulas, x, y } = fields;
  return (
    <>
      <PresetChips
        presets={SURFACE_PRESETS}
        isChosen={({ z }) => z === formulas[0]}
        onChoose={(preset) =>
          onChange({ formulas: replaced(formulas, 0, preset.z), x: preset.x, y: preset.y })
        }
      />
      <h3>{labText("lab.g3.surfaces")}</h3>
      {formulas.map((formula, place) => (
        <div key={place} className="g3-surface">
          <NumberField
            text
            wide
            label={
              <>
                <i className={`lab-swatch tk-tone${place + 1}`} /> <bdi>z{place + 1} =</bdi>
              </>
            }
            value={formula}
            onChange={(text) => onChange({ ...fields, formulas: replaced(formulas, place, text) })}
          />
          {place > 0 && (
            <button
              type="button"
              className="lab-chip"
              aria-label={labText("lab.remove")}
              onClick={() =>
                onChange({ ...fields, formulas: formulas.filter((_, other) => other !== place) })
              }
            >
              ×
            </button>
          )}
        </div>
      ))}
      {isBad && <ErrorNote>{labText("lab.badExpr")}</ErrorNote>}
      {formulas.length < mostSurfaces && (
        <button
          type="button"
          className="btn g3-add"
          onClick={() => onChange({ ...fields, formulas: [...formulas, String(formulas.length - 1)] })}
        >
          {labText("lab.g3.add")}
        </button>
      )}
      <p className="lab-note">{labText("lab.g3.syntax")}</p>
      <h3>{labText("lab.g3.domain")}</h3>
      <RangeSliders axis="x" range={x} onChange={(range) => onChange({ ...fields, x: range })} />
      <RangeSliders axis="y" range={y} onChange={(range) => onChange({ ...fields, y: range })} />
    </>
  );
}

export type FloorPoint = readonly [x: number, y: number];

/** The point in the domain that lies nearest. */
export const withinDomain = ([x, y]: FloorPoint, domain: SurfaceFields): FloorPoint => [
  clamp(x, ...domain.x),
  clamp(y, ...domain.y),
];
