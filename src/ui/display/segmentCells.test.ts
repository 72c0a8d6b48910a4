/*
 * Checks how text is laid out in the cells of a segment display and which small words accompany
 * it. `written` turns the cells back into text, so most expectations read like the display itself;
 * a mask is compared directly.
 */
import { expect, test } from "vitest";
import { segmentAnnunciators, segmentCells } from "./segmentCells.ts";

/** Cells as text: dots drawn characters in braces, points and commas behind their character. */
function written(text: string, count: number, align?: "left" | "center" | "right"): string {
  return segmentCells(text, count, align)
    .map(({ ch, dp, comma, dot, overline }) => {
      const mark = comma ? "," : dp ? "." : "";
      return `${dot ? `{${ch}}` : ch}${overline ? "¯" : ""}${mark}`;
    })
    .join("");
}

test("points and commas belong to the digit before them", () => {
  expect(written("-1.5", 6)).toBe("-1.5   ");
  expect(written("1,234.5", 5)).toBe("1,234.5");
  expect(written(".5", 3)).toBe(" .5 ");
  // The second point finds the first cell already marked, so it opens a blank cell of its own; the
  // last blank is filling.
  expect(written("1..2", 4)).toBe("1. .2 ");
});

test("a word is drawn in segments or in dots, never half and half", () => {
  expect(written("Error 7", 7)).toBe("Error 7");
  expect(written("Pmt=12", 6)).toBe("{P}{m}{t}=12");
  expect(written("x\u0304 2\u0304", 3)).toBe("{x}¯ 2¯");
  // Neither letters nor dots exist for this character, so it falls back to segments a and d, bits
  // 0 and 3.
  expect(segmentCells("中", 1)[0]).toMatchObject({ dot: false, m: 0b1001 });
});

test("a text that is too long keeps its end or its start, a short one is filled up", () => {
  expect(written("123456", 4, "right")).toBe("3456");
  expect(written("123456", 4)).toBe("1234");
  expect(written("12", 5, "center")).toBe(" 12  ");
  expect(written("12", 4, "right")).toBe("  12");
});

test("prefix keys are named on RPN models only", () => {
  const ind = { shift: true, alpha: true, angle: "RAD", busy: true, extra: ["2ND", "RAD", "PRGM"] } as const;
  // RAD comes from both `angle` and `extra` but is listed once, at its first place.
  expect(segmentAnnunciators(ind, false)).toEqual(["f", "g", "RAD", "running", "2ND", "PRGM"]);
  expect(segmentAnnunciators({ ...ind, angle: "DEG" }, true)).toEqual(["running", "2ND", "RAD", "PRGM"]);
});
