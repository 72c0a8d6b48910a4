import { canBeDecimals } from "../../base/delimitedRows.ts";
import { usesDecimalComma } from "../../numeric/index.ts";
import { decimalCell, decimalLine } from "./dataNumber.ts";
import { writtenLines } from "./guessDelimiter.ts";

/** Whether no comma separates cells: tabs or semicolons do, or there is one column of numbers such as 7,5. */
function hasOwnCommas(text: string): boolean {
  const lines = writtenLines(text);
  if (lines.every((line) => /[\t;]/.test(line))) return true;
  const withComma = lines.filter((line) => line.includes(","));
  const isClear = withComma.length < lines.length || canBeDecimals(lines);
  return lines.length > 1 && isClear && withComma.every((line) => decimalLine.test(line));
}

/** Columns of numbers that are written with decimal commas, with points as notebooks read them. */
export function columnsWithPoints(text: string, hasCommas = usesDecimalComma()): string {
  if (!hasCommas || !hasOwnCommas(text)) return text;
  const cells = [...text.matchAll(decimalCell)];
  // Without a single comma, 1.234 may be a little more than one.
  if (!cells.some(([, , , decimals]) => decimals)) return text;
  return text.replace(decimalCell, (_, sign: string, whole: string, decimals?: string) => {
    const digits = whole.replace(/\D/g, "");
    // Without decimals some browsers pass an empty text.
    return sign + (decimals ? `${digits || "0"}.${decimals}` : digits);
  });
}
