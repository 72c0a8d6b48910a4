/*
 * Pins how setting, screen kind and window size decide the layout, and which form factor a screen
 * counts as.
 */
import { expect, test } from "vitest";
import { formFactor, resolveLayoutMode } from "./layoutMode.ts";

// On its own, "auto" spreads only wide screens of sufficient width; the last row shows a
// dual-screen kind overruling even an explicit "spread".
test.each([
  ["auto", "wide", 1280, 800, "spread"],
  ["auto", "wide", 1000, 800, "device"],
  ["auto", "tablet-portrait", 1100, 1100, "device"],
  ["spread", "phone-portrait", 390, 800, "spread"],
  ["device", "wide", 1920, 1080, "device"],
  ["spread", "duo-faceoff", 800, 1200, "device"],
] as const)("the setting %s on a %s screen of %i × %i gives %s", (setting, kind, width, height, layout) => {
  expect(resolveLayoutMode(setting, kind, width, height)).toBe(layout);
});

test("a large touch screen keeps choices of its own beside those for a mouse", () => {
  expect([formFactor("wide", false), formFactor("wide", true)]).toEqual(["desktop", "tablet-landscape"]);
  expect(formFactor("duo-tabletop", true)).toBe("phone-portrait");
});
