export { detectHeader } from "./headings.ts";
export { countryOf, hasDecimalCommas, listNumbers, workbookMarks } from "./marks.ts";
export {
  type DelimitedOptions,
  type DelimitedTable,
  parseDelimited,
  withNumbersForPrices,
  withPartedNumbers,
} from "./parseDelimited.ts";
export { type Delimiter, padded, type Rows } from "./rows.ts";
export { isDataNumber, parseDataNumber, plainTableNumber } from "./tableNumber.ts";
