/*
 * Shows one angle as a picture, a number field, buttons and readouts, and offers its sine, cosine,
 * tangent and radians as rows for the calculator. The state `degrees` is the single source:
 * radians, numbers and TeX are computed from it again on each render. The handle and the buttons
 * change it through `turnTo`, the field through `type`, which also keeps the raw text so that
 * formatting doesn't overwrite it during typing.
 */
import { useState } from "react";
import { exprNumber } from "../../formula/index.ts";
import type { EntryProps } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import {
  Chips,
  type FormulaResult,
  FormulaResults,
  formatLabNumber,
  LabFigure,
  NumberField,
  parseLabNumber,
  StatReadout,
} from "../../widgets/index.ts";
import { SpokenTex } from "../../widgets/SpokenTex.tsx";
import { useTypedNumber } from "../../widgets/useTypedNumber.ts";
import {
  isSpecialAngle,
  normalizeDegrees,
  QUADRANT_SIGNS,
  quadrantOf,
  referenceAngle,
  SPECIAL_ANGLES,
} from "./angles.ts";
import { CircleFigure } from "./CircleFigure.tsx";
import { degreesAsPi, exactTrig, type TrigTexts, undefinedTex } from "./exactValues.ts";
import "../../widgets/layout.css";

/**
 * Each name is a key of the values and texts, a function in the expression and, behind a
 * backslash, a TeX command, so a new one has to work in all of these places.
 */
const trigNames = ["sin", "cos", "tan"] as const;
type TrigValues = Readonly<Record<(typeof trigNames)[number], number>>;

/** The sine of 180° in doubles is 1.2 × 10⁻¹⁶. */
const withoutNoise = (x: number): number => (Math.abs(x) < 1e-12 ? 0 : x);

/** NaN for a tangent that doesn't exist. */
function trigValues(radians: number): TrigValues {
  // The cosine has to be cleaned before it is compared with 0. In doubles the cosine of 90° is
  // about 6 × 10⁻¹⁷, and dividing by it would give a huge tangent instead of NaN.
  const [sin, cos] = [withoutNoise(Math.sin(radians)), withoutNoise(Math.cos(radians))];
  return { sin, cos, tan: cos === 0 ? Number.NaN : withoutNoise(sin / cos) };
}

/**
 * The typographic minus of the formatted number becomes the hyphen that TeX reads as a minus, the
 * same sign that the exact values carry.
 */
const texNumber = (x: number): string =>
  Number.isNaN(x) ? undefinedTex : formatLabNumber(x, 8).replace("−", "-");

function trigTexts(degrees: number, { sin, cos, tan }: TrigValues): TrigTexts {
  // Special angles get their exact form, such as 1/2 for the sine of 30°. For 31° `exactTrig`
  // returns null and the decimals are used, about 0.515 for the sine.
  return exactTrig(degrees) ?? { sin: texNumber(sin), cos: texNumber(cos), tan: texNumber(tan) };
}

/**
 * Builds one row for each function and one for the conversion to radians. A tangent that is NaN,
 * as at 90°, gets a text for its value and no `expr`, and `FormulaResults` then offers neither
 * keys nor Calculate for that row.
 */
function resultsOf(degrees: number, radians: number, values: TrigValues, texts: TrigTexts): FormulaResult[] {
  const angle = formatLabNumber(degrees, 8);
  const typed = exprNumber(degrees);
  const functions = trigNames.map((name): FormulaResult => {
    const value = values[name];
    const isDefined = !Number.isNaN(value);
    return {
      id: name,
      label: `${name} ${angle}°`,
      latex: `\\${name}\\,${angle}^\\circ = ${texts[name]}`,
      value: isDefined ? formatLabNumber(value, 10) : labText("tk.undefined"),
      expr: isDefined ? `${name}(${typed})` : undefined,
      hint: labText("tk.hint.deg"),
      angle: "DEG",
    };
  });
  // No angle unit is needed here: the expression only multiplies by π/180 and calls no function
  // that depends on the mode.
  const conversion: FormulaResult = {
    id: "rad",
    label: labText("tk.uc.toRad"),
    latex: `${angle}^\\circ \\times \\dfrac{\\pi}{180} = ${degreesAsPi(degrees)}`,
    value: formatLabNumber(radians, 10),
    expr: `${typed}*π/180`,
  };
  return [...functions, conversion];
}

function quadrantNote(degrees: number): string {
  const quadrant = quadrantOf(degrees);
  // `QUADRANT_SIGNS` has entries for 1 to 4 only, so the axes have to leave before the lookup.
  if (quadrant === 0) return labText("tk.uc.axisNote");
  const { numeral, positive } = QUADRANT_SIGNS[quadrant];
  return labText("tk.uc.astcNote", { q: numeral, fns: positive.join(", ") });
}

function quadrantName(degrees: number): string {
  const quadrant = quadrantOf(degrees);
  if (quadrant === 0) return labText("tk.uc.onAxis");
  // Quadrants count from 1 and characters from 0: 135° lies in quadrant 2 and takes the character
  // at index 1.
  return `${QUADRANT_SIGNS[quadrant].numeral} (${labText("tk.uc.quadrantLetters")[quadrant - 1]})`;
}

/** An angle on the unit circle with its sine, cosine and tangent. */
export default function UnitCircle({ onCalculate }: EntryProps) {
  // Stays from 0° to below 360°, because the handle, the buttons and the field all deliver
  // normalized angles.
  const [degrees, setDegrees] = useState(60);
  /** What was typed into the field; other ways to turn the angle clear it. */
  const [typed, setTyped] = useState<string | null>(null);
  // Affects only presses and drags on the picture; keys, buttons and typing ignore it.
  const [isSnapping, setSnapping] = useState(true);

  const typing = useTypedNumber(degrees);

  // Clearing `typed` lets the field show the formatted angle again. If it stayed, the field would
  // keep the old text while the picture turned.
  const turnTo = (angle: number) => {
    setDegrees(angle);
    setTyped(null);
    typing.end();
  };
  // Text and angle may differ on purpose: when `valueFor` yields 400, the field still shows what
  // was typed while the angle is stored as 40°.
  const type = (text: string) => {
    setTyped(text);
    setDegrees(normalizeDegrees(typing.valueFor(parseLabNumber(text))));
  };

  const radians = (degrees * Math.PI) / 180;
  const values = trigValues(radians);
  const texts = trigTexts(degrees, values);
  const angle = formatLabNumber(degrees, 8);
  return (
    <div className="lab-flow">
      <p>{labText("tk.uc.intro")}</p>
      <div className="lab-columns">
        <div className="lab-flow">
          <LabFigure
            legend={[
              { label: "cos θ", tone: 2 },
              { label: "sin θ", tone: 3 },
            ]}
          >
            <CircleFigure degrees={degrees} isSnapping={isSnapping} onTurn={turnTo} />
          </LabFigure>
          <div className="lab-form">
            <NumberField
              label={labText("tk.uc.angle")}
              unit="°"
              value={typed ?? angle}
              onChange={type}
              field={typing.field}
            />
            <label className="circle-snap">
              <input
                type="checkbox"
                checked={isSnapping}
                onChange={(event) => setSnapping(event.target.checked)}
              />
              {labText("tk.uc.snap")}
            </label>
          </div>
          <Chips label={labText("tk.uc.special")}>
            {SPECIAL_ANGLES.map((special) => (
              <button
                key={special}
                type="button"
                aria-pressed={Math.abs(degrees - special) < 1e-9}
                onClick={() => turnTo(special)}
              >
                {special}°
              </button>
            ))}
          </Chips>
        </div>
        <div className="lab-flow">
          <div className="lab-stats">
            <StatReadout label={labText("tk.deg")} value={`${angle}°`} />
            <StatReadout label={labText("tk.rad")} value={formatLabNumber(radians, 8)} />
            <StatReadout
              label={labText("tk.uc.piForm")}
              value={<SpokenTex className="circle-value" latex={degreesAsPi(degrees)} />}
            />
            <StatReadout
              label={labText("tk.uc.ref")}
              value={`${formatLabNumber(referenceAngle(degrees), 8)}°`}
            />
            <StatReadout label={labText("tk.uc.quadrant")} value={quadrantName(degrees)} />
            <StatReadout
              label={labText("tk.uc.point")}
              value={
                <SpokenTex className="circle-value" latex={`(${texts.cos},\\ \\allowbreak ${texts.sin})`} />
              }
            />
          </div>
          <p className="lab-note">
            {quadrantNote(degrees)}
            {!isSpecialAngle(degrees) && ` ${labText("tk.uc.notSpecial")}`}
          </p>
          <FormulaResults items={resultsOf(degrees, radians, values, texts)} onCalculate={onCalculate} />
        </div>
      </div>
    </div>
  );
}
