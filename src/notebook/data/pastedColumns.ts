import { canBeDecimals } from "../../base/delimitedRows.ts";
import { usesDecimalComma } from "../../numeric/index.ts";
import { decimalLine, writtenLines } from "./guessDelimiter.ts";

/** Whether no comma separates cells: tabs or semicolons do, or there is one column of numbers such as 7,5. */
function hasOwnCommas(text: string): boolean {
  const lines = writtenLines(text);
  if (lines.every((line) => /[\t;]/.test(line))) return true;
  const withComma = lines.filter((line) => line.includes(","));
  const isClear = withComma.length < lines.length || canBeDecimals(lines);
  return lines.length > 1 && isClear && withComma.every((line) => decimalLine.test(line));
}

/** A cell that holds a number and nothing else, as 1.234,5 in a spreadsheet. */
const numberCell =
  /(?<=^|[\t;"])( *[-+−–]?)([1-9]\d{0,2}(?:[.'’ \u00a0\u202f]\d{3})+|\d*)(?:,(\d+))?(?=(?:[eE][-+]?\d+)? *%? *(?:["\t;\r]|$))/gmu;

/** Columns of numbers that are written with decimal commas, with points as notebooks read them. */
export function columnsWithPoints(text: string, hasCommas = usesDecimalComma()): string {
  if (!hasCommas || !hasOwnCommas(text)) return text;
  const cells = [...text.matchAll(numberCell)];
  // Without a single comma, 1.234 may be a little more than one.
  if (!cells.some(([, , , decimals]) => decimals !== undefined)) return text;
  return text.replace(numberCell, (_, sign: string, whole: string, decimals?: string) => {
    const digits = whole.replace(/\D/g, "");
    return sign + (decimals === undefined ? digits : `${digits || "0"}.${decimals}`);
  });
}
