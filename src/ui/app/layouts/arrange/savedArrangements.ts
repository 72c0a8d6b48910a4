import { readJson, writeJson } from "../../../services/storage.ts";
import type { FormFactor } from "../layoutMode.ts";
import { type ArrangeGrid, type GridCell, hasOverlap, isInBounds } from "./arrangeGrid.ts";

const storageName = "arrange";

type Fields = Readonly<Record<string, unknown>>;

function isRecord(value: unknown): value is Fields {
  return typeof value === "object" && value !== null && !Array.isArray(value);
}

function isGridCell(value: unknown): value is GridCell {
  return isRecord(value) && [value.c, value.r, value.w, value.h].every(Number.isFinite);
}

export function isValidArrangement(value: unknown): value is ArrangeGrid {
  if (!isRecord(value) || value.v !== 1 || !isRecord(value.tiles)) return false;
  const { cols, rows } = value;
  if (typeof cols !== "number" || typeof rows !== "number" || !(cols > 0 && rows > 0)) return false;
  const cells = Object.values(value.tiles);
  return (
    cells.every((cell) => isGridCell(cell) && isInBounds(cell, { cols, rows })) &&
    !hasOverlap(value as unknown as ArrangeGrid)
  );
}

function readArrangements(): Fields {
  const stored = readJson<unknown>(storageName, {});
  return isRecord(stored) ? stored : {};
}

export function loadArrangement(model: string, formFactor: FormFactor): ArrangeGrid | null {
  const stored = readArrangements()[`${model}:${formFactor}`];
  return isValidArrangement(stored) ? stored : null;
}

/** Null forgets the arrangement. */
export function saveArrangement(model: string, formFactor: FormFactor, grid: ArrangeGrid | null): void {
  const { [`${model}:${formFactor}`]: _replaced, ...others } = readArrangements();
  writeJson(storageName, grid ? { ...others, [`${model}:${formFactor}`]: grid } : others);
}
