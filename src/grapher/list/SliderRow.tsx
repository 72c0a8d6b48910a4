/*
 * Renders the slider of a line that defines a number, with a play button and an editor for its
 * range. The value isn't kept here: moving the slider writes a new number into the line's text,
 * and the value returns through the analysis. The range comes from the item or is worked out from
 * the value, and is stored at the first move. Only the open editor and its half-typed texts are
 * local state.
 */
import { useState } from "react";
import { clamp } from "../../base/clamp.ts";
import { Slider } from "../../ui/controls/index.ts";
import { GraphPauseIcon, GraphPlayIcon } from "../../ui/icons/index.ts";
import { translate } from "../../ui/services/texts.ts";
import { formatSliderBound, plainNumber } from "../describe/index.ts";
import type { ExprItem, SliderRange } from "../document/graphDocument.ts";
import { readCellNumber, withCommonPoint } from "../evaluate/index.ts";
import { leftSide } from "../page/edits.ts";
import type { ListActions } from "./listControl.ts";
import { fineStep, sliderRangeOf, writeSlider } from "./sliderRange.ts";

interface RangeEditorProps {
  readonly range: SliderRange;
  /** Undefined when what was typed is no range. */
  readonly onDone: (range: SliderRange | undefined) => void;
}

const fields = ["min", "max", "step"] as const;

/**
 * A blank field counts as 0. For the step that means any step, and for an end it means the number
 * 0.
 */
const numberIn = (text: string) => (text.trim() === "" ? 0 : readCellNumber(withCommonPoint(text)));

function SliderRangeEditor({ range, onDone }: RangeEditorProps) {
  // The fields hold text, so that unfinished input such as "-" can stand while typing. They are
  // filled once, when the editor opens. A step of 0 shows as blank, which numberIn turns back into
  // 0.
  const [texts, setTexts] = useState({
    min: plainNumber(range.min),
    max: plainNumber(range.max),
    step: range.step > 0 ? plainNumber(range.step) : "",
  });
  const finish = () => {
    const [min, max, step] = fields.map((name) => numberIn(texts[name])) as [number, number, number];
    // NaN fails these tests, so unreadable input is refused, and so are equal or reversed ends. A
    // blank min, a max of 10 and a blank step give 0, 10 and 0, which is sound.
    const isSound = Number.isFinite(min) && Number.isFinite(max) && max > min && step >= 0 && step < 1 / 0;
    onDone(isSound ? { min, max, step } : undefined);
  };
  return (
    <form
      className="gc-range"
      onSubmit={(event) => {
        // Without this the browser would submit the form and load the page anew.
        event.preventDefault();
        finish();
      }}
    >
      {fields.map((name) => (
        <label key={name}>
          {translate(`grapher.${name}`)}
          <input
            className="field"
            inputMode="decimal"
            dir="ltr"
            value={texts[name]}
            placeholder={name === "step" ? translate("grapher.stepAny") : undefined}
            onChange={(event) => setTexts({ ...texts, [name]: event.target.value })}
          />
        </label>
      ))}
      <button type="submit" className="btn">
        {translate("grapher.done")}
      </button>
    </form>
  );
}

interface SliderRowProps {
  readonly item: ExprItem;
  readonly value: number;
  readonly isPlaying: boolean;
  readonly list: ListActions;
}

export function SliderRow({ item, value, isPlaying, list }: SliderRowProps) {
  const [isEditing, setIsEditing] = useState(false);
  const { id, text, slider } = item;
  // The value in the text may lie outside this range. With a range of 0 to 10 and a value of 15
  // the thumb rests at 10, while the text keeps 15 until the slider is moved.
  const range = sliderRangeOf(item, value);
  // Both ends are buttons that open and close the same editor.
  const bound = (limit: "min" | "max") => (
    <button
      type="button"
      className="gc-bound"
      aria-label={translate("grapher.sliderRange")}
      aria-description={`${translate(`grapher.${limit}`)} ${range[limit]}`}
      aria-expanded={isEditing}
      onClick={() => setIsEditing(!isEditing)}
    >
      {formatSliderBound(range[limit], range.step, range.min)}
    </button>
  );
  return (
    // A press here is about the slider and leaves the selection as it is.
    <div className="gc-slider" onPointerDown={(event) => event.stopPropagation()}>
      <div className="gc-slider-line" dir="ltr">
        <button
          type="button"
          className="gc-play"
          aria-label={translate(isPlaying ? "grapher.pause" : "grapher.play")}
          aria-pressed={isPlaying}
          onClick={() => list.togglePlay(id)}
        >
          {isPlaying ? <GraphPauseIcon size={18} /> : <GraphPlayIcon size={18} />}
        </button>
        {bound("min")}
        <Slider
          min={range.min}
          max={range.max}
          step={fineStep(range)}
          value={clamp(value, range.min, range.max)}
          aria-label={translate("grapher.sliderFor", { name: leftSide(text) })}
          onChange={(chosen) => {
            const next = writeSlider(text, chosen, range);
            // The first move also stores the range in use. It was derived with the current value,
            // so if it stayed unstored it could shift while the thumb is being dragged.
            list.update(id, { text: next, ...(!slider && { slider: range }) }, true);
          }}
        />
        {bound("max")}
      </div>
      {isEditing && (
        <SliderRangeEditor
          range={range}
          onDone={(next) => {
            // An unsound range is dropped and the old one stays, but the editor closes in both
            // cases.
            if (next) list.update(id, { slider: next });
            setIsEditing(false);
          }}
        />
      )}
    </div>
  );
}
