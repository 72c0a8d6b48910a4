/*
 * Works out a typed expression with units and shows the result in SI units, the converted value if
 * one was asked for, and the dimensions. The parent owns the text: typing or choosing an example
 * calls onChange, and the new expression comes back as a prop. From it evaluate makes a result, an
 * error or neither, and the page shows what there is.
 */
import { useMemo } from "react";
import { punctuation } from "../../../ui/services/texts.ts";
import { exprNumber } from "../../formula/index.ts";
import { labText } from "../../strings/labText.ts";
import {
  ErrorNote,
  ExampleChips,
  type FormulaResult,
  FormulaResults,
  formatLabNumber,
  NumberField,
  type OnCalculate,
  StatReadout,
} from "../../widgets/index.ts";
import { usedDimensions, withExponent } from "./dimensions.ts";
import { evaluateUnits, type UnitsResult } from "./evaluateUnits.ts";
import { type Quantity, UnitsError } from "./quantity.ts";
import { unitNumber } from "./unitNumber.ts";
import { UNITS } from "./units.ts";
import { usableUnits } from "./usableUnits.ts";
import "./units.css";

/**
 * The last one adds a length to a time, which have no common unit.
 */
export const UNIT_EXAMPLES = [
  "3 m/s * 4 s",
  "9.81 m/s^2 * 2 kg",
  "60 mi/h to m/s",
  "1 g * [c]^2 to J",
  "100 degC to degF",
  "[h] * 5e14 Hz to eV",
  "3 m + 2 s",
] as const;

/**
 * The two temperature scales are added by hand to the names from the table.
 */
const known = [...UNITS.keys(), "degC", "degF"].join("  ");

/** Neither for a blank text. */
interface Evaluation {
  readonly result?: UnitsResult;
  readonly error?: string;
}

/**
 * Runs during render, so whatever evaluateUnits throws is turned into a text here. An error of
 * another kind counts as a syntax error.
 */
function evaluate(text: string): Evaluation {
  if (text.trim() === "") return {};
  try {
    return { result: evaluateUnits(text, unitNumber) };
  } catch (thrown) {
    // Ten thousand parentheses exhaust the stack: no expression either.
    const { code, detail } = thrown instanceof UnitsError ? thrown : new UnitsError("syntax");
    const error = labText(`lab.units.err.${code}`, { detail });
    // Just an unknown name gets a list of units to use instead; with none to offer, the plain
    // message stands alone.
    const usable = code === "unknown" ? usableUnits(detail, text) : [];
    if (usable.length === 0) return { error };
    const { colon, fullStop } = punctuation();
    // No line ends within "US gal".
    const units = usable.map((symbol) => symbol.replaceAll(" ", "\u00a0")).join(", ");
    return { error: `${error}${fullStop} ${labText("lab.units.known")}${colon}${units}` };
  }
}

/**
 * Without a target there is one entry, as for "3 m/s * 4 s". With one, as in "60 mi/h to m/s", the
 * converted value comes first and the SI value follows, marked as secondary. The expr of an entry
 * is made from the full number, not from the rounded text on show.
 */
function resultsOf({ q, si, named, target, steps }: UnitsResult): FormulaResult[] {
  const inSi: FormulaResult = {
    id: "si",
    label: labText("lab.units.si"),
    latex: steps.si,
    value: named ? `${si}  =  ${unitNumber(q.v)} ${named}` : si,
    expr: exprNumber(q.v),
    sub: target !== undefined,
  };
  if (!target) return [inSi];
  const converted: FormulaResult = {
    id: "to",
    label: labText("lab.units.converted"),
    latex: steps.target,
    value: `${formatLabNumber(target.v, 10)} ${target.text}`,
    expr: exprNumber(target.v),
  };
  return [converted, inSi];
}

/**
 * A quantity whose dimensions cancel out has no base left to list and shows a single 1.
 */
function Dimensions({ q }: { readonly q: Quantity }) {
  const used = usedDimensions(q.d);
  return (
    <>
      <h3>{labText("lab.units.dims")}</h3>
      <div className="lab-stats">
        {used.map(([base, exponent]) => (
          <StatReadout
            key={base}
            label={labText(`lab.units.base.${base}`)}
            value={withExponent(base, exponent)}
          />
        ))}
        {used.length === 0 && <StatReadout label={labText("lab.units.dimless")} value="1" />}
      </div>
    </>
  );
}

export interface UnitCalculatorProps {
  readonly expression: string;
  readonly onChange: (expression: string) => void;
  readonly onCalculate?: OnCalculate;
}

/**
 * Keeps no state of its own. The memo spares a new evaluation when the parent renders again with
 * the same text.
 */
export function UnitCalculator({ expression, onChange, onCalculate }: UnitCalculatorProps) {
  const { result, error } = useMemo(() => evaluate(expression), [expression]);
  return (
    <>
      <div className="lab-columns">
        <div className="lab-flow">
          <div className="lab-form">
            <NumberField
              text
              wide
              label={labText("lab.units.expr")}
              hint={labText("lab.units.hint")}
              value={expression}
              onChange={onChange}
              // Units have Arabic names, too.
              field={{ dir: "auto" }}
            />
          </div>
          <ExampleChips
            label={labText("lab.presets")}
            examples={UNIT_EXAMPLES}
            className="units-text"
            onChoose={onChange}
          />
          {error !== undefined && <ErrorNote>{error}</ErrorNote>}
          {result && <Dimensions q={result.q} />}
        </div>
        {result && (
          <FormulaResults
            title={labText("label.result")}
            items={resultsOf(result)}
            onCalculate={onCalculate}
          />
        )}
      </div>
      <details className="units-known">
        <summary>{labText("lab.units.known")}</summary>
        <p dir="ltr">{known}</p>
      </details>
    </>
  );
}
