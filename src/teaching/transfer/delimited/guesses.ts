import { canBeDecimals, countDelimiter } from "../../../base/delimitedRows.ts";
import { isDataNumber } from "./dataNumber.ts";
import type { Delimiter, Rows } from "./splitDelimited.ts";

const sampledLines = 20;
/** A class's grades may all have one decimal but for the last. */
const columnLines = 1000;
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

function firstLines(text: string, count: number): string[] {
  const lines: string[] = [];
  for (const [line] of text.matchAll(/[^\r\n]+/g)) {
    if (line.trim() !== "") lines.push(line);
    if (lines.length === count) break;
  }
  return lines;
}

/** Whether blanks separate cells. Those in the name of a single column, as in "List 3", don't, nor that of 50 %. */
function hasBlankCells(lines: readonly string[]): boolean {
  const [first = [], ...next] = lines.map((line) => line.trim().split(/\s+(?!%)/));
  const isName = next.length > 0 && !first.every((cell) => isDataNumber(cell) || isDataNumber(cell, true));
  return (isName ? next : [first, ...next]).some((cells) => cells.length > 1);
}

/** In "1,65","58,5" commas also separate the cells. */
const hasQuotedComma = (line: string): boolean => line.split(",").length - 1 > countDelimiter(line, ",");

/** What is known about the commas of a text. */
interface CommaFacts {
  /** Whether they are decimal marks. */
  readonly decimalComma?: boolean;
  /** Whether people here write 1,5 for one and a half. */
  readonly writesCommas: boolean;
}

/**
 * Whether the commas belong to numbers, as in a column of 7,5 and 4,25 and 9. Where they could as well separate two
 * columns of whole numbers, the language decides.
 */
function hasCommaNumbers(lines: readonly string[], { decimalComma, writesCommas }: CommaFacts): boolean {
  const withComma = lines.filter((line) => line.includes(","));
  const cells = withComma.flatMap((line) => line.split(/[\s;|]+/)).filter((cell) => cell.includes(","));
  const isDecimal = decimalComma !== false && cells.every((cell) => isDataNumber(cell, true));
  if (!isDecimal && !cells.every((cell) => isDataNumber(cell))) return false;
  const counts = new Set(lines.map((line) => line.split(",").length));
  // Cut at its commas, 1,5 2,5 would leave 5 2.
  const isCuttable = withComma.every((line) => line.split(",").every((cell) => isDataNumber(cell)));
  return counts.size > 1 || !isCuttable || (isDecimal && writesCommas && canBeDecimals(cells));
}

export function detectDelimiter(text: string, facts: CommaFacts): Delimiter {
  const column = firstLines(text.replace(/^\uFEFF/, ""), columnLines);
  const lines = column.slice(0, sampledLines);
  const found = candidates
    .map((delimiter): Occurrences => {
      const counts = lines.map((line) => countDelimiter(line, delimiter));
      return { delimiter, min: Math.min(...counts), max: Math.max(...counts) };
    })
    .filter(({ max }) => max > 0);
  // Where one of these separates every line alike, a comma is the decimal mark of 0,5;1,25.
  const isSeparated = found.some((one) => /[\t;]/.test(one.delimiter) && isRegular(one));
  const isInNumbers =
    isSeparated || (facts.decimalComma ? !lines.some(hasQuotedComma) : hasCommaNumbers(column, facts));
  const [best, ...others] = found.filter(({ delimiter }) => delimiter !== "," || !isInNumbers);
  if (best) return others.reduce((top, one) => (scoreOf(one) > scoreOf(top) ? one : top), best).delimiter;
  if (hasBlankCells(lines)) return " ";
  return isInNumbers ? "\t" : ",";
}

export function guessDecimalComma(rows: Rows, delimiter: Delimiter, writesCommas: boolean): boolean {
  if (delimiter === ",") return false;
  let balance = 0;
  let hasComma = false;
  for (const row of rows) {
    for (const cell of row) {
      if (!/[.,]/.test(cell)) continue;
      // What is a number either way says nothing: 1,234 may be a thousand or a little more than one.
      const isNumber = isDataNumber(cell, true);
      balance += Number(isNumber) - Number(isDataNumber(cell, false));
      hasComma ||= isNumber && cell.includes(",");
    }
  }
  return balance > 0 || (balance === 0 && hasComma && (delimiter === ";" || writesCommas));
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
