import { countDelimiter } from "../../../base/delimitedRows.ts";
import { isDataNumber } from "./dataNumber.ts";
import type { Delimiter, Rows } from "./splitDelimited.ts";

const sampledLines = 20;
/** The earlier one wins a tie. */
const candidates: readonly Delimiter[] = ["\t", ";", ",", "|"];

interface Occurrences {
  readonly delimiter: Delimiter;
  readonly min: number;
  readonly max: number;
}

const isRegular = ({ min, max }: Occurrences): boolean => min > 0 && min === max;

function scoreOf(found: Occurrences): number {
  const { delimiter, min, max } = found;
  return (min > 0 ? 100 : 0) + (min === max ? 50 : 0) + min + (delimiter === "\t" ? 0.5 : 0);
}

function firstLines(text: string): string[] {
  const lines: string[] = [];
  for (const [line] of text.matchAll(/[^\r\n]+/g)) {
    if (line.trim() !== "") lines.push(line);
    if (lines.length === sampledLines) break;
  }
  return lines;
}

/** `decimalComma`: commas are known to belong to the numbers. */
export function detectDelimiter(text: string, decimalComma = false): Delimiter {
  const lines = firstLines(text.replace(/^\uFEFF/, ""));
  const found = candidates
    .map((delimiter): Occurrences => {
      const counts = lines.map((line) => countDelimiter(line, delimiter));
      return { delimiter, min: Math.min(...counts), max: Math.max(...counts) };
    })
    .filter(({ max }) => max > 0);
  // Where one of these separates every line alike, a comma is the decimal mark of 0,5;1,25.
  const isSeparated = found.some((one) => /[\t;]/.test(one.delimiter) && isRegular(one));
  const [best, ...others] = found.filter(
    ({ delimiter }) => delimiter !== "," || !(decimalComma || isSeparated),
  );
  if (best) return others.reduce((top, one) => (scoreOf(one) > scoreOf(top) ? one : top), best).delimiter;
  if (lines.some((line) => /\S\s+\S/.test(line))) return " ";
  return decimalComma ? ";" : ",";
}

const commaDecimal = /^[-+−⁻]?\d*,\d+(?:[eE][-+−⁻]?\d+)?$/;
const pointDecimal = /^[-+−⁻]?\d*\.\d+(?:[eE][-+−⁻]?\d+)?$/;
/** The 1 234,5 of a table has as much to say as 1234,5. */
const groupMarks = /(?<=\d)[ '’\u00a0\u202f](?=\d{3})/gu;
/** 1,234 may be a thousand or a little more than one. */
const thousandsGroup = /^\d{1,3}[.,]\d{3}$/;

export function guessDecimalComma(rows: Rows, delimiter: Delimiter): boolean {
  if (delimiter === ",") return false;
  let balance = 0;
  for (const row of rows) {
    for (const cell of row) {
      const text = cell.trim().replace(groupMarks, "");
      if (thousandsGroup.test(text)) continue;
      if (commaDecimal.test(text)) balance++;
      else if (pointDecimal.test(text)) balance--;
    }
  }
  return balance > 0;
}

/** Whether the first row names the columns. */
export function detectHeader(rows: Rows, decimalComma: boolean): boolean {
  const written = (row: readonly string[]) => row.filter((cell) => cell.trim() !== "");
  const isNumber = (cell: string) => isDataNumber(cell, decimalComma);
  const [first, ...next] = rows.slice(0, 6);
  if (!first || written(first).every(isNumber)) return false;
  const cells = next.flatMap(written);
  return cells.filter(isNumber).length * 2 >= cells.length;
}
