import { plainTableNumber } from "../../numeric/typed/table/index.ts";

/** The finite number in a cell. Beside a percent sign it stays as it is written. */
export function readDataNumber(cell: string, decimalComma = false): number | undefined {
  const number = Number(plainTableNumber(cell, decimalComma)?.replace("%", "") ?? Number.NaN);
  return Number.isFinite(number) ? number : undefined;
}
