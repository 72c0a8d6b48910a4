/*
 * Checks where a tooltip of fixed size lands around a key, from plain numbers without a page.
 */
import { expect, test } from "vitest";
import { placeTooltip } from "./tooltipPlace.ts";

const tip = { width: 200, height: 100 };

// The right edge allows 1000 - 200 - 8 = 792, less than the centred 875. In the narrow window that
// limit is -58, below the left margin, and the margin of 8 has to win.
test.each([
  [
    "above a key",
    { left: 400, top: 300, bottom: 340, width: 50 },
    1000,
    { left: 325, top: 190, below: false },
  ],
  [
    "below a key at the top",
    { left: 400, top: 50, bottom: 90, width: 50 },
    1000,
    { left: 325, top: 100, below: true },
  ],
  [
    "inside the right edge",
    { left: 950, top: 300, bottom: 340, width: 50 },
    1000,
    { left: 792, top: 190, below: false },
  ],
  [
    "at the left of a narrow window",
    { left: 60, top: 300, bottom: 340, width: 50 },
    150,
    { left: 8, top: 190, below: false },
  ],
])("a tooltip stands %s", (_, key, windowWidth, place) => {
  expect(placeTooltip(key, tip, windowWidth)).toEqual(place);
});
