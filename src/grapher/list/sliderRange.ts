import { formatSliderNumber } from "../describe/index.ts";
import type { ExprItem, SliderRange } from "../document/graphDocument.ts";
import { withValue } from "../page/edits.ts";

/** The range of a slider that has none of its own: the next power of ten around its value. */
export function sliderRangeOf({ slider }: ExprItem, value: number): SliderRange {
  if (slider) return slider;
  const most = Math.abs(value) <= 10 ? 10 : 10 ** Math.ceil(Math.log10(Math.abs(value)));
  return { min: -most, max: most, step: 0 };
}

/** How far one movement of a slider without steps goes. */
export const fineStep = ({ min, max, step }: SliderRange): number => (step > 0 ? step : (max - min) / 1000);

/** The slider's line with a new number in it. */
export function writeSlider(text: string, value: number, { min, step }: SliderRange): string {
  return withValue(text, formatSliderNumber(value, step, min));
}
