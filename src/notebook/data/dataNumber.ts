import { withPlainSigns } from "../../base/plainSigns.ts";
import { withoutCurrencySigns } from "../../numeric/display/localePrices.ts";

const numberText = /^[-+]?(?:\d+(?:\.\d*)?|\.\d+)(?:e[-+]?\d+)?$/i;

/** The finite number in a cell, which may stand beside a percent sign or that of a currency. */
export function readDataNumber(cell: string): number | undefined {
  const text = withoutCurrencySigns(withPlainSigns(cell).trim())
    .replace(/%$/, "")
    .replace(/[−⁻]/g, "-")
    .replace("ᴇ", "e");
  const number = numberText.test(text) ? Number(text) : Number.NaN;
  return Number.isFinite(number) ? number : undefined;
}

/* Numbers as people and spreadsheets write them where the comma is no separator of cells. */

const sign = "[-+−–⁻]?";
/** The 1.234 of 1.234,5, and that of 7,5. */
const whole = String.raw`[1-9]\d{0,2}(?:[.'’ \u00a0\u202f]\d{3})+|\d*`;
const exponent = String.raw`[eEᴇ][-+−⁻]?\d+`;

/** One number in a line: 7,5 or 1.234,5. */
export const decimalLine = new RegExp(String.raw`^\s*${sign}(?:${whole}),\d+\s*%?\s*$`);

/** One number with commas between thousands: 1,234.5. */
export const thousandsLine = new RegExp(String.raw`^\s*${sign}\d{1,3}(?:,\d{3})+(?:\.\d+)?\s*%?\s*$`);

/** A cell that holds a number and nothing else, as 1.234,5 in a spreadsheet. */
export const decimalCell = new RegExp(
  String.raw`(?<=^|[\t;"])( *${sign})(${whole})(?:,(\d+))?(?=(?:${exponent})? *%? *(?:["\t;\r]|$))`,
  "gmu",
);

/** A cell with digits and points alone, which is no date: 2.500, 0.75 or 1.250.000. */
export const pointCell = /(?<=^|[\t;"]) *[-+−–⁻]?(?:\d*\.\d+|\d{1,3}(?:\.\d{3})+)(?= *(?:["\t;\r]|$))/gmu;
