import { useId, useState } from "react";
import { parseLocaleNumber } from "../../numeric/index.ts";
import type { VariableDef } from "../library/item.ts";
import { labText } from "../strings/labText.ts";
import "../widgets/widgets.css";

interface SliderRange {
  readonly min: number;
  readonly max: number;
  readonly step: number;
}

function sliderRange({ unit, default: value, min, max }: VariableDef): SliderRange {
  const top = max ?? Math.max(4 * value, min + 10);
  const isWhole = unit === "count" || unit === "angle";
  const step = isWhole ? 1 : top - min > 50 ? 0.5 : 0.1;
  // Stops are counted from the slider's start: from 0.01 on they would be 3.91, 4.01, 4.11.
  return { min: Math.floor(min / step) * step, max: top, step };
}

/** The typed number, if the variable can have it. */
function readValue(text: string, { unit, min }: VariableDef): number | undefined {
  const value = parseLocaleNumber(text);
  if (!Number.isFinite(value) || value < min) return undefined;
  return unit === "count" && !Number.isInteger(value) ? undefined : value;
}

/** What follows the letter: some names begin with it themselves, as "m (slope)" does. */
function wordsBehind(letter: string, words: string): string {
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
  const [pending, setPending] = useState<string | null>(null);
  const slider = sliderRange(def);
  const words = def.label && labText(def.label);
  const name = words ?? key;
  const isBad = pending !== null && readValue(pending, def) === undefined;
  return (
    <div className="item-variable">
      <span className="item-variable-name" id={id}>
        <i>{key === "theta" ? "θ" : key}</i>
        {words !== undefined && wordsBehind(key, words)}
      </span>
      <input
        type="range"
        min={slider.min}
        max={Math.max(slider.max, value)}
        step={slider.step}
        value={value}
        aria-label={labText("ui.sliderAria", { name })}
        onChange={(event) => {
          setPending(null);
          onChange(Math.max(min, Number(event.target.value)));
        }}
      />
      <span className="item-number">
        <input
          className={isBad ? "field is-bad" : "field"}
          value={pending ?? String(Number(value.toFixed(6)))}
          inputMode="decimal"
          autoComplete="off"
          autoCapitalize="none"
          autoCorrect="off"
          spellCheck={false}
          aria-label={labText("ui.inputAria", { name })}
          aria-invalid={isBad}
          onChange={({ target }) => {
            setPending(target.value);
            const typed = readValue(target.value, def);
            if (typed !== undefined) onChange(typed);
          }}
          onBlur={() => setPending(null)}
        />
        {unit === "angle" && "°"}
      </span>
    </div>
  );
}
