/*
 * Keeps arrangements in one stored record, with an entry for each pair of model and form factor,
 * and treats what it reads back as unknown data. Loading answers a grid only when it passes the
 * validity check, and null otherwise. Saving reads the record again, replaces one entry and writes
 * the whole back.
 */
import { isNumber, isRecord, storedRecord } from "../../../../base/checks.ts";
import { readJson, watchStored, writeJson } from "../../../services/storage.ts";
import type { FormFactor } from "../layoutMode.ts";
import { type ArrangeGrid, type GridCell, hasOverlap, isInBounds } from "./arrangeGrid.ts";

const storageName = "arrange";

function isGridCell(value: unknown): value is GridCell {
  return isRecord(value) && [value.c, value.r, value.w, value.h].every(isNumber);
}

/**
 * The sizes are checked before the cells because bounds are measured against them, and the overlap
 * test comes last since its cast relies on sound cells.
 */
export function isValidArrangement(value: unknown): value is ArrangeGrid {
  if (!isRecord(value) || value.v !== 1 || !isRecord(value.tiles)) return false;
  const { cols, rows } = value;
  if (!isNumber(cols) || !isNumber(rows) || cols <= 0 || rows <= 0) return false;
  const cells = Object.values(value.tiles);
  return (
    cells.every((cell) => isGridCell(cell) && isInBounds(cell, { cols, rows })) &&
    !hasOverlap(value as unknown as ArrangeGrid)
  );
}

const readArrangements = () => storedRecord(readJson(storageName, {}));

export function loadArrangement(model: string, formFactor: FormFactor): ArrangeGrid | null {
  const stored = readArrangements()[`${model}:${formFactor}`];
  return isValidArrangement(stored) ? stored : null;
}

/** Null forgets the arrangement. */
export function saveArrangement(model: string, formFactor: FormFactor, grid: ArrangeGrid | null): void {
  // Taking the old entry out first lets null drop just this key.
  const { [`${model}:${formFactor}`]: _replaced, ...others } = readArrangements();
  writeJson(storageName, grid ? { ...others, [`${model}:${formFactor}`]: grid } : others);
}

/** Calls back when another tab has arranged tiles. Answers the function that ends this. */
export const watchArrangements = (watcher: () => void): (() => void) => watchStored(storageName, watcher);
