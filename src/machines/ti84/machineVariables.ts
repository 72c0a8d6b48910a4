import { columnWidth, type GraphWindow, rowHeight, windowVariables } from "./graph/window.ts";
import type { Ti84State } from "./state.ts";

/** Names that read the machine's settings and results instead of the evaluator's variables. */
type Reader = (state: Ti84State) => number | undefined;

const readers = new Map<string, Reader>([
  ["ΔX", (state) => columnWidth(state.win)],
  ["ΔY", (state) => rowHeight(state.win)],
  ["TblStart", (state) => state.tbl.start],
  ["ΔTbl", (state) => state.tbl.step],
  // The tail codes of invNorm(
  ["LEFT", () => 0],
  ["CENTER", () => 1],
  ["RIGHT", () => 2],
]);

for (const [name, field] of Object.entries(windowVariables) as [string, keyof GraphWindow][]) {
  readers.set(name, (state) => state.win[field]);
  readers.set(`Z${name}`, (state) => (state.zoomMem ?? state.win)[field]);
}

const statisticsNames =
  "n a b c d r p z t s x̄ Sx σx ȳ Sy σy Σx Σx² Σy Σy² Σxy minX maxX minY maxY Q1 Med Q3 r² R² χ² df p̂ lower upper";

for (const name of statisticsNames.split(" ")) readers.set(name, (state) => state.statv[name]);

export const isMachineVariable = (name: string): boolean => readers.has(name);

/** The value; null when the name has none yet; undefined when it isn't a machine variable. */
export function machineVariable(state: Ti84State, name: string): number | null | undefined {
  const read = readers.get(name);
  return read ? (read(state) ?? null) : undefined;
}
