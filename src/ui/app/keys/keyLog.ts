import type { ScreenIndicators } from "../../../machines/screen.ts";
import { arrowLabels, type ModelPack } from "../../../packs/pack.ts";
import type { KeyLogEntry } from "../../../teaching/index.ts";

const keptEntries = 8;

/** How a key shows in the log: read before the press, while its layer is still armed. */
export function describeKey(
  pack: ModelPack | null,
  id: string,
  ind: ScreenIndicators,
  at: number,
): KeyLogEntry {
  const key = pack?.rows.flat().find((candidate) => candidate.id === id);
  if (!key) {
    const direction = (["up", "down", "left", "right"] as const).find((name) => pack?.dpad?.[name] === id);
    return { id, label: (direction && arrowLabels[direction]) ?? id, at };
  }
  if (ind.shift && key.shift) return { id, label: key.shift, layer: "shift", at };
  if (ind.alpha && key.alpha) return { id, label: key.alpha, layer: "alpha", at };
  return { id, label: key.label, at };
}

/** Marks what has been pressed since the log was `before`. */
export const takeBack = (
  log: readonly KeyLogEntry[],
  before: readonly KeyLogEntry[],
): readonly KeyLogEntry[] =>
  log.map((entry) => (before.includes(entry) ? entry : { ...entry, isTakenBack: true }));

export function appendKey(log: readonly KeyLogEntry[], entry: KeyLogEntry): readonly KeyLogEntry[] {
  return [...log, entry].slice(-keptEntries);
}
