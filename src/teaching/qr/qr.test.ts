/*
 * Checks the encoder from the inside out: codewords of a known example, the version chosen at the
 * edges of capacity, refusal beyond the largest, and digests of whole drawings. The SVG path is
 * tested apart, on a tiny hand-made matrix.
 */
import { createHash } from "node:crypto";
import { expect, test } from "vitest";
import { qrDataCodewords } from "./dataCodewords.ts";
import { encodeQr, type QrMatrix, qrSvgPath } from "./encodeQr.ts";
import { qrInterleave } from "./errorCorrection.ts";

test("data and error correction are those of the worked example that textbooks use", () => {
  const data = qrDataCodewords("HELLO WORLD", 1, "alnum");
  // The text fills 80 bits, or ten bytes; 236 and 17 alternate in the remaining six.
  expect(data).toEqual([32, 91, 11, 120, 209, 114, 220, 77, 67, 64, 236, 17, 236, 17, 236, 17]);
  expect(qrInterleave(data!, 1).slice(16)).toEqual([196, 35, 39, 119, 235, 215, 231, 226, 93, 23]);
});

// The capacities of level M in the standard's table.
test.each([
  ["", 0, 1],
  ["A", 20, 1],
  ["A", 21, 2],
  ["a", 14, 1],
  ["a", 15, 2],
  ["é", 7, 1],
  ["é", 8, 2],
  ["a", 180, 9],
  ["a", 181, 10],
  ["a", 2331, 40],
  ["A", 3391, 40],
])("%j %d times fits version %d", (character, count, version) => {
  // A fixed mask draws one grid instead of eight and has no effect on the version.
  expect(encodeQr(character.repeat(count), { mask: 0 }).version).toBe(version);
});

test("a text that no code can hold is refused", () => {
  expect(() => encodeQr("a".repeat(2332))).toThrow("qr-too-long");
  expect(() => encodeQr("A".repeat(3392))).toThrow("qr-too-long");
});

const drawn = ({ modules }: QrMatrix) => modules.map((row) => row.map((dark) => (dark ? "#" : ".")).join(""));
/**
 * A single changed module gives another digest, which doesn't tell where the drawings differ.
 */
const digest = (matrix: QrMatrix) =>
  createHash("sha256").update(drawn(matrix).join("\n")).digest("hex").slice(0, 16);

// A scanner has read these codes; each version brings something that the ones before don't have.
test.each([
  [1, 2, "a2787494fa79fa42"],
  [2, 6, "cec15704d4c331c9"],
  [7, 0, "dcdc38e1262af1b7"],
  [14, 4, "36868a92fe75f561"],
  [32, 2, "9dd935a4917efad2"],
  [40, 4, "131e3c601f750e4b"],
])("version %d is drawn as a scanner has read it", (minVersion, mask, expected) => {
  // The 14 bytes would fit version 1, so `minVersion` alone sets the size. No mask is given, so
  // the penalty rating is tested too.
  const matrix = encodeQr("varnolt.exampl", { minVersion });
  expect([matrix.mask, digest(matrix)]).toEqual([mask, expected]);
});

test("the drawing leaves a quiet zone and joins the modules of a row", () => {
  const modules = [
    [true, true, false],
    [false, true, true],
    [false, false, false],
  ];
  // Each run gives one rectangle, moved by the border of 4: the second row starts at column 1,
  // hence "M5 5".
  expect(qrSvgPath({ version: 1, size: 3, mask: 0, modules })).toBe("M4 4h2v1h-2zM5 5h2v1h-2z");
});
