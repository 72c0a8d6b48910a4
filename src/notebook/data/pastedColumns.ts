import {
  hasDecimalCommas,
  parseDelimited,
  plainTableNumber,
} from "../../numeric/display/localeTable/index.ts";

/** Columns of numbers that are written as in the browser's country, with points as notebooks read them everywhere. */
export function columnsWithPoints(pasted: string, locale?: string): string {
  const table = parseDelimited(pasted, { hasPhrases: true }, locale);
  if (!table.decimalComma && !table.groupedColumns?.size) return pasted;
  const { delimiter } = table;
  const parting = delimiter === " " ? " +" : `[${delimiter}]`;
  const piece = new RegExp(`(${parting})|[\\r\\n]|[^${delimiter}\\r\\n"]+`, "g");
  // In a Markdown table, a bar also stands before the first cell.
  const first = /^\s*\|/.test(pasted) ? -1 : 0;
  let column = first;
  return pasted.replace(piece, (text: string, isParting?: string) => {
    if (isParting) column++;
    else if (/[\r\n]/.test(text)) column = first;
    else return plainTableNumber(text, hasDecimalCommas(table, column)) ?? text;
    return text;
  });
}
