import { type Country, canBeDecimals } from "./marks.ts";
import { countDelimiter, type Delimiter } from "./rows.ts";
import { isDataNumber } from "./tableNumber.ts";
import { namesOneColumn } from "./unitHeadings.ts";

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

const isNumber = (text: string): boolean => isDataNumber(text) || isDataNumber(text, true);

/** What is known about a text. */
interface TextFacts extends Pick<Country, "writesCommas"> {
  /** Whether its commas are decimal marks. */
  readonly decimalComma?: boolean;
  /** Cells may hold several words: blanks part nothing but numbers. */
  readonly hasPhrases?: boolean;
}

/**
 * Whether blanks separate cells. Those in the name of a single column, as in "List 3", don't, nor that of 50 %, nor those
 * of 1 250 above 980 and of 12 000. In 165 170 182 above 169 180, they part heights.
 */
function hasBlankCells(lines: readonly string[], { hasPhrases }: TextFacts): boolean {
  const rows = lines.map((line) => line.trim().split(/[ \t]+(?!%)/));
  const start = Number(rows.length > 1 && !rows[0]!.every(isNumber));
  const cells = rows.slice(start);
  if (hasPhrases && !cells.flat().every(isNumber)) return false;
  const counts = new Set(cells.map(({ length }) => length));
  const numbers = lines.slice(start);
  const hasGroups =
    numbers.some((line) => / 0\d\d/.test(line)) ||
    (counts.size > 1 && !cells.flat().every((cell) => /^\d{3}$/.test(cell)));
  return !(hasGroups && numbers.every(isNumber)) && Math.max(...counts) > 1;
}

/** In "1,65","58,5" commas also separate the cells. */
const hasQuotedComma = (line: string): boolean => line.split(",").length - 1 > countDelimiter(line, ",");

/** Whether all lines are amounts of money, as 1,250.00 above 3,480.50. Numbers that count the lines stand for themselves. */
const areAmounts = (lines: readonly string[]): boolean =>
  lines.length > 1 &&
  lines.every((line) => /,\d{3}\.\d\d\s*$/.test(line) && isDataNumber(line)) &&
  lines.some((line, place) => Number.parseInt(line, 10) !== place + 1);

/** Whether the numbers in front of the commas are a column of their own, such as times: 0, 5, 20 or 1, 2, 3. */
function haveFirstColumn(lines: readonly string[]): boolean {
  const numbers = lines.map((line) => Number.parseInt(line, 10));
  const steps = numbers.slice(1).map((number, place) => number - numbers[place]!);
  const isEven = steps.length > 1 && new Set(steps).size === 1;
  return steps.every((step) => step > 0) && (isEven || numbers[0] === 0);
}

/**
 * Whether the commas belong to numbers, as in a column of 7,5 and 4,25 and 9. Where they could as well separate two
 * columns of whole numbers, the language decides, or else the heading: Masse, kg names a single column.
 */
function hasCommaNumbers(column: readonly string[], { decimalComma, writesCommas }: TextFacts): boolean {
  const lines = column.filter((line) => !namesOneColumn(line));
  const isOneColumn = lines.length < column.length;
  if (lines.length === 0) return false;
  const withComma = lines.filter((line) => countDelimiter(line, ",") > 0);
  // A bookkeeper's brackets belong to no number, and those of the points (1,2),3 part no cells.
  const cells = withComma
    .flatMap((line) => line.split(/[\s;|]+|(?<!,)\(|\)(?!,)/))
    .filter((cell) => cell.includes(","));
  const isDecimal = decimalComma !== false && cells.every((cell) => isDataNumber(cell, true));
  if (!isDecimal && !cells.every((cell) => isDataNumber(cell))) return false;
  const counts = new Set(lines.map((line) => countDelimiter(line, ",")));
  // Cut at its commas, 1,5 2,5 would leave 5 2, and 10,000 or 950,00 a 000 or 00 that nobody writes for itself.
  const isCuttable =
    withComma.every((line) => line.split(",").every((cell) => cell === "" || isDataNumber(cell))) &&
    !cells.some((cell) => (isDecimal && /,0\d+$/.test(cell)) || (isDataNumber(cell) && /,0\d\d/.test(cell)));
  const areLikely = writesCommas ? isDecimal : isOneColumn && !haveFirstColumn(withComma);
  return counts.size > 1 || !isCuttable || areAmounts(lines) || (areLikely && canBeDecimals(cells));
}

export function detectDelimiter(text: string, facts: TextFacts): Delimiter {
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
  if (hasBlankCells(lines, facts)) return " ";
  return isInNumbers ? "\t" : ",";
}
