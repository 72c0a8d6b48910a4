/*
 * Turns the bytes of an .xlsx file into named tables. The workbook part lists the sheets, the
 * relationships part leads from their ids to paths, and the shared strings must be read before the
 * sheets because cells refer to them by index. Parts are unpacked on demand, and one allowance of
 * cells shrinks from sheet to sheet.
 */
import type { Rows } from "../delimited/index.ts";
import { decodeText } from "../fileText.ts";
import type { Inflater } from "./inflateRaw.ts";
import { readSharedStrings } from "./richText.ts";
import { maxCells, readSheetRows, XlsxError } from "./sheetRows.ts";
import { scanXml, xmlAttributes } from "./xml.ts";
import { ZipArchive } from "./zip.ts";

export interface XlsxSheet {
  readonly name: string;
  readonly rows: Rows;
}

const workbookPart = "xl/workbook.xml";

/** A part's path from the way another part names it. */
export function resolveZipPath(base: string, target: string): string {
  if (target.startsWith("/")) return target.slice(1);
  // The base's file name is dropped, as targets are relative to its folder: from
  // `xl/workbook.xml`, `../a/b.xml` gives `a/b.xml`.
  const folders = base.split("/").slice(0, -1);
  for (const step of target.split("/")) {
    if (step === "..") folders.pop();
    else if (step !== ".") folders.push(step);
  }
  return folders.join("/");
}

/** The attributes of every element of a name, in order. */
function attributesOf(xml: string, element: string): ReadonlyMap<string, string>[] {
  const found: ReadonlyMap<string, string>[] = [];
  scanXml(xml, {
    open(name, tag) {
      if (name === element) found.push(xmlAttributes(tag));
    },
    text() {},
    close() {},
  });
  return found;
}

function readRelationships(xml: string): ReadonlyMap<string, string> {
  const paths = new Map<string, string>();
  for (const attributes of attributesOf(xml, "Relationship")) {
    const id = attributes.get("Id");
    const target = attributes.get("Target");
    if (id !== undefined && target !== undefined) paths.set(id, resolveZipPath(workbookPart, target));
  }
  return paths;
}

async function readSheets(bytes: Uint8Array<ArrayBuffer>, inflate?: Inflater): Promise<XlsxSheet[]> {
  const archive = new ZipArchive(bytes, inflate);
  const readPart = async (name: string) => {
    const part = await archive.read(name);
    return part && decodeText(part);
  };
  const workbook = await readPart(workbookPart);
  if (workbook === undefined) throw new XlsxError("no workbook");
  const paths = readRelationships((await readPart("xl/_rels/workbook.xml.rels")) ?? "");
  const strings = readSharedStrings((await readPart("xl/sharedStrings.xml")) ?? "");

  const sheets: XlsxSheet[] = [];
  // A workbook may name one part thousands of times.
  const rowsByPart = new Map<string, Rows | undefined>();
  let number = 0;
  let room = maxCells;
  for (const attributes of attributesOf(workbook, "sheet")) {
    number++;
    // Attribute names keep their prefix, which a document may choose freely, so only the ending is
    // compared.
    const id = [...attributes].find(([name]) => name.endsWith(":id"))?.[1];
    const part = paths.get(id ?? "") ?? `xl/worksheets/sheet${number}.xml`;
    // Asks `has` instead of testing the value, so that a missing part, kept as undefined, isn't
    // looked up again.
    if (!rowsByPart.has(part)) {
      const xml = await readPart(part);
      const rows = xml === undefined ? undefined : readSheetRows(xml, strings, room);
      rowsByPart.set(part, rows);
      // Charged once for each part: a first sheet of 1,000 rows and 26 columns leaves 3,974,000
      // cells for the others.
      room -= (rows?.length ?? 0) * (rows?.[0]?.length ?? 0);
    }
    const rows = rowsByPart.get(part);
    // A sheet without rows is an empty array and stays in the list. Only a missing part is
    // skipped, and it still uses up its number.
    if (rows) sheets.push({ name: attributes.get("name") ?? `Sheet${number}`, rows });
  }
  if (sheets.length === 0) throw new XlsxError("no sheets");
  return sheets;
}

/** The sheets of an .xlsx workbook as texts. Rejects with `XlsxError`, whatever is wrong with the file. */
export async function readXlsx(bytes: Uint8Array<ArrayBuffer>, inflate?: Inflater): Promise<XlsxSheet[]> {
  try {
    // Without `await`, a rejection would pass by the `catch` below.
    return await readSheets(bytes, inflate);
  } catch (error) {
    if (error instanceof XlsxError) throw error;
    throw new XlsxError(error instanceof Error ? error.message : String(error), { cause: error });
  }
}
