import { formatLabNumber } from "../../widgets/numberText.ts";

/** To 8 digits, but whole numbers in full: light travels at 299792458 m/s, not at 299792460. */
export function unitNumber(value: number): string {
  const isShortWhole = Number.isInteger(value) && Math.abs(value) < 1e12;
  return formatLabNumber(value, isShortWhole ? 12 : 8);
}
