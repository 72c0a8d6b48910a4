import { csvNumber, padded, type Rows } from "../delimited/index.ts";
import { RichText } from "./richText.ts";
import { scanXml, type XmlListener, xmlAttributes } from "./xml.ts";

/** Why a workbook can't be read. Its message is for developers; people see one text for all of them. */
export class XlsxError extends Error {
  override readonly name = "XlsxError";
}

const maxRows = 1_048_576;
const maxColumns = 16_384;
/**
 * For all sheets of a workbook together. Two cells at opposite corners of a sheet would otherwise make a table of
 * thousands of millions.
 */
export const maxCells = 4_000_000;

/** The column of a reference such as AB12, counted from 0. */
export function columnIndex(reference: string): number {
  const letters = /^[A-Z]{1,4}/i.exec(reference)?.[0].toUpperCase() ?? "A";
  return [...letters].reduce((index, letter) => index * 26 + letter.charCodeAt(0) - 64, 0) - 1;
}

/** Spreadsheets store 0.3 as 0.30000000000000004. */
export function cellNumberText(text: string): string {
  return /^\s*[-+]?(\d+(\.\d*)?|\.\d+)(e[-+]?\d+)?\s*$/i.test(text) ? csvNumber(Number(text)) || text : text;
}

interface Cell {
  readonly column: number;
  readonly type: string;
}

/** Collects the cells of one sheet while it is scanned. */
class SheetReader implements XmlListener {
  readonly rows: string[][] = [];
  private readonly sharedStrings: readonly string[];
  private readonly limit: number;
  private readonly run = new RichText();
  private row = -1;
  private column = -1;
  private cell: Cell | null = null;
  /** The content of the cell's first `v`; null before it. */
  private value: string | null = null;
  private isValue = false;
  private width = 0;

  constructor(sharedStrings: readonly string[], limit: number) {
    this.sharedStrings = sharedStrings;
    this.limit = limit;
  }

  open(name: string, tag: string): void {
    if (name === "row") this.openRow(xmlAttributes(tag).get("r"));
    else if (name === "c") this.openCell(xmlAttributes(tag));
    else if (name === "v" && this.cell && this.value === null) {
      this.isValue = true;
      this.value = "";
    } else this.run.open(name);
  }

  text(text: string): void {
    if (this.isValue) this.value += text;
    else this.run.text(text);
  }

  close(name: string): void {
    if (name === "v") this.isValue = false;
    else if (name === "c") this.closeCell();
    else this.run.close(name);
  }

  private openRow(reference: string | undefined): void {
    const number = /^\d+$/.test(reference ?? "") ? Number(reference) : 0;
    this.row = number > 0 ? number - 1 : this.row + 1;
    this.column = -1;
    if (this.row >= maxRows) throw new XlsxError("row beyond the sheet's end");
  }

  private openCell(attributes: ReadonlyMap<string, string>): void {
    const reference = attributes.get("r");
    this.column = reference === undefined ? this.column + 1 : columnIndex(reference);
    if (this.column >= maxColumns) throw new XlsxError("column beyond the sheet's end");
    this.cell = { column: this.column, type: attributes.get("t") ?? "n" };
    this.value = null;
    this.isValue = false;
    this.run.take();
  }

  private cellText(type: string, value: string): string {
    switch (type) {
      case "s":
        return (/^\d+$/.test(value) ? this.sharedStrings[Number(value)] : undefined) ?? "";
      case "inlineStr":
        return this.run.take();
      case "str":
      case "e":
        return value;
      case "b":
        return value === "1" ? "TRUE" : "FALSE";
      default:
        return cellNumberText(value);
    }
  }

  private closeCell(): void {
    if (!this.cell || this.row < 0) return;
    const { column, type } = this.cell;
    this.cell = null;
    const text = this.cellText(type, this.value ?? "");
    const isKnown = column < (this.rows[this.row]?.length ?? 0);
    // Formatted but empty cells often reach to the sheet's last row and column.
    if (text === "" && !isKnown) return;
    this.width = Math.max(this.width, column + 1);
    if (this.width * Math.max(this.row + 1, this.rows.length) > this.limit) {
      throw new XlsxError("sheet too large");
    }
    while (this.rows.length <= this.row) this.rows.push([]);
    const row = this.rows[this.row]!;
    while (row.length < column) row.push("");
    row[column] = text;
  }
}

/** The texts of a sheet's cells, without the empty rows below them. */
export function readSheetRows(xml: string, sharedStrings: readonly string[], limit = maxCells): Rows {
  const reader = new SheetReader(sharedStrings, limit);
  scanXml(xml, reader);
  const { rows } = reader;
  while (rows.at(-1)?.every((cell) => cell === "")) rows.pop();
  return padded(rows);
}
