import { usesDecimalComma } from "../../numeric/index.ts";
import { isDecimalColumn } from "./guessDelimiter.ts";

/** Every line has these between its cells, so a comma isn't what separates them. */
const hasColumns = (text: string): boolean =>
  text.split(/\r?\n/).every((line) => line.trim() === "" || /[\t;]/.test(line));

/** A cell that holds a number and nothing else, as 1.234,5 in a spreadsheet. */
const numberCell =
  /(?<=^|[\t;"])( *[-+−]?)([1-9]\d{0,2}(?:[.'’ \u00a0\u202f]\d{3})+|\d*)(?:,(\d+))?(?=(?:[eE][-+]?\d+)? *%? *(?:["\t;\r]|$))/gmu;

/** Columns of numbers that are written with decimal commas, with points as notebooks read them. */
export function columnsWithPoints(text: string, hasCommas = usesDecimalComma()): string {
  if (!hasCommas || !(hasColumns(text) || isDecimalColumn(text))) return text;
  const cells = [...text.matchAll(numberCell)];
  // Without a single comma, 1.234 may be a little more than one.
  if (!cells.some(([, , , decimals]) => decimals !== undefined)) return text;
  return text.replace(numberCell, (_, sign: string, whole: string, decimals?: string) => {
    const digits = whole.replace(/\D/g, "");
    return sign + (decimals === undefined ? digits : `${digits || "0"}.${decimals}`);
  });
}
