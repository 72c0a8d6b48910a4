export { csvNumber, listRows, listsToCsv, tableToCsv } from "./csv.ts";
export { detectHeader } from "./guesses.ts";
export { type Delimiter, padded, type Rows } from "./splitDelimited.ts";
export {
  type DataColumn,
  type DelimitedOptions,
  type DelimitedTable,
  parseDelimited,
  tableColumns,
} from "./table.ts";
