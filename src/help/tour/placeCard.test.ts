/*
 * Covers the three vertical choices of placeCard on a narrow window: below the target, above it,
 * and level with its middle.
 */
import { expect, test } from "vitest";
import { placeCard } from "./placeCard.ts";

const card = { w: 300, h: 150 };
const phone = { w: 390, h: 844 };

// The first two also reach the side limits: 390 - 8 - 300 = 82, and 8.
test.each([
  ["a button of the bar", { left: 330, top: 10, width: 40, height: 40 }, { left: 82, top: 62 }],
  ["a key of the last row", { left: 10, top: 780, width: 60, height: 40 }, { left: 8, top: 618 }],
  ["a display that fills the page", { left: 0, top: 100, width: 390, height: 700 }, { left: 45, top: 375 }],
])("the card of %s stays in the window", (_, target, place) => {
  expect(placeCard(target, card, phone)).toEqual(place);
});
