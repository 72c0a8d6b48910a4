import { bytesOf, readText } from "../fileText.ts";
import { readXlsx, type XlsxSheet } from "../spreadsheet/workbook.ts";

/** Pasted text, or the sheets of an opened workbook. */
export interface Source {
  readonly text: string;
  readonly sheets?: readonly XlsxSheet[];
  readonly fileName?: string;
}

export async function readSource(file: File): Promise<Source> {
  const fileName = file.name;
  if (!/\.xlsx$/i.test(fileName)) {
    const text = await readText(file);
    // No text has a zero character; a picture or an older spreadsheet would fill the table with signs.
    if (!text.includes("\0")) return { text, fileName };
  }
  return { text: "", sheets: await readXlsx(await bytesOf(file)), fileName };
}
