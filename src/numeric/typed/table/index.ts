export { detectHeader } from "./guesses.ts";
export {
  type DelimitedOptions,
  type DelimitedTable,
  hasDecimalCommas,
  parseDelimited,
  withPartedNumbers,
} from "./parseDelimited.ts";
export { type Delimiter, padded, type Rows } from "./splitDelimited.ts";
export { parseDataNumber, plainTableNumber } from "./tableNumber.ts";
