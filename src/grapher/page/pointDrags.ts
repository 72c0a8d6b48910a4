/*
 * Turns the movement of a dragged point into edits of the document, either in the text of a
 * slider's line or in a table cell. Both ways look the item up in the newest document, do nothing
 * if it is not of the expected type, and pass new items to `work.drag`.
 */
import type { DocAnalysis } from "../analysis/index.ts";
import { plainNumber } from "../describe/index.ts";
import { writeSlider } from "../list/sliderRange.ts";
import { setCell, updateItem } from "./edits.ts";
import type { GraphWork } from "./graphWork.ts";

/** Writes where a dragged point is into the line that defines the slider. */
export function dragSlider(
  work: GraphWork,
  { sliders }: DocAnalysis,
  name: string,
  value: number,
  isFinal: boolean,
): void {
  const { items } = work.document;
  const line = items.find(({ id }) => id === sliders.get(name));
  if (line?.type !== "expr") return;
  const { min, max, step } = line.slider ?? { min: 0, max: 0, step: 0 };
  // Steps count from `min`: with min 1 and step 0.5, 2.3 becomes 1 + 3 * 0.5 = 2.5. A step of 0
  // must not be divided by.
  const snapped = step > 0 ? min + Math.round((value - min) / step) * step : value;
  work.drag(
    { items: updateItem(items, line.id, { text: writeSlider(line.text, snapped, { min, max, step }) }) },
    isFinal,
  );
}

/** Writes a coordinate of a dragged point into its table. */
export function dragCell(
  work: GraphWork,
  id: string,
  col: number,
  row: number,
  value: number,
  isFinal: boolean,
): void {
  const { items } = work.document;
  const table = items.find((item) => item.id === id);
  if (table?.type !== "table") return;
  // Ten significant digits drop rounding noise: 0.30000000000000004 is written as 0.3.
  const text = plainNumber(Number(value.toPrecision(10)));
  work.drag({ items: updateItem(items, id, { cols: setCell(table.cols, col, row, text) }) }, isFinal);
}
