/*
 * Turns a notebook into the JSON text of its file and back. Writing leaves out fields that don't
 * belong to a cell's type. Reading refuses a text whose frame is wrong, with a fault that tells
 * why, but mends details inside it: a bad id, table name or setting is replaced and an overlong
 * text is cut. A cell of an unknown type still rejects the whole notebook.
 */
import { isOneOf, isRecord, isText, storedRecord } from "../../base/checks.ts";
import {
  CELL_TYPES,
  type DataSettings,
  DEFAULT_TABLE_NAME,
  isTableName,
  MAX_CELLS,
  MAX_SOURCE,
  type NotebookCell,
  type NotebookDoc,
  type NotebookSettings,
  newCellId,
  type SortDirection,
  TEXT_LIMITS,
} from "./notebook.ts";

const FORMAT = "varnolt-notebook";
const VERSION = 1;

export type NotebookFileFault = "not-json" | "invalid" | "newer" | "too-big";

/** Why a text isn't read as a notebook. */
export class NotebookFileError extends Error {
  readonly fault: NotebookFileFault;

  constructor(fault: NotebookFileFault) {
    super(fault);
    this.name = "NotebookFileError";
    this.fault = fault;
  }
}

/**
 * The return type `never` lets callers narrow: after `if (!isRecord(file)) fail("invalid")` the
 * compiler knows that `file` is a record.
 */
function fail(fault: NotebookFileFault): never {
  throw new NotebookFileError(fault);
}

/** The fields of a cell in the order of the file; JSON leaves out those that have no value. */
function writtenCell({ id, type, src, name, data, engine }: NotebookCell) {
  if (type === "data") {
    // A direction alone arranges nothing, so without a column or a filter the settings are left
    // out, `sortDir` included.
    const isArranged = Boolean(data?.sortBy || data?.filter);
    return { id, type, src, name: name || DEFAULT_TABLE_NAME, data: isArranged ? data : undefined };
  }
  return { id, type, src, engine: type === "math" ? engine : undefined };
}

export function serializeNotebook({ title, settings, cells }: NotebookDoc): string {
  const file = { format: FORMAT, version: VERSION, title, settings, cells: cells.map(writtenCell) };
  return JSON.stringify(file, null, 2);
}

const textOf = (value: unknown, longest: number): string => (isText(value) ? value.slice(0, longest) : "");

const isDirection = isOneOf<SortDirection>("asc", "desc");

function readDataSettings({ sortBy, sortDir, filter }: Readonly<Record<string, unknown>>): DataSettings {
  // Spreading `false` adds nothing, so a setting of the wrong type leaves no key behind.
  return {
    ...(isText(sortBy) && { sortBy: sortBy.slice(0, TEXT_LIMITS.column) }),
    ...(isDirection(sortDir) && { sortDir }),
    ...(isText(filter) && { filter: filter.slice(0, TEXT_LIMITS.filter) }),
  };
}

const isCellType = isOneOf(...CELL_TYPES);
const isCellId = (value: unknown): value is string => isText(value) && /^[\w-]{1,64}$/.test(value);

function readCell(stored: unknown, takenIds: ReadonlySet<string>): NotebookCell {
  if (!isRecord(stored) || !isCellType(stored.type)) fail("invalid");
  const { type, name, data } = stored;
  // The first cell with an id keeps it; a later duplicate gets a new one, as does an id that is
  // malformed or missing.
  const id = isCellId(stored.id) && !takenIds.has(stored.id) ? stored.id : newCellId();
  const cell: NotebookCell = { id, type, src: textOf(stored.src, MAX_SOURCE) };
  if (type === "math" && stored.engine === "advanced") return { ...cell, engine: "advanced" };
  if (type !== "data") return cell;
  return {
    ...cell,
    name: isText(name) && isTableName(name) ? name : DEFAULT_TABLE_NAME,
    ...(isRecord(data) && { data: readDataSettings(data) }),
  };
}

function readSettings(stored: unknown): NotebookSettings {
  const { angle, mode, showApprox } = storedRecord(stored);
  // Missing or unknown values fall back one by one, to the same values as in `NOTEBOOK_DEFAULTS`.
  return {
    angle: angle === "DEG" ? "DEG" : "RAD",
    mode: mode === "exact" || mode === "approx" ? mode : "auto",
    showApprox: showApprox !== false,
  };
}

function readJsonText(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return fail("not-json");
  }
}

/** Reads a file or a stored text, field by field. Throws a `NotebookFileError`. */
export function parseNotebook(text: string): NotebookDoc {
  const file = readJsonText(text);
  if (!isRecord(file)) fail("invalid");
  const { format, version, cells: storedCells } = file;
  // A file without a `format` is accepted, but one that names another format isn't.
  if (format !== undefined && format !== FORMAT) fail("invalid");
  if (typeof version !== "number" || version < VERSION) fail("invalid");
  // Checked before the cells, so a file of version 2 is reported as newer whatever its cells look
  // like. Version 0 has already failed as invalid.
  if (version > VERSION) fail("newer");
  if (!Array.isArray(storedCells)) fail("invalid");
  if (storedCells.length > MAX_CELLS) fail("too-big");
  const ids = new Set<string>();
  const cells = storedCells.map((stored) => {
    const cell = readCell(stored, ids);
    // Added before the next cell is read, since `readCell` compares with the ids of the cells
    // before it.
    ids.add(cell.id);
    return cell;
  });
  return {
    version: VERSION,
    title: textOf(file.title, TEXT_LIMITS.title),
    cells,
    settings: readSettings(file.settings),
  };
}

export const NOTEBOOK_EXTENSION = ".varnoltnb";

/** The title as the stem of a file's name. */
export function safeFileTitle(title: string): string {
  // Trimming comes first, so outer spaces don't become hyphens. `Area: 1/2` turns into `Area-12`,
  // and a title made only of removed characters into `notebook`.
  const stem = title
    .trim()
    .replace(/[\\/:*?"<>|#%{}^~[\]`]+/g, "")
    .replace(/\s+/g, "-")
    .slice(0, 60);
  return stem || "notebook";
}

export function notebookFileName({ title }: NotebookDoc, extension = NOTEBOOK_EXTENSION): string {
  return safeFileTitle(title) + extension;
}
