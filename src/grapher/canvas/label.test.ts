import { expect, test } from "vitest";
import { drawLabel } from "./layers/label.ts";
import type { Sheet } from "./layers/sheet.ts";

test.each([
  [10, 20],
  [290, 80],
  [160, 8],
])("a text 200 pixels wide beside X = %d begins at %d on a phone", (X, expected) => {
  const begins: number[] = [];
  const context = {
    measureText: () => ({ width: 200 }),
    strokeText() {},
    fillText: (_text: string, left: number) => begins.push(left),
  };
  const sheet = { context, colors: {}, projection: { size: { W: 320, H: 300 } } };
  drawLabel(sheet as unknown as Sheet, "", { X, Y: 100 }, "", false);
  expect(begins).toEqual([expected]);
});
