export { detectHeader } from "./headings.ts";
export { hasDecimalCommas } from "./marks.ts";
export {
  type DelimitedOptions,
  type DelimitedTable,
  parseDelimited,
  withNumbersForPrices,
} from "./parseDelimited.ts";
export { hasPricesWithComma } from "./prices.ts";
export { type Delimiter, padded, quotedCell, type Rows } from "./rows.ts";
export { isDataNumber, parseDataNumber, plainTableNumber } from "./tableNumber.ts";
