import { expect, test } from "vitest";
import ti84 from "../packs/ti84.ts";
import { keypadGeometry } from "./geometry.ts";
import { capMetrics, keyBox, keypadMetrics, labelWidth, sizeFactor } from "./keyMetrics.ts";

test.each([
  ["sin", 2.4, 0.86],
  ["2nd", 2.6, 0.86],
  ["x²", 1.35, 1],
  ["enter", 4, 0.72],
  ["X,T,θ,n", 6.8, 0.54],
  ["x\u0304", 0.8, 1],
])("the label %s is drawn smaller the wider it is", (label, width, factor) => {
  expect(labelWidth(label)).toBeCloseTo(width, 9);
  expect(sizeFactor(labelWidth(label))).toBe(factor);
});

test("two legends above a key share the cap's width", () => {
  const geometry = keypadGeometry(ti84);
  const metrics = keypadMetrics(geometry, 320, 500);
  const placed = geometry.keys.find((rect) => rect.key.id === "sin")!;
  const box = keyBox(placed, metrics);
  const key = { id: "k", label: "k", shift: "CATALOG", alpha: "WW" };
  const together = capMetrics(key, box, metrics, true);
  const apart = capMetrics(key, box, metrics, false);
  const textWidth = (font: number) => labelWidth(key.shift) * font * 0.62;
  expect(textWidth(together.shiftFont)).toBeLessThanOrEqual((box.width - metrics.gap) / 2 + 0.001);
  expect(apart.shiftFont).toBeGreaterThan(together.shiftFont);
});
