/*
 * Maps a command name to the kind of argument it prompts for and to the number of digits of a
 * numeric one. The table is written by kind and inverted once into a map for lookup by name.
 */
import type { PromptKind } from "../state.ts";

const commandsByKind: Readonly<Record<PromptKind, readonly string[]>> = {
  reg: ["STO", "RCL", "ARCL", "ISG", "DSE", "VIEW", "INPUT", "ASTO", "X<>", "SOLVE", "INTEG"],
  lbl: ["XEQ", "GTO", "LBL", "PGMSLV", "PGMINT"],
  digits: ["FIX", "SCI", "ENG", "SF", "CF", "FS?", "FC?", "FS?C", "FC?C", "ΣREG", "SIZE", "TONE"],
  name: ["MVAR", "DIM", "CLV", "EDITN", "CLP", "INDEX"],
};

const kinds: ReadonlyMap<string, PromptKind> = new Map(
  (Object.keys(commandsByKind) as PromptKind[]).flatMap((kind) =>
    commandsByKind[kind].map((op) => [op, kind] as const),
  ),
);

/** What kind of argument a command takes, if any. */
export function promptKind(op: string): PromptKind | undefined {
  return kinds.get(op);
}

const otherDigitCounts: Readonly<Record<string, number | undefined>> = { SIZE: 4, TONE: 1 };

/**
 * Falls back to 2 for a name without an entry, so FIX gives 2 and SIZE gives 4.
 */
export function argumentDigits(op: string): number {
  return otherDigitCounts[op] ?? 2;
}
