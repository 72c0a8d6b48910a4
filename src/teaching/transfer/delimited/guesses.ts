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

/** Whether blanks separate cells. Those in the name of a single column, as in "List 3", don't. */
function hasBlankCells(lines: readonly string[]): boolean {
  const [first = [], ...next] = lines.map((line) => line.trim().split(/\s+/));
  const isName = next.length > 0 && !first.every((cell) => isDataNumber(cell) || isDataNumber(cell, true));
  return (isName ? next : [first, ...next]).some((cells) => cells.length > 1);
}

/** In "1,65","58,5" commas also separate the cells. */
const hasQuotedComma = (line: string): boolean => line.split(",").length - 1 > countDelimiter(line, ",");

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
  const isDecimalMark = isSeparated || (decimalComma && !lines.some(hasQuotedComma));
  const [best, ...others] = found.filter(({ delimiter }) => delimiter !== "," || !isDecimalMark);
  if (best) return others.reduce((top, one) => (scoreOf(one) > scoreOf(top) ? one : top), best).delimiter;
  if (hasBlankCells(lines)) return " ";
  return decimalComma ? ";" : ",";
}

export function guessDecimalComma(rows: Rows, delimiter: Delimiter): boolean {
  if (delimiter === ",") return false;
  let balance = 0;
  for (const row of rows) {
    for (const cell of row) {
      if (!/[.,]/.test(cell)) continue;
      // What is a number either way says nothing: 1,234 may be a thousand or a little more than one.
      balance += Number(isDataNumber(cell, true)) - Number(isDataNumber(cell, false));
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
