import { withWrittenPowers } from "../../numeric/typed/powersOfTen.ts";
import {
  countryOf,
  hasDecimalCommas,
  parseDelimited,
  plainTableNumber,
  withNumbersForPrices,
  withPartedNumbers,
} from "../../numeric/typed/table/index.ts";

/** Columns of numbers that are written as in the browser's country, with points as notebooks read them everywhere. */
export function columnsWithPoints(pasted: string, locale?: string): string {
  const table = parseDelimited(pasted, { hasPhrases: true }, locale);
  const { delimiter } = table;
  const isBlank = delimiter === " ";
  const typed = isBlank ? withNumbersForPrices(pasted, countryOf(pasted, locale)) : pasted;
  if (!table.decimalComma && !table.commaColumns?.size) return typed;
  const parting = isBlank ? " +" : `[${delimiter}]`;
  const piece = new RegExp(`(${parting})|[\\r\\n]|[^${delimiter}\\r\\n"]+`, "g");
  // In a Markdown table, a bar also stands before the first cell.
  const first = /^\s*\|/.test(pasted) ? -1 : 0;
  let column = first;
  const text = withPartedNumbers(withWrittenPowers(typed), table.decimalComma);
  return text.replace(piece, (found: string, isParting?: string) => {
    if (isParting) column++;
    else if (/[\r\n]/.test(found)) column = first;
    else return plainTableNumber(found, hasDecimalCommas(table, column)) ?? found;
    return found;
  });
}
