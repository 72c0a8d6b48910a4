import type { ManualBlock } from "../records.ts";
import { table } from "./builders.ts";

/* For the manuals of the two models whose keys have a SHIFT and an ALPHA function, casio991 and casiocg. */

/** A key with what it does alone, after SHIFT and after ALPHA. */
export type KeyRow = readonly [key: string, alone: string, afterShift?: string, afterAlpha?: string];

export const keyTable = (rows: readonly KeyRow[]): ManualBlock =>
  table(
    ["Key", "Pressed alone", "After {{shift}}", "After {{alpha}}"],
    rows.map(([key, alone, afterShift = "", afterAlpha = ""]) => [
      `{{${key}}}`,
      alone,
      afterShift,
      afterAlpha,
    ]),
  );
