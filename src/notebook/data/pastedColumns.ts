import {
  hasDecimalCommas,
  parseDelimited,
  plainTableNumber,
  quotedCell,
} from "../../numeric/typed/table/index.ts";

/** Columns of numbers that are written as in the browser's country, with points as notebooks read them everywhere. */
export function columnsWithPoints(pasted: string, locale?: string): string {
  const { rows, delimiter, ...marks } = parseDelimited(pasted, { hasPhrases: true }, locale);
  // Between blanks stand nothing but numbers, whose prices may have had thousands.
  if (!marks.decimalComma && !marks.groupedColumns?.size && delimiter !== " ") return pasted;
  const lines = rows.map((row) =>
    row
      .map((cell, column) => plainTableNumber(cell, hasDecimalCommas(marks, column)) ?? cell)
      .map((cell) => quotedCell(cell, delimiter))
      .join(delimiter),
  );
  return lines.join("\n") + (pasted.endsWith("\n") ? "\n" : "");
}
