/*
 * Checks the estimated label widths with the font steps they lead to, and the sizes of legends
 * that share the band above a key. The expected widths are sums over characters: "enter" is 5 ×
 * 0.8 = 4, and a combining mark adds nothing.
 */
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

test("two legends above a key have one size and never touch", () => {
  const geometry = keypadGeometry(ti84);
  const metrics = keypadMetrics(geometry, 320, 500);
  const placed = geometry.keys.find((rect) => rect.key.id === "enter")!;
  const box = keyBox(placed, metrics);
  const key = { id: "k", label: "k", shift: "STAT PLOT", alpha: "F1" };
  const together = capMetrics(key, box, metrics, true);
  const apart = capMetrics(key, box, metrics, false);
  // 0.62 em per capital is the estimate capMetrics itself uses, so both sides measure text alike.
  // The half em it keeps between the legends provides the two pixels demanded below.
  const textWidth = (legend: string) => labelWidth(legend) * together.shiftFont * 0.62;
  expect(together.alphaFont).toBe(together.shiftFont);
  expect(textWidth(key.shift) + textWidth(key.alpha)).toBeLessThan(box.width - metrics.gap - 2);
  expect(apart.alphaFont).toBe(metrics.legendFont);
});
