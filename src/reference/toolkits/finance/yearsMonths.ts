import { labText } from "../../strings/labText.ts";

export const yearsMonths = (months: number): string =>
  labText("tk.fin.yearsMonths", { y: Math.floor(months / 12), m: months % 12 });

/** Months to two decimals, without zeros at the end. */
export const monthsText = (months: number): string => String(Number(months.toFixed(2)));
