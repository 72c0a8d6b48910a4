/*
 * Lets a person edit three coordinate formulas and the limits of their letters, for a parametric
 * surface or a curve. Both controls put preset chips above the same PointFields and differ in
 * letters and limits. Nothing is stored here: each edit or chosen preset goes to onChange as a
 * complete new set of fields, and the caller works out whether it can be read.
 */
import { labText } from "../../strings/labText.ts";
import { CURVE_PRESETS, PARAM_PRESETS, type PointFormulas } from "../../surfaces/index.ts";
import { ErrorNote, NumberField } from "../../widgets/index.ts";
import { readLimit } from "../calculus/labFunction.ts";
import { type CurveFields, curveFields, type ParamFields, paramFields } from "./fields.ts";
import { PresetChips } from "./PresetChips.tsx";

interface FieldsProps<Fields> {
  readonly fields: Fields;
  /** The fields can't be read together. */
  readonly isBad: boolean;
  readonly onChange: (fields: Fields) => void;
}

/**
 * The key is the field that is edited; the letter only fills in the label.
 */
type Limit<Fields> = readonly [key: keyof Fields & string, letter: string, text: "lab.minOf" | "lab.maxOf"];

/** The formulas of three coordinates, and the range of each of their letters. */
function PointFields<Fields extends PointFormulas>(
  props: FieldsProps<Fields> & { readonly letters: string; readonly limits: readonly Limit<Fields>[] },
) {
  const { fields, isBad, onChange, letters, limits } = props;
  // Formulas get the wide field, and limits a narrow one that reads its text with readLimit, so
  // that pi/2 is accepted. The text is stored as typed, even while it can't be read.
  const field = (key: keyof Fields & string, label: string, wide: boolean) => (
    <NumberField
      key={key}
      text
      wide={wide}
      read={wide ? undefined : readLimit}
      label={<bdi>{label}</bdi>}
      value={String(fields[key])}
      onChange={(text) => onChange({ ...fields, [key]: text })}
    />
  );
  return (
    <>
      <div className="lab-form">
        {(["x", "y", "z"] as const).map((axis) => field(axis, `${axis}(${letters}) =`, true))}
      </div>
      <div className="g3-limits">
        {limits.map(([key, letter, text]) => field(key, labText(text, { v: letter }), false))}
      </div>
      {isBad && <ErrorNote>{labText("lab.badExpr")}</ErrorNote>}
    </>
  );
}

/**
 * The letters shown here have to be those that readParamSurface binds, U and V.
 */
export function ParamControls(props: FieldsProps<ParamFields>) {
  const { fields, onChange } = props;
  return (
    <>
      <PresetChips
        presets={PARAM_PRESETS}
        isChosen={({ x }) => x === fields.x}
        onChoose={(preset) => onChange(paramFields(preset))}
      />
      <PointFields
        {...props}
        letters="U, V"
        limits={[
          ["uMin", "U", "lab.minOf"],
          ["uMax", "U", "lab.maxOf"],
          ["vMin", "V", "lab.minOf"],
          ["vMax", "V", "lab.maxOf"],
        ]}
      />
    </>
  );
}

/**
 * A preset replaces the limits as well as the formulas. The letter has to be the T that readCurve
 * binds.
 */
export function CurveControls(props: FieldsProps<CurveFields>) {
  const { fields, onChange } = props;
  return (
    <>
      <PresetChips
        presets={CURVE_PRESETS}
        isChosen={({ x }) => x === fields.x}
        onChoose={(preset) => onChange(curveFields(preset))}
      />
      <PointFields
        {...props}
        letters="T"
        limits={[
          ["tMin", "T", "lab.minOf"],
          ["tMax", "T", "lab.maxOf"],
        ]}
      />
    </>
  );
}
