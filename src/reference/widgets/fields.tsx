/*
 * Form controls whose values are held by the parent: each shows the value it is given and reports
 * a change through `onChange`. They differ in what they report. The number field hands on text and
 * parses it just to mark bad input, the slider gives a number, the select gives text, and the
 * segmented control gives back the option's own value with its type. Ids from `useId` tie labels
 * to their inputs, so several of one kind can share a page.
 */
import { type ComponentProps, type ReactNode, useId } from "react";
import { parseLocaleNumber } from "../../numeric/typed/typedNumber.ts";
import { ChoiceGroup, Slider } from "../../ui/controls/index.ts";
import { withoutUnit } from "./numberText.ts";
import "./widgets.css";

/** One choice; its value comes back as it was given, a text or a number. */
export interface WidgetOption<V extends string | number = string | number> {
  readonly v: V;
  readonly label: ReactNode;
}

export interface NumberFieldProps {
  readonly label: ReactNode;
  /**
   * The text as typed, not a number, so that an unfinished entry stays as it is.
   */
  readonly value: string;
  readonly onChange: (text: string) => void;
  /**
   * Spread over the input last, so a `dir` given here replaces "ltr".
   */
  readonly field?: Pick<ComponentProps<"input">, "dir" | "onBlur" | "ref">;
  /**
   * Shown beside the input and taken off what is typed or pasted: with "%", an entry of "12%"
   * reaches `onChange` as "12".
   */
  readonly unit?: string;
  readonly hint?: string;
  /** Takes the whole width of its form. */
  readonly wide?: boolean;
  readonly name?: string;
  /** For formulas, lists and names: any text is right, unless `read` is given. */
  readonly text?: boolean;
  /** How the text becomes a number; the field is marked where it is none. */
  readonly read?: (text: string) => number;
}

export function NumberField(props: NumberFieldProps) {
  const { label, value, onChange, field, unit, hint, wide, name, text } = props;
  // The default depends on `text`: free text has no reader and is never marked, other fields are
  // read as localized numbers. A `read` that is given wins in both cases.
  const { read = text ? undefined : parseLocaleNumber } = props;
  const id = useId();
  // An empty field isn't bad, it is just not filled in yet. NaN and infinite results both count as
  // no number.
  const isBad = read !== undefined && value.trim() !== "" && !Number.isFinite(read(value));
  return (
    <div className={wide ? "lab-field is-wide" : "lab-field"}>
      <label htmlFor={id}>{label}</label>
      <span className="lab-input">
        <input
          id={id}
          dir="ltr"
          className={isBad ? "field is-bad" : "field"}
          name={name}
          value={value}
          inputMode={text ? "text" : "decimal"}
          autoComplete="off"
          autoCapitalize="none"
          autoCorrect="off"
          spellCheck={false}
          aria-invalid={isBad}
          aria-describedby={hint ? `${id}-hint` : undefined}
          onChange={(event) => onChange(withoutUnit(event.target.value, unit))}
          {...field}
        />
        {unit && <span className="lab-unit">{unit}</span>}
      </span>
      {hint && <small id={`${id}-hint`}>{hint}</small>}
    </div>
  );
}

export interface LabSliderProps {
  readonly label: string;
  readonly value: number;
  readonly min: number;
  readonly max: number;
  readonly step: number;
  readonly onChange: (value: number) => void;
  /**
   * Used for the number on show and for the one a screen reader speaks, so the two agree.
   */
  readonly fmt?: (value: number) => string;
}

export function LabSlider({ label, value, min, max, step, onChange, fmt = String }: LabSliderProps) {
  const id = useId();
  return (
    <div className="lab-slider">
      <label htmlFor={id}>{label}</label>
      <output htmlFor={id} dir="ltr">
        {fmt(value)}
      </output>
      <Slider
        id={id}
        min={min}
        max={max}
        step={step}
        value={value}
        aria-valuetext={fmt(value)}
        onChange={onChange}
      />
    </div>
  );
}

export interface LabSelectProps {
  readonly label: string;
  readonly value: string | number;
  readonly options: readonly WidgetOption[];
  /** Gets the value as a text, whatever its type. */
  readonly onChange: (value: string) => void;
}

/**
 * The DOM turns option values into text, so a caller with numbers must convert them back; choosing
 * the option 5 reports "5".
 */
export function LabSelect({ label, value, options, onChange }: LabSelectProps) {
  const id = useId();
  return (
    <div className="lab-field">
      <label htmlFor={id}>{label}</label>
      <select id={id} className="field" value={value} onChange={(event) => onChange(event.target.value)}>
        {options.map((option) => (
          <option key={option.v} value={option.v}>
            {option.label}
          </option>
        ))}
      </select>
    </div>
  );
}

export interface SegmentedControlProps<V extends string | number> {
  /** Spoken only. */
  readonly label: string;
  readonly value: V;
  readonly options: readonly WidgetOption<V>[];
  readonly onChange: (value: V) => void;
}

/**
 * Options are known to `ChoiceGroup` by their position as text, "0", "1" and so on. Turning that
 * back into an index finds the original value, so a number doesn't come back as a string.
 */
export function SegmentedControl<V extends string | number>(props: SegmentedControlProps<V>) {
  const { label, value, options, onChange } = props;
  // Compared strictly: the text "1" doesn't match the number 1. Without a match the index is -1,
  // and nothing is chosen.
  const chosen = options.findIndex((option) => option.v === value);
  return (
    <ChoiceGroup
      className="segments lab-segments"
      label={label}
      values={options.map((_, place) => String(place))}
      chosen={chosen < 0 ? null : String(chosen)}
      onChoose={(place) => onChange(options[Number(place)]!.v)}
    >
      {(place) => options[Number(place)]!.label}
    </ChoiceGroup>
  );
}
