/*
 * Draws small displays with TextPicture and compares their dots, written out as strings, so a
 * failing test shows the picture itself. Two helpers do the work: one renders a single line on a
 * new display, the other cuts away the status area. The last test instead keeps one picture
 * through several texts, because redrawing depends on what was shown before.
 */
import { expect, test } from "vitest";
import type { ScreenIndicators, ScreenLine } from "../../machines/screen.ts";
import { STATUS_ROWS, TextPicture } from "./textRaster.ts";

/** The dots of a display of one line: "#" ink, "+" dim, "." off. */
function picture(cols: number, line: ScreenLine, ind: ScreenIndicators = {}, cursorOn = true): string[] {
  // The large aspect keeps the height at its minimum, 12 + 9 + 1 = 22 rows, so that no spare rows
  // move the line.
  const text = new TextPicture({ kind: "pixel", cols, rows: 1 }, 100);
  text.show([line], ind, cursorOn);
  const { w, h, px } = text.raster;
  return Array.from({ length: h }, (_, y) =>
    Array.from(px.subarray(y * w, (y + 1) * w), (value) => ".#+"[value]).join(""),
  );
}

/**
 * The eight rows are seven for the body of a character and one for descenders.
 */
const lineRows = (rows: string[]) => rows.slice(STATUS_ROWS, STATUS_ROWS + 8);

test("the handheld's screen has 159 × 99 dots", () => {
  const spec = { kind: "pixel", cols: 26, rows: 8 } as const;
  // The width is 26 × 6 + 3 = 159. Eight lines need only 85 rows, but the aspect asks for 159 ×
  // 165 / 265 = 99, and the larger height wins.
  const { w, h } = new TextPicture(spec, 265 / 165).raster;
  expect([w, h]).toEqual([159, 99]);
});

test("characters, their marks and unknown characters", () => {
  // The combining bar shares the cell of the x, so five code points fill four columns. The g
  // reaches into the eighth row, and the unknown character becomes a box.
  expect(lineRows(picture(4, { text: "1x\u0304g中" }))).toEqual([
    "....#...#####.......#####..",
    "...##...............#...#..",
    "....#...#...#..####.#...#..",
    "....#....#.#..#...#.#...#..",
    "....#.....#...#...#.#...#..",
    "....#....#.#...####.#...#..",
    "...###..#...#.....#.#####..",
    "...............###.........",
  ]);
});

test("letters with accents", () => {
  // The capital is squeezed into rows 2 to 6 to make room for its accent, and the cedilla uses the
  // descender row.
  expect(lineRows(picture(4, { text: "Éçñ" }))).toEqual([
    ".....#.........##.#........",
    "....#......................",
    "..#####..###..#.##.........",
    "..#.....#.....##..#........",
    "..####..#.....#...#........",
    "..#.....#...#.#...#........",
    "..#####..###..#...#........",
    "..........#................",
  ]);
});

test("a long line keeps its end when it is right-aligned, else its start", () => {
  const digits = "123456789";
  expect(picture(3, { text: digits, align: "right" })).toEqual(picture(3, { text: "789" }));
  expect(picture(3, { text: digits })).toEqual(picture(3, { text: "123" }));
  // Two characters in four columns leave two free, and half of them go in front.
  expect(picture(4, { text: "12", align: "center" })).toEqual(picture(4, { text: " 12" }));
});

test("the block cursor shows the character under it, and beyond the line it stands in the last column", () => {
  // Column 7 does not exist on a display of one column, so the cursor is moved to column 0, where
  // the 1 stands.
  const block = (line: Partial<ScreenLine>) => lineRows(picture(1, { text: "1", cursorCol: 7, ...line }));
  expect(block({})).toEqual([
    "..##.##..",
    "..#..##..",
    "..##.##..",
    "..##.##..",
    "..##.##..",
    "..##.##..",
    "..#...#..",
    ".........",
  ]);
  expect(block({ text: "" })[0]).toBe("..#####..");
  expect(block({ cursorKind: "insert" }).at(-1)).toBe("..#####..");
  expect(block({ cursorKind: "2nd" })).toEqual(block({ text: "↑" }));
  // With the cursor switched off, the line must look as if it had no cursor at all.
  const off = picture(1, { text: "1", cursorCol: 0 }, {}, false);
  expect(off).toEqual(picture(1, { text: "1" }));
});

test("badges take the last columns and cut the status text", () => {
  const status = (ind: ScreenIndicators) => picture(8, { text: "" }, ind).slice(0, 9);
  const both = status({ shift: true, alpha: true, angle: "RAD" });
  // Five letters of RADIAN, a blank column, then A and ↑ in ink boxes.
  expect(both[1]).toBe("..++++...+++..+++....+++...+++.......##...####.###.");
  expect(status({ angle: "RAD", extra: ["FIX"] })[1]).toContain("+");
  // The last column starts at dot 2 + 7 × 6 = 44. Its box begins one dot earlier and is 7 wide,
  // which leaves one dot of the 51 free.
  expect(status({ alpha: true })[0]).toBe(`${".".repeat(43)}#######.`);
});

test("a new text draws only the lines that differ, and leaves nothing of the old ones", () => {
  const spec = { kind: "pixel", cols: 6, rows: 3 } as const;
  const screens = [
    [{ text: "12+3" }, { text: "15", align: "right" }, { text: "4", cursorCol: 1 }],
    [{ text: "12+3" }, { text: "menu", inverse: true }, { text: "4", cursorCol: 1 }],
    [{ text: "12+3" }],
  ] as const;
  const text = new TextPicture(spec, 1);
  const changedRows = screens.map((lines) => text.show(lines, {}, true).length);
  // First the status area and three lines are drawn, then only the menu line, then the two lines
  // that are gone are cleared.
  expect(changedRows).toEqual([4, 1, 2]);
  const fresh = new TextPicture(spec, 1);
  fresh.show(screens[2], {}, true);
  expect(text.raster).toEqual(fresh.raster);
});
