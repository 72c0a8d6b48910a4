import { canBeDecimals, canBeThousands } from "../../base/delimitedRows.ts";
import {
  hasPricesWithComma,
  withoutCurrencySigns,
  withUngroupedPrices,
} from "../../numeric/display/localePrices.ts";
import { partsThousandsWithPoints } from "../../numeric/display/localeThousands.ts";
import { usesDecimalComma } from "../../numeric/index.ts";
import { decimalCell, decimalLine, pointCell } from "./dataNumber.ts";
import { writtenLines } from "./guessDelimiter.ts";

/** Whether no comma separates cells: tabs or semicolons do, or there is one column of numbers such as 7,5. */
function hasOwnCommas(text: string, hasPrices: boolean): boolean {
  const lines = writtenLines(text);
  if (lines.every((line) => /[\t;]/.test(line))) return true;
  const withComma = lines.filter((line) => line.includes(","));
  const isClear = lines.length > 1 && (withComma.length < lines.length || canBeDecimals(lines));
  return (isClear || hasPrices) && withComma.every((line) => decimalLine.test(line));
}

/** Columns of numbers that are written with decimal commas, with points as notebooks read them. */
export function columnsWithPoints(
  pasted: string,
  hasCommas = usesDecimalComma(),
  partsWithPoints = partsThousandsWithPoints(),
): string {
  const hasPrices = hasPricesWithComma(pasted);
  if (!hasCommas && !hasPrices) return pasted;
  const text = withoutCurrencySigns(pasted);
  if (!hasOwnCommas(text, hasPrices)) return pasted;
  const cells = [...text.matchAll(decimalCell)];
  // Without a single comma, 1.234 may be a little more than one.
  const hasDecimals = cells.some(([, , , decimals]) => decimals);
  const pointCells = text.match(pointCell) ?? [];
  const isGrouped = partsWithPoints && pointCells.length > 0 && canBeThousands(pointCells);
  if (!hasDecimals && !isGrouped) return pasted;
  return text.replace(decimalCell, (_, sign: string, whole: string, decimals?: string) => {
    const digits = whole.replace(/\D/g, "");
    // Without decimals some browsers pass an empty text.
    return sign + (decimals ? `${digits || "0"}.${decimals}` : digits);
  });
}

/** The text of a table with its prices as plain numbers. The comma of 12,50 € is decimal wherever somebody reads it. */
export function withPlainPrices(text: string): string {
  const hasCommas = hasPricesWithComma(text);
  return withUngroupedPrices(hasCommas ? columnsWithPoints(text, true) : text, hasCommas);
}
