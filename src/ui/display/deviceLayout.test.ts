/*
 * Pins the layout arithmetic to exact rectangles for typical stage sizes. The cases go from
 * choosing a layout kind, through fitting one LCD into a box, to complete layouts for phone, wide
 * and folded stages. They call pure functions with plain numbers, so they need no DOM and can run
 * in any order.
 */
import { expect, test } from "vitest";
import { computeLayout, fitAspect, layoutKindBySize, pickLayoutKind } from "./deviceLayout.ts";

const graphing = { aspect: 265 / 165, min: (265 / 165) * 0.96, max: (265 / 165) * 1.04 };
const rect = (x: number, y: number, w: number, h: number) => ({ x, y, w, h });

test("the viewport's size picks the layout, a fold may overrule it", () => {
  // The square 900 × 900 is wide enough for "wide" but fails its second condition, a width of at
  // least 1.08 times the height.
  const bySize = [
    [320, 640, "narrow"],
    [700, 400, "phone-landscape"],
    [1280, 800, "wide"],
    [900, 900, "tablet-portrait"],
    [500, 800, "phone-portrait"],
  ] as const;
  for (const [w, h, kind] of bySize) expect(layoutKindBySize(w, h), `${w} × ${h}`).toBe(kind);
  const tabletop = { posture: "tabletop", faceoff: false, foldY: 500 } as const;
  expect(pickLayoutKind(800, 1000, tabletop)).toBe("duo-tabletop");
  // Tabletop counts only while the stage is at least as tall as wide; otherwise size decides.
  expect(pickLayoutKind(1000, 800, tabletop)).toBe("wide");
  expect(pickLayoutKind(1000, 800, { ...tabletop, posture: "flat", faceoff: true })).toBe("duo-faceoff");
});

test("an LCD widens before it shrinks", () => {
  expect(fitAspect(300, 100, { aspect: 2, min: 1.6, max: 2.5 })).toEqual({ w: 250, h: 100 });
  expect(fitAspect(100, 100, { aspect: 2, min: 1.6, max: 2.5 })).toEqual({ w: 100, h: 50 });
  // Full height would give 100 / 50 = 2, below the minimum of 2.2, so the height drops to 100 /
  // 2.2, floored to 45.
  expect(fitAspect(100, 50, { aspect: 1, min: 2.2, max: 3 })).toEqual({ w: 100, h: 45 });
  expect(fitAspect(-4, 50, graphing)).toEqual({ w: 0, h: 0 });
});

test("a phone stacks screen and keypad, and big keys take room from the screen", () => {
  expect(computeLayout(390, 800, "phone-portrait", 0.6, graphing, false)).toMatchObject({
    arrangement: "stack",
    screen: rect(6, 6, 378, 268),
    lcd: rect(9, 35, 360, 224),
    keypad: rect(6, 281, 378, 513),
  });
  expect(computeLayout(390, 800, "phone-portrait", 0.6, graphing, false, undefined, true)).toMatchObject({
    screen: rect(4, 4, 382, 240),
    lcd: rect(16, 24, 350, 210),
    keypad: rect(4, 248, 382, 548),
  });
});

test("a wide stage puts the keypad left, the screen beside it and the history in the room below", () => {
  expect(computeLayout(1440, 900, "wide", 0.6, graphing, true)).toMatchObject({
    arrangement: "side",
    keypadBody: rect(20, 20, 440, 860),
    keypad: rect(32, 32, 416, 836),
    screen: rect(478, 20, 942, 622),
    history: rect(478, 660, 942, 220),
  });
  const alone = computeLayout(1440, 900, "wide", 0.6, graphing, false);
  // Centred vertically; the tolerance covers the rounding of `y`.
  expect(Math.abs(900 - 2 * alone.screen.y - alone.screen.h)).toBeLessThan(2);
  // An aspect of 1.25 is just too broad for a keypad at the side, so the history moves to the
  // right edge.
  expect(computeLayout(1440, 900, "wide", 1.25, graphing, true)).toMatchObject({
    arrangement: "stack",
    history: rect(1160, 20, 260, 860),
  });
});

test("the fold separates screen and keypad, wherever the device reports it", () => {
  for (const foldY of [undefined, 10, 500, 5000]) {
    const { screen, keypad } = computeLayout(800, 1000, "duo-tabletop", 0.6, graphing, false, foldY);
    // Repeats the clamp of the layout: 10 becomes 140, 5000 becomes 840, and a missing fold means
    // half the height.
    const fold = Math.min(840, Math.max(140, foldY ?? 500));
    expect(screen.y + screen.h, `fold ${foldY}`).toBeLessThanOrEqual(fold);
    expect(keypad.y).toBe(fold + 12);
    expect(keypad.y + keypad.h).toBe(994);
  }
});
