import {
  type CompiledFormula,
  compileFormula,
  FormulaDecimal,
  type FormulaValues,
  formulaKeystrokes,
  type Keystrokes,
  substituteValues,
} from "../formula/index.ts";
import type { LabKey, LabKeyPart } from "../strings/labText.ts";

/** Angles are entered in degrees; a count is a whole number. */
export type VariableUnit = "length" | "angle" | "count" | "plain";

/** An input of a shape or card. */
export interface VariableDef {
  /** Its letter in the formulas. */
  readonly key: string;
  /** Absent where the letter says it all. */
  readonly label?: LabKey;
  readonly unit: VariableUnit;
  readonly default: number;
  /** The start of the slider. Only a count can't be smaller, and what begins above 0 stays above it. */
  readonly min: number;
  /** The top of the slider; larger values can be typed. */
  readonly max?: number;
  /** Money, which may have group signs. */
  readonly isAmount?: true;
}

export interface FormulaDef {
  /** Unique in its item. */
  readonly id: string;
  readonly label: LabKey;
  readonly latex: string;
  /** Where the values decide how it is written. */
  readonly latexFor?: (values: FormulaValues) => string;
  readonly src: string;
  readonly computeDecimal: CompiledFormula;
  /** With the values put in, for the calculator. */
  readonly expr: (values: FormulaValues) => string;
  readonly keystrokes: (values: FormulaValues) => Keystrokes;
}

interface ItemDef {
  readonly name: LabKey;
  readonly note: LabKey;
  readonly variables: readonly VariableDef[];
  /** The first one is selected when the item opens. */
  readonly formulas: readonly FormulaDef[];
}

export type ShapeId = LabKeyPart<"shape.", ".name">;
export type CardId = LabKeyPart<"card.", ".name">;

export interface ShapeDef extends ItemDef {
  readonly id: ShapeId;
  readonly category: "2d" | "3d";
  /** A solid whose picture is a plane figure. */
  readonly flat?: boolean;
}

export interface CardGraphDef {
  /** In the card's variables and x. */
  readonly src: string;
  readonly xmin: number;
  readonly xmax: number;
}

export interface CardDef extends ItemDef {
  readonly id: CardId;
  readonly category: "algebra";
  readonly icon: string;
  /** The card's general equation. */
  readonly latex: string;
  readonly graph?: CardGraphDef;
}

export type LibraryItem = ShapeDef | CardDef;

/** TeX as it stands, its backslashes included. */
export const tex = String.raw;

export function formula(id: string, label: LabKeyPart<"label.">, latex: string, src: string): FormulaDef {
  const expr = (values: FormulaValues) => substituteValues(src, values);
  return {
    id,
    label: `label.${label}`,
    latex,
    src,
    computeDecimal: compileFormula(src),
    expr,
    keystrokes: (values) => formulaKeystrokes(expr(values)),
  };
}

/** A formula that has a value only where there is such a figure. */
export const onlyWhere =
  (exists: (values: FormulaValues) => boolean) =>
  (def: FormulaDef): FormulaDef => ({
    ...def,
    computeDecimal: (values) =>
      exists(values) ? def.computeDecimal(values) : new FormulaDecimal(Number.NaN),
  });

/** A formula in two forms: the values decide which one is written and computed. */
export function eitherForm(
  isFirst: (values: FormulaValues) => boolean,
  first: FormulaDef,
  other: FormulaDef,
): FormulaDef {
  const formFor = (values: FormulaValues) => (isFirst(values) ? first : other);
  return {
    ...first,
    latexFor: (values) => formFor(values).latex,
    computeDecimal: (values) => formFor(values).computeDecimal(values),
    expr: (values) => formFor(values).expr(values),
    keystrokes: (values) => formFor(values).keystrokes(values),
  };
}

export function defaultValues(variables: readonly VariableDef[]): FormulaValues {
  return Object.fromEntries(variables.map((variable) => [variable.key, variable.default]));
}
