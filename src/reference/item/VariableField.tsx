/*
 * Edits one variable through a slider and a text input that report to the same onChange. The value
 * belongs to the parent; only the text being typed is kept here, so that unfinished or impossible
 * input stays visible. The slider's range is worked out from the definition and the current value
 * on each render, and choosing on the slider ends the typing.
 */
import { useId, useState } from "react";
import { Slider } from "../../ui/controls/index.ts";
import type { VariableDef } from "../library/item.ts";
import { labText } from "../strings/labText.ts";
import { parseLabAmount, parseLabNumber, parsePureNumber } from "../widgets/index.ts";
import { useTypedNumber } from "../widgets/useTypedNumber.ts";
import "../widgets/widgets.css";

interface SliderRange {
  readonly min: number;
  readonly max: number;
  readonly step: number;
}

/** Reaches as far as a typed value, in both directions. */
function sliderRange({ unit, default: start, min, max }: VariableDef, value: number): SliderRange {
  // Without a maximum, a default of 20 and a minimum of 0.01 give a top of 80.
  const top = max ?? Math.max(4 * start, min + 10);
  const isWhole = unit === "count" || unit === "angle";
  // Counts and angles move in whole steps, a range above 50 in halves, a smaller one in tenths.
  const stopsInOne = isWhole ? 1 : top - min > 50 ? 2 : 10;
  // Stops are counted from the slider's start: from 0.01 on they would be 3.91, 4.01, 4.11.
  const bottom = Math.floor(Math.min(min, value) * stopsInOne) / stopsInOne;
  return { min: bottom, max: Math.max(top, value), step: 1 / stopsInOne };
}

/** The typed number; NaN where the variable can't have it. */
function readValue(text: string, { unit, min, isAmount }: VariableDef): number {
  const parse = isAmount ? parseLabAmount : unit === "plain" ? parsePureNumber : parseLabNumber;
  const value = parse(text);
  // Except for counts, a positive minimum limits the slider, not the typing: 0.001 is accepted
  // where the minimum is 0.01. Zero passes only if it is the minimum or the minimum is negative,
  // and a negative minimum lets every number through.
  const isPossible =
    unit === "count" ? Number.isInteger(value) && value >= min : value > 0 || min < 0 || value === min;
  return isPossible ? value : Number.NaN;
}

/** What follows the letter: some names begin with it themselves, as "m (slope)" does. */
function wordsBehind(letter: string, words: string): string {
  // For the letter m, "m (slope)" leaves " (slope)", but "mass" would leave "ass"; a rest that
  // goes on with a letter or digit means that the whole word is kept.
  const rest = words.startsWith(letter) ? words.slice(letter.length) : words;
  return rest === words || /^[\p{L}\p{N}]/u.test(rest) ? ` ${words}` : rest;
}

export interface VariableFieldProps {
  readonly def: VariableDef;
  readonly value: number;
  readonly onChange: (value: number) => void;
}

export function VariableField({ def, value, onChange }: VariableFieldProps) {
  const { key, unit, min } = def;
  const id = useId();
  // The raw text while someone types, null otherwise. Showing the parsed value instead would
  // rewrite a half-typed "1." at once.
  const [pending, setPending] = useState<string | null>(null);
  const typing = useTypedNumber(value);
  const endTyping = () => {
    setPending(null);
    typing.end();
  };
  const words = def.label && labText(def.label);
  const name = words ?? key;
  // An empty or impossible text marks the field but stays in it until the typing ends.
  const isBad = pending !== null && !Number.isFinite(readValue(pending, def));
  return (
    <div className="item-variable">
      <span className="item-variable-name" id={id}>
        <i>{key === "theta" ? "θ" : key}</i>
        {words !== undefined && wordsBehind(key, words)}
      </span>
      <Slider
        {...sliderRange(def, value)}
        value={value}
        aria-label={labText("ui.sliderAria", { name })}
        onChange={(chosen) => {
          // Without this, the input would go on showing the typed text over the value chosen on
          // the slider.
          endTyping();
          // The slider of a length begins at 0.
          onChange(min > 0 ? Math.max(min, chosen) : chosen);
        }}
      />
      <span className="item-number">
        <input
          className={isBad ? "field is-bad" : "field"}
          value={pending ?? String(Number(value.toPrecision(12)))}
          inputMode="decimal"
          autoComplete="off"
          autoCapitalize="none"
          autoCorrect="off"
          spellCheck={false}
          aria-label={labText("ui.inputAria", { name })}
          aria-invalid={isBad}
          onChange={({ target }) => {
            // The text is stored even if it can't be read; what the parent hears in that case is
            // left to valueFor, which gets NaN.
            setPending(target.value);
            onChange(typing.valueFor(readValue(target.value, def)));
          }}
          {...typing.field}
          onBlur={endTyping}
        />
        {unit === "angle" && "°"}
      </span>
    </div>
  );
}
