/*
 * Converts a typed number between two units of one quantity and lists the same amount in the other
 * units. The quantity and both unit ids live in one state object, because an id has a meaning only
 * within its quantity. On each render the text and this choice go through `convert`, and a null
 * result replaces the whole result column with an error.
 */
import { useState } from "react";
import { typedNumberText } from "../../../numeric/typed/typedNumber.ts";
import type { EntryProps } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import { ErrorNote, FormulaResults, LabSelect, NumberField } from "../../widgets/index.ts";
import {
  CHEM_UNITS,
  type Conversion,
  convertedText,
  convertUnit,
  type Quantity,
  quantities,
} from "./units.ts";
import "../../widgets/layout.css";
import "./unitsTab.css";

/**
 * Both ids have to come from the unit list of this quantity. They may be equal, since the two
 * selects offer the same options.
 */
interface Choice {
  readonly quantity: Quantity;
  readonly from: string;
  readonly to: string;
}

/**
 * An id that the list doesn't know is shown as it is.
 */
const symbolOf = (quantity: Quantity, id: string): string =>
  CHEM_UNITS[quantity].find((unit) => unit.id === id)?.sym ?? id;

/**
 * Gives null for a text that is no number as well as for a conversion that throws, so callers have
 * one case of failure to handle.
 */
function convert(text: string, { quantity, from, to }: Choice): Conversion | null {
  const value = typedNumberText(text);
  // Number serves only for the check, which refuses a size like 1e999 that it reads as Infinity.
  // The text itself is passed on, so no digits are lost to floating point.
  if (value === undefined || !Number.isFinite(Number(value))) return null;
  try {
    return convertUnit(quantity, value, from, to);
  } catch {
    return null;
  }
}

interface ResultsProps extends EntryProps {
  readonly text: string;
  readonly choice: Choice;
  readonly conversion: Conversion;
}

function Results({ text, choice, conversion, onCalculate }: ResultsProps) {
  const { quantity, from, to } = choice;
  const target = symbolOf(quantity, to);
  return (
    <>
      <FormulaResults
        items={[
          {
            id: "u",
            label: `${text} ${symbolOf(quantity, from)} → ${target}`,
            value: <bdi>{`${convertedText(conversion.value)} ${target}`}</bdi>,
            expr: conversion.expr,
          },
        ]}
        onCalculate={onCalculate}
      />
      <table className="lab-table">
        <tbody>
          {CHEM_UNITS[quantity]
            .filter(({ id }) => id !== from)
            .map(({ id, sym }) => {
              // Starts again from the typed text, not from the rounded result above. One unit that
              // fails gets a dash and leaves the other rows intact.
              const other = convert(text, { quantity, from, to: id });
              return (
                <tr key={id}>
                  <th scope="row">{sym}</th>
                  <td>
                    <bdi dir="ltr">{other ? convertedText(other.value) : "—"}</bdi>
                  </td>
                </tr>
              );
            })}
        </tbody>
      </table>
    </>
  );
}

export function UnitsTab({ onCalculate }: EntryProps) {
  const [choice, setChoice] = useState<Choice>({ quantity: "length", from: "mi", to: "km" });
  const [text, setText] = useState("1");
  const { quantity, from, to } = choice;
  const units = CHEM_UNITS[quantity].map(({ id, sym }) => ({ v: id, label: sym }));
  const conversion = convert(text, choice);
  const chooseQuantity = (name: string) => {
    // The select hands over a plain string. Looking it up gives it its type back, and an unknown
    // name keeps the present quantity.
    const chosen = quantities.find((known) => known === name) ?? quantity;
    // The old ids mean nothing in the new quantity, so its first two units replace them in the
    // same update. Each quantity thus needs at least two units.
    const [first, second] = CHEM_UNITS[chosen];
    setChoice({ quantity: chosen, from: first!.id, to: second!.id });
  };
  return (
    <div className="lab-columns">
      <div className="lab-flow">
        <LabSelect
          label={labText("tk.units.quantity")}
          value={quantity}
          options={quantities.map((id) => ({ v: id, label: labText(`tk.units.q.${id}`) }))}
          onChange={chooseQuantity}
        />
        <NumberField label={labText("tk.units.value")} value={text} onChange={setText} />
        <div className="units-pair">
          <LabSelect
            label={labText("tk.units.from")}
            value={from}
            options={units}
            onChange={(id) => setChoice({ ...choice, from: id })}
          />
          <button
            type="button"
            className="lab-chip"
            aria-label={labText("tk.units.swap")}
            onClick={() => setChoice({ quantity, from: to, to: from })}
          >
            ⇄
          </button>
          <LabSelect
            label={labText("tk.units.to")}
            value={to}
            options={units}
            onChange={(id) => setChoice({ ...choice, to: id })}
          />
        </div>
      </div>
      <div className="lab-flow">
        {conversion ? (
          <Results text={text} choice={choice} conversion={conversion} onCalculate={onCalculate} />
        ) : (
          <ErrorNote>{labText("tk.units.bad")}</ErrorNote>
        )}
      </div>
    </div>
  );
}
