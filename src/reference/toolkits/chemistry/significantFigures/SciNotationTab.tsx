/*
 * Writes a typed number in standard, scientific, engineering and E notation, and offers the
 * keystrokes that enter it. The text is first read into a value and its count of significant
 * figures; if that fails, an error stands in for the rest. The readouts, the expression and the
 * keys share one split into mantissa and exponent, so they agree.
 */
import { useState } from "react";
import { type Keystrokes, plainNumber } from "../../../formula/index.ts";
import type { EntryProps } from "../../../library/entries.tsx";
import { labText } from "../../../strings/labText.ts";
import {
  ErrorNote,
  type FormulaResult,
  FormulaResults,
  NumberField,
  StatReadout,
  withMinusSign,
} from "../../../widgets/index.ts";
import { countSigFigs, type SigFigInfo } from "./measuredNumber.ts";
import { roundSig, toEngineering, toScientific } from "./rounding.ts";
import { figuresText } from "./SigFigsTab.tsx";

/** The number as a mantissa and a power of ten. */
function partsOf({ value, count }: SigFigInfo) {
  // Rounding comes before the exponent is read because it can carry: 9.96 to two figures is 10,
  // with exponent 1 instead of 0.
  const rounded = roundSig(value, count);
  // Zero has no leading digit, so it gets the exponent 0. For 0.000602 the exponent is −4 and the
  // mantissa 6.02.
  const exponent = rounded.isZero() ? 0 : rounded.e;
  return { mantissa: rounded.div(`1e${exponent}`), exponent };
}

/** With the key for the power of ten, which computes nothing and so loses nothing. */
export function notationKeys(info: SigFigInfo): Keystrokes {
  const { mantissa, exponent } = partsOf(info);
  // Signs are left out of both numbers because they are keys of their own.
  const digits = mantissa.abs().toFixed();
  const power = String(Math.abs(exponent));
  // An empty list adds no key when it is spread.
  const minus = (isNegative: boolean, key: string) => (isNegative ? [key] : []);
  const infix = (powerKey: string, end: string) => [
    ...minus(mantissa.isNeg(), "(−)"),
    digits,
    powerKey,
    ...minus(exponent < 0, "(−)"),
    power,
    end,
  ];
  // The infix keys put the minus before a number, while CHS follows it. 0.000602 is 6.02, 2nd
  // [EE], (−), 4, ENTER in classic, and 6.02, EEX, 4, CHS, ENTER in rpn.
  return {
    classic: infix("2nd [EE]", "ENTER"),
    natural: infix("×10ˣ", "="),
    rpn: [digits, ...minus(mantissa.isNeg(), "CHS"), "EEX", power, ...minus(exponent < 0, "CHS"), "ENTER"],
  };
}

function resultOf(info: SigFigInfo): FormulaResult {
  const { mantissa, exponent } = partsOf(info);
  // A negative exponent needs its parentheses to follow the ^ sign, as in 10^(-4).
  const power = exponent < 0 ? `(${exponent})` : exponent;
  return {
    id: "sci",
    label: labText("tk.sci.sci"),
    value: toScientific(info.value, info.count),
    expr: `${plainNumber(mantissa)}*10^${power}`,
    keys: notationKeys(info),
  };
}

function Notations({ info, onCalculate }: EntryProps & { readonly info: SigFigInfo }) {
  const { value, count } = info;
  const { mantissa, exponent } = partsOf(info);
  // The E form pads the mantissa to count − 1 decimals, so the last zeros that count as
  // significant stay visible.
  const readouts = [
    ["tk.sci.standard", withMinusSign(value.toFixed())],
    ["tk.sci.sci", toScientific(value, count)],
    ["tk.sci.eng", toEngineering(value, count)],
    ["tk.sci.e", `${mantissa.toFixed(count - 1)}E${exponent}`],
    ["tk.sig.sigfigs", figuresText(info)],
  ] as const;
  return (
    <div className="lab-columns">
      <div className="lab-flow">
        <div className="lab-stats">
          {readouts.map(([label, text]) => (
            <StatReadout key={label} label={labText(label)} value={text} />
          ))}
        </div>
        <p className="lab-note">{labText("tk.sci.note", { e: withMinusSign(String(exponent)) })}</p>
      </div>
      <FormulaResults items={[resultOf(info)]} onCalculate={onCalculate} />
    </div>
  );
}

/** The ways to write a number. */
export function SciNotationTab({ onCalculate }: EntryProps) {
  const [number, setNumber] = useState("0.000602");
  // Without a readable number the field also changes its label and drops its hint.
  const info = countSigFigs(number);
  return (
    <div className="lab-flow">
      <NumberField
        text
        wide
        label={labText(info ? "tk.sci.input" : "tk.sig.number")}
        hint={info ? labText("tk.sci.hint") : undefined}
        value={number}
        onChange={setNumber}
      />
      {info ? (
        <Notations info={info} onCalculate={onCalculate} />
      ) : (
        <ErrorNote>{labText("tk.sig.bad")}</ErrorNote>
      )}
    </div>
  );
}
