/*
 * Runs the layout solver on the real model packs and measures the tiles it returns. Two tests pin
 * the LCD's size and place inside its bezel; the others go through solve, which fills in the
 * solver's input. Key sizes come from rebuilding a section's keypad with the column count the
 * solver gave its tile, then fitting it into the tile less its padding. Some checks expect exact
 * rectangles, others only lower bounds, so new scoring weights may move tiles and still pass.
 */
import { expect, test } from "vitest";
import { keypadGeometry } from "../../../../keypad/index.ts";
import { capMetrics, keyBox, keypadMetrics } from "../../../../keypad/keyMetrics.ts";
import { packModelIds, packsByModel } from "../../../../packs/allPacks.ts";
import type { ModelPack } from "../../../../packs/pack.ts";
import { type AspectLimits, layoutKindBySize, screenAspect } from "../../../display/index.ts";
import { cellRect, gridArea, hasOverlap, isInBounds, snapArrangement } from "../arrange/arrangeGrid.ts";
import { enlargeTiles } from "../arrange/enlargeTiles.ts";
import type { FitsCell } from "../arrange/moveTile.ts";
import { keypadSections } from "../sections/keypadSections.ts";
import { insideTile, lowestCap, sectionFits } from "../sections/sectionFit.ts";
import { sectionPack } from "../sections/sectionRows.ts";
import { type SpreadInput, type SpreadLayout, solveSpreadLayout } from "./solveSpreadLayout.ts";
import { fitLcd, placeLcd, spreadMetrics } from "./spreadMetrics.ts";

/**
 * With min 1 below 0.75 × 2 = 1.5 this counts as a free shape, which may grow into spare height.
 * The classic one doesn't, as its min of 1.2 is above 0.75 × 4/3 = 1.
 */
const textbook: AspectLimits = { aspect: 2, min: 1, max: 3 };
const classic: AspectLimits = { aspect: 4 / 3, min: 1.2, max: 1.4 };

/**
 * The fields are spread last, so a test can replace any default. The history is docked from a
 * width of 1300, which adds a history tile and narrows the room for the rest.
 */
function solve(model: string, W: number, H: number, fields: Partial<SpreadInput> = {}): SpreadLayout {
  const pack = packsByModel[model] as ModelPack;
  return solveSpreadLayout({
    W,
    H,
    kind: layoutKindBySize(W, H),
    pack,
    sections: keypadSections(pack),
    shape: screenAspect(pack.screen, { stackView: true }),
    dock: W >= 1300,
    lettersOpen: false,
    ...fields,
  });
}

const tileOf = (layout: SpreadLayout, id: string) => layout.tiles.find((tile) => tile.id === id)?.rect;

// In turn: height limits, so the width stops at 200 × 1.4 = 280; width limits, so the height is
// 300 ÷ 4/3 = 225; the free shape takes the whole box, since 400 ÷ 1 exceeds 300; and a box
// without width gives an empty LCD.
test.each([
  [classic, 400, 200, 280, 200],
  [classic, 300, 400, 300, 225],
  [textbook, 400, 300, 400, 300],
  [textbook, 0, 300, 0, 0],
])("an LCD of %o in a box of %i × %i measures %i × %i", (shape, width, height, w, h) => {
  expect(fitLcd(width, height, shape)).toEqual({ w, h });
});

// The bezel and label leave 428 − 28 = 400 by 254 − 28 − 26 = 200, where the LCD is 280 × 200. So
// x is (428 − 280) / 2 = 74, and y is 14 + 26 with no height left to share out.
test("the LCD stands in the middle of its tile, below the label strip", () => {
  expect(placeLcd({ w: 428, h: 254 }, classic, 14, 26)).toEqual({ x: 74, y: 40, w: 280, h: 200 });
});

/**
 * The order matters: the grid test below takes the first three as its laptop and tablet stages.
 */
const stages = [
  [1024, 700],
  [1366, 690],
  [1920, 1000],
  [1600, 500],
  [1180, 760],
  [768, 960],
  [390, 780],
  [740, 320],
] as const;

test.each(stages)("on a stage of %i × %i every tile has room of its own and every key can be hit", (W, H) => {
  const { P, G } = spreadMetrics(layoutKindBySize(W, H));
  for (const model of packModelIds) {
    for (const variant of [undefined, "top", "left", "big", "compact"] as const) {
      const layout = solve(model, W, H, { variant });
      const name = `${model} ${variant ?? "best"}`;
      for (const [index, { rect }] of layout.tiles.entries()) {
        expect(rect.x >= P && rect.y >= P && rect.x + rect.w <= W - P && rect.y + rect.h <= H - P, name).toBe(
          true,
        );
        // Comparing only with later tiles covers each pair once.
        for (const { rect: other } of layout.tiles.slice(index + 1)) {
          // One side with a full gap is enough. The extra pixel is for rounding: each edge may
          // move by half a pixel, so a gap of 16 can come out as 15.
          const apart =
            rect.x + rect.w + G <= other.x + 1 ||
            other.x + other.w + G <= rect.x + 1 ||
            rect.y + rect.h + G <= other.y + 1 ||
            other.y + other.h + G <= rect.y + 1;
          expect(apart, `${name}: ${JSON.stringify(layout.tiles)}`).toBe(true);
        }
      }
    }
    const { tiles, u } = solve(model, W, H);
    // Smaller stages may fall back to units below 36, or to fewer tiles. The list is matched
    // loosely because a docked history adds a tile, and letters are left out because they are
    // closed here.
    if (W >= 1024 && H >= 690) {
      expect(u, model).toBeGreaterThanOrEqual(36);
      const sections = keypadSections(packsByModel[model] as ModelPack).map(({ id }) => id);
      expect(tiles.map(({ id }) => id)).toEqual(
        expect.arrayContaining(["display", ...sections.filter((id) => id !== "letters")]),
      );
    }
  }
});

test("laid on the grid of cells, every layout for a laptop or tablet keeps keys that can be hit", () => {
  for (const [W, H] of [...stages.slice(0, 3), [1366, 650], [1440, 800]] as const) {
    const { P, G, TP } = spreadMetrics("wide");
    for (const model of packModelIds) {
      const pack = packsByModel[model] as ModelPack;
      for (const variant of [undefined, "top", "left", "big"] as const) {
        const snapped = snapArrangement(solve(model, W, H, { variant }).tiles, W, H, P, G);
        // Turns a cell back into pixels on the snapped grid, so the same fit rule steers the
        // enlarging and judges its result.
        const fits: FitsCell = (id, cell) => {
          const { w, h } = cellRect(cell, snapped, gridArea(W, H, P, G), G);
          return sectionFits(pack, keypadSections(pack), id, w, h, TP);
        };
        const grid = enlargeTiles(snapped, fits);
        const tooSmall = Object.entries(grid.tiles).filter(([id, cell]) => !fits(id, cell));
        expect(tooSmall, `${model} ${variant} ${W} × ${H}`).toEqual([]);
        expect(hasOverlap(grid) || !Object.values(grid.tiles).every((cell) => isInBounds(cell, grid))).toBe(
          false,
        );
      }
    }
  }
});

test("a laptop gets the display at the left and the docked history at the right", () => {
  const layout = solve("ti84", 1600, 900);
  expect(layout.variant).toBe("left");
  expect(tileOf(layout, "display")).toMatchObject({ x: 20, y: 20 });
  // The history ends at the margin: 1600 − 20 − 290 = 1290, and its height is 900 − 2 × 20 = 860.
  expect(tileOf(layout, "history")).toEqual({ x: 1290, y: 20, w: 290, h: 860 });
});

test.each([
  [1280, 744],
  [1366, 712],
  [1440, 844],
])("on a laptop's stage of %i × %i keys come before the size of the display", (W, H) => {
  for (const model of packModelIds) {
    const pack = packsByModel[model] as ModelPack;
    const { tiles } = solve(model, W, H);
    for (const section of keypadSections(pack)) {
      const tile = tiles.find(({ id }) => id === section.id);
      // Closed letters have no tile.
      if (!tile) continue;
      const size = insideTile(tile.rect, spreadMetrics("wide").TP);
      const keys = keypadGeometry(sectionPack(pack, section, tile.cols), false, 1);
      const metrics = keypadMetrics(keys, size.w, size.h);
      for (const placed of keys.keys) {
        const room = keyBox(placed, metrics);
        // The cap is what remains of the key's box after the legends above and below it and the
        // gap between keys.
        const cap = room.height - room.above - room.below - metrics.gap;
        expect(cap, `${model} ${placed.key.id}`).toBeGreaterThan(35.9);
        expect(capMetrics(placed.key, room, metrics, pack.family !== "hp").labelFont).toBeGreaterThan(9);
      }
    }
  }
});

// The last two numbers are the least cap height and an LCD width to be exceeded. At 1280 no
// history is docked, so the tiles have the full width between the margins.
test.each([
  ["ti84", 1280, 564, 33, 490],
  ["ti84", 1280, 644, 34, 620],
  ["ti84", 1366, 585, 35.9, 425],
  ["ti84", 1440, 540, 29, 460],
  ["hp48", 1280, 564, 28, 540],
  ["hp48", 1366, 585, 30, 690],
])(
  "on a low stage %s (%i × %i) has keys as high as on the device, and the display gets the rest",
  (model, W, H, cap, lcd) => {
    const pack = packsByModel[model] as ModelPack;
    const layout = solve(model, W, H);
    const caps = keypadSections(pack).flatMap((section) => {
      const tile = layout.tiles.find(({ id }) => id === section.id);
      if (!tile) return [];
      const { w, h } = insideTile(tile.rect, spreadMetrics("wide").TP);
      return lowestCap(keypadGeometry(sectionPack(pack, section, tile.cols), false, 1), w, h);
    });
    expect(Math.min(...caps)).toBeGreaterThanOrEqual(cap);
    const { bezelPad, labelH } = layout;
    const shape = screenAspect(pack.screen, { stackView: true });
    expect(placeLcd(tileOf(layout, "display")!, shape, bezelPad, labelH).w).toBeGreaterThan(lcd);
  },
);

test.each([
  ["hp48", 1366, 569, 34, 680],
  ["nspire", 1366, 569, 34, 650],
  ["ti84", 1366, 569, 34, 400],
])(
  "on a low stage the rows below the display of %s (%i × %i) have equally high keys",
  (model, W, H, cap, lcd) => {
    const pack = packsByModel[model] as ModelPack;
    const layout = solve(model, W, H);
    const caps = ["function", "sci"].map((id) => {
      const tile = layout.tiles.find((candidate) => candidate.id === id)!;
      const section = keypadSections(pack).find((candidate) => candidate.id === id)!;
      const { w, h } = insideTile(tile.rect, spreadMetrics("wide").TP);
      return lowestCap(keypadGeometry(sectionPack(pack, section, tile.cols), false, 1), w, h);
    });
    expect(Math.min(...caps)).toBeGreaterThanOrEqual(cap);
    // Minimum heights alone would let one row take height that the other needs, so the two must
    // also lie within 3 pixels of each other.
    expect(Math.abs(caps[0]! - caps[1]!)).toBeLessThan(3);
    const shape = screenAspect(pack.screen, { stackView: true });
    expect(placeLcd(tileOf(layout, "display")!, shape, layout.bezelPad, layout.labelH).w).toBeGreaterThan(
      lcd,
    );
  },
);

// This preset skips the search for comfortable keys and scores the LCD's share three times over,
// with key height at only 0.2. Both displays are measured with the same shape and bezel, so just
// their tiles make the difference.
test("the big display preset takes room from the keys", () => {
  const [usual, big] = [solve("ti84", 1366, 690), solve("ti84", 1366, 690, { variant: "big" })];
  const areaOf = (layout: SpreadLayout) => {
    const { w, h } = placeLcd(tileOf(layout, "display") ?? expect.fail(), classic, 14, 26);
    return w * h;
  };
  expect(areaOf(big)).toBeGreaterThan(1.3 * areaOf(usual));
  expect(big.u).toBeLessThan(usual.u);
});

// The display gets the stage less its margins: 1000 − 40 by 700 − 40, then 200 − 16 by 150 − 16
// with the smaller phone margin.
test("without a number pad or without room the display fills the stage", () => {
  const alone = [{ id: "display", rect: { x: 20, y: 20, w: 960, h: 660 } }];
  expect(solve("ti84", 1000, 700, { sections: [] }).tiles).toEqual(alone);
  expect(solve("ti84", 200, 150).tiles).toEqual([{ id: "display", rect: { x: 8, y: 8, w: 184, h: 134 } }]);
});
