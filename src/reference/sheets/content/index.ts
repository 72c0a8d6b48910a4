/*
 * Gathers one sheet per subject into a single list and passes on the row types.
 */
import { algebra1 } from "./algebra1.ts";
import { algebra2 } from "./algebra2.ts";
import { calculus } from "./calculus.ts";
import { geometry } from "./geometry.ts";
import { physics } from "./physics.ts";
import type { FormulaSheet } from "./rows.ts";
import { statistics } from "./statistics.ts";

export type { FormulaSheet, SheetRow } from "./rows.ts";

/**
 * Geometry stands between the two algebra sheets, not alphabetically as in the imports.
 */
export const formulaSheets: readonly FormulaSheet[] = [
  algebra1,
  geometry,
  algebra2,
  calculus,
  statistics,
  physics,
];
