/*
 * Checks for three models that the row of menu keys lines up with the display above it, and that
 * no such area is offered where the tile is too far away or too narrow.
 */
import { expect, test } from "vitest";
import { keypadGeometry } from "../../../../keypad/index.ts";
import { keyBox, keypadMetrics } from "../../../../keypad/keyMetrics.ts";
import { packsByModel } from "../../../../packs/allPacks.ts";
import type { ModelPack } from "../../../../packs/pack.ts";
import { keypadSections } from "./keypadSections.ts";
import { menuKeyArea, stretchedRow } from "./menuKeyRow.ts";
import { sectionPack } from "./sectionRows.ts";

const lcd = { x: 40, y: 60, w: 1200, h: 250 };
/**
 * The tile starts 30 below the display's end at 310. Its inside spans 30 to 1250, so the area
 * takes the display's full 40 to 1240, which is 200 for each key.
 */
const below = { x: 20, y: 340, w: 1240, h: 74 };

test.each(["hp42s", "casiocg", "hp48"])(
  "each menu key of %s stands under its sixth of the display",
  (model) => {
    const pack = packsByModel[model] as ModelPack;
    const section = keypadSections(pack).find(({ id }) => id === "function") ?? expect.fail();
    const area = menuKeyArea(section, below, lcd, 10, 100) ?? expect.fail();
    const geometry = keypadGeometry(stretchedRow(sectionPack(pack, section, 6), area), false, 1);
    const metrics = keypadMetrics(geometry, area.w, area.h, 100);
    geometry.keys.forEach((key, place) => {
      const { left, width } = keyBox(key, metrics);
      expect(below.x + area.x + left).toBeCloseTo(lcd.x + 200 * place);
      expect(width).toBeCloseTo(200);
    });
    // At 500 the distance is 190, above the limit of 80.
    expect(menuKeyArea(section, { ...below, y: 500 }, lcd, 10, 100), "elsewhere").toBeUndefined();
    expect(menuKeyArea(section, { ...below, w: 600 }, lcd, 10, 100), "too narrow").toBeUndefined();
  },
);
