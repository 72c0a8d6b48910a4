export {
  type DelimitedOptions,
  type DelimitedTable,
  type Delimiter,
  detectHeader,
  padded,
  parseDelimited,
  type Rows,
  workbookMarks,
} from "../../../numeric/typed/table/index.ts";
export { csvNumber, listRows, listsToCsv, tableToCsv } from "./csv.ts";
export { type DataColumn, tableColumns } from "./table.ts";
