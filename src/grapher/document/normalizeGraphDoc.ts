/*
 * Turns an unknown value into a graph document whose fields have the expected types and sizes. One
 * small reader for each kind of value answers undefined for what it can't use; its caller then
 * leaves out that field or item, or puts a default in its place. Once the items are read, their
 * ids are made unique and members are moved behind their folders, in this order. Only a value that
 * isn't a version 1 record with a list of items makes the whole reading fail.
 */
import { isNumber, isRecord } from "../../base/checks.ts";
import { GRAPH_PALETTE } from "./colors.ts";
import { folderOf } from "./folders.ts";
import {
  type Challenge,
  DEFAULT_GRAPH_SETTINGS,
  DEFAULT_GRAPH_VIEW,
  type ExprItem,
  type GraphDocument,
  type GraphItem,
  type GraphSettings,
  type SliderRange,
  type TableColumn,
  type ViewRect,
} from "./graphDocument.ts";

/** The rest of a document that holds more is dropped when it is read; texts are counted in characters. */
export const documentLimits = {
  items: 300,
  columns: 12,
  cells: 1000,
  targets: 10,
  text: 2000,
  cell: 80,
  title: 120,
  prompt: 400,
  id: 40,
};

function fieldsOf(value: unknown): Readonly<Record<string, unknown>> | undefined {
  return isRecord(value) ? value : undefined;
}

function textOf(value: unknown, most: number): string | undefined {
  return typeof value === "string" ? value.slice(0, most) : undefined;
}

/**
 * A stored false is dropped like a missing field, so that both give the same text when documents
 * are compared.
 */
const onlyTrue = (value: unknown): true | undefined => (value === true ? true : undefined);

/** Leaves out the fields that have no value, since documents are compared and stored as text. */
function withoutGaps<T extends object>(record: T): T {
  return Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as T;
}

function colorOf(value: unknown): string {
  return typeof value === "string" && /^#[0-9a-f]{6}$/i.test(value) ? value : GRAPH_PALETTE[0]!;
}

/**
 * A slider is kept whole or not at all: equal ends or a negative step discard it, while a step of
 * 0 stays.
 */
function sliderOf(value: unknown): SliderRange | undefined {
  const { min, max, step } = fieldsOf(value) ?? {};
  const isValid = [min, max, step].every(isNumber) && (max as number) > (min as number);
  return isValid && (step as number) >= 0 ? ({ min, max, step } as SliderRange) : undefined;
}

/**
 * Both ends must be strings, or the line has no domain. Empty strings are kept, since they are
 * what someone has typed so far.
 */
function domainOf(value: unknown): ExprItem["domain"] {
  const fields = fieldsOf(value);
  const min = textOf(fields?.min, documentLimits.cell);
  const max = textOf(fields?.max, documentLimits.cell);
  return min === undefined || max === undefined ? undefined : { min, max };
}

function columnOf(value: unknown): TableColumn | undefined {
  const fields = fieldsOf(value);
  const head = textOf(fields?.head, documentLimits.title);
  if (!fields || head === undefined || !Array.isArray(fields.cells)) return undefined;
  // A cell that isn't a string becomes an empty one instead of being dropped, because the cells
  // after it would otherwise move up a row against the other columns.
  return withoutGaps({
    head,
    cells: fields.cells.slice(0, documentLimits.cells).map((cell) => textOf(cell, documentLimits.cell) ?? ""),
    color: colorOf(fields.color),
    hidden: onlyTrue(fields.hidden),
    lines: onlyTrue(fields.lines),
  });
}

function itemOf(value: unknown): GraphItem | undefined {
  const fields = fieldsOf(value);
  const givenId = textOf(fields?.id, documentLimits.id);
  if (!fields || givenId === undefined) return undefined;
  // An empty id is repaired, but an item whose id isn't a string has been dropped above. Several
  // such items all become "item" here and are told apart later, as "item", "item-2" and so on.
  const id = givenId || "item";
  const folder = textOf(fields.folder, documentLimits.id) || undefined;
  const text = textOf(fields.text, documentLimits.text);
  switch (fields.type) {
    case "expr": {
      if (text === undefined) return undefined;
      const { style, width } = fields;
      return withoutGaps<ExprItem>({
        id,
        type: "expr",
        text,
        color: colorOf(fields.color),
        hidden: onlyTrue(fields.hidden),
        style: style === "dashed" || style === "dotted" ? style : undefined,
        width: isNumber(width) && width >= 0.5 && width <= 12 ? width : undefined,
        label: onlyTrue(fields.label),
        slider: sliderOf(fields.slider),
        domain: domainOf(fields.domain),
        folder,
      });
    }
    case "note":
      return text === undefined ? undefined : withoutGaps({ id, type: "note", text, folder });
    case "table": {
      if (!Array.isArray(fields.cols)) return undefined;
      const cols = fields.cols.slice(0, documentLimits.columns).flatMap((column) => columnOf(column) ?? []);
      return cols.length === 0 ? undefined : withoutGaps({ id, type: "table", cols, folder });
    }
    case "folder": {
      const title = textOf(fields.title, documentLimits.title);
      if (title === undefined) return undefined;
      const { collapsed, hidden } = fields;
      return withoutGaps({
        id,
        type: "folder",
        title,
        collapsed: onlyTrue(collapsed),
        hidden: onlyTrue(hidden),
      });
    }
    default:
      return undefined;
  }
}

/**
 * The first item with an id keeps it and later ones get a number: three times "a" gives "a", "a-2"
 * and "a-3". Members name their folder by id, so with two folders of one id they all stay with the
 * first.
 */
function withUniqueIds(items: readonly GraphItem[]): GraphItem[] {
  const taken = new Set<string>();
  return items.map((item) => {
    let { id } = item;
    // Cutting to 34 characters leaves room for the hyphen and the number within the 40 that an id
    // may have; a longer id would be cut at the next reading and could lose its number.
    for (let number = 2; taken.has(id); number++) id = `${item.id.slice(0, 34)}-${number}`;
    taken.add(id);
    return id === item.id ? item : { ...item, id };
  });
}

/** Members follow their folder; an item whose folder doesn't exist belongs to none. */
function inFolderOrder(items: readonly GraphItem[]): GraphItem[] {
  const folders = new Set(items.filter(({ type }) => type === "folder").map(({ id }) => id));
  const isMember = (item: GraphItem) => folders.has(folderOf(item) ?? "");
  // Members are put out where their folder stands and skipped at their own place. A note of folder
  // f, then f, then a free line come out as f, the note, the line.
  return items.flatMap((item) => {
    if (item.type === "folder") return [item, ...items.filter((other) => folderOf(other) === item.id)];
    if (isMember(item)) return [];
    const { folder: _missing, ...free } = item;
    return [free];
  });
}

function viewOf(value: unknown): ViewRect {
  const { x0, x1, y0, y1 } = (fieldsOf(value) ?? {}) as Partial<ViewRect>;
  const view = { x0, x1, y0, y1 } as ViewRect;
  // Between −10³⁰⁸ and 10³⁰⁸ there is no width that a number holds.
  const sides = [view.x1 - view.x0, view.y1 - view.y0];
  // One unusable bound gives up the whole rectangle: x0 = 5 with x1 = 5 has a side of 0, so all
  // four bounds come from the default view.
  const isValid = Object.values(view).every(isNumber) && sides.every((side) => isNumber(side) && side > 0);
  return isValid ? view : { ...DEFAULT_GRAPH_VIEW };
}

/**
 * Grid and axes are on unless the value is exactly false; degrees are off unless it is exactly
 * true.
 */
function settingsOf(value: unknown): GraphSettings {
  const { deg, grid, axes, square } = fieldsOf(value) ?? {};
  return withoutGaps({
    ...DEFAULT_GRAPH_SETTINGS,
    deg: deg === true,
    grid: grid !== false,
    axes: axes !== false,
    square: onlyTrue(square),
  });
}

function challengeOf(value: unknown): Challenge | undefined {
  const fields = fieldsOf(value);
  if (!fields || !Array.isArray(fields.targets)) return undefined;
  // Entries that aren't strings go before the cut, so they don't use up any of the ten places.
  const targets = fields.targets
    .flatMap((target) => textOf(target, documentLimits.text) ?? [])
    .slice(0, documentLimits.targets);
  return targets.length === 0
    ? undefined
    : withoutGaps({ targets, prompt: textOf(fields.prompt, documentLimits.prompt) });
}

/**
 * The valid document that a stored, opened or received value describes. What is wrong inside it is repaired
 * or left out; throws "doc" when the value is no document at all.
 */
export function normalizeGraphDoc(value: unknown): GraphDocument {
  const fields = fieldsOf(value);
  if (fields?.v !== 1 || !Array.isArray(fields.items)) throw new Error("doc");
  // Cut before reading, so unusable items count towards the limit too, and a huge list costs no
  // more work than 300 items.
  const items = fields.items.slice(0, documentLimits.items).flatMap((item) => itemOf(item) ?? []);
  // Ids must be unique before the items are ordered: two folders with the same id would each
  // collect the same members, which would then appear twice.
  return withoutGaps<GraphDocument>({
    v: 1,
    items: inFolderOrder(withUniqueIds(items)),
    view: viewOf(fields.view),
    settings: settingsOf(fields.settings),
    title: textOf(fields.title, documentLimits.title),
    challenge: challengeOf(fields.challenge),
  });
}
