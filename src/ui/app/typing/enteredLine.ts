import type { HistoryEntry } from "../../../machines/contract.ts";
import type { Screen } from "../../../machines/screen.ts";
import type { EnteredLine, PaperModel } from "../../../numeric/paper/index.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import { errorTitle } from "./display.ts";
import type { WholeLine } from "./typedLine.ts";

/** Whose comma it is depends on the person, whom the page knows. */
export type Entered = Omit<EnteredLine, "decimalComma">;

const paperModels: Readonly<Record<PaperModel, true>> = {
  ti84: true,
  ti30: true,
  casio991: true,
  casiocg: true,
  nspire: true,
};

/** On the others a line isn't written as on paper. */
export const isPaperModel = (model: string): model is PaperModel => Object.hasOwn(paperModels, model);

const angles = { DEG: "deg", RAD: "rad", GRAD: "grad" } as const;

/** A history is cut at some length, so that a new result doesn't make a full one longer. */
function hasGrown(history: readonly HistoryEntry[], before: readonly HistoryEntry[]): boolean {
  const [entry, last] = [history.at(-1), before.at(-1)];
  if (history.length !== before.length || !entry || !last) return history.length > before.length;
  return entry.at !== last.at || entry.input !== last.input || entry.result !== last.result;
}

/** A line that has just been entered, and what came of it. Nothing where it isn't read as on paper. */
export function enteredLine(
  { model }: ModelPack,
  { text: typed, isCut }: WholeLine,
  before: readonly HistoryEntry[],
  history: readonly HistoryEntry[],
  screen: Screen | null,
): Entered | undefined {
  if (!screen || !isPaperModel(model) || !typed.trim()) return undefined;
  const { angle = "RAD", extra = [], busy } = screen.ind;
  // Fewer digits than a result has, or only so many decimals.
  const rounded = extra.some((mark) => /^(?:fix|sci)/i.test(mark)) && !extra.includes("FLOAT");
  const failure = errorTitle(screen) ?? (isCut ? "ERR" : undefined);
  const shown = hasGrown(history, before) ? history.at(-1)?.result : failure;
  if (busy || shown === undefined || extra.includes("BASE")) return undefined;
  const answer = before.at(-1)?.result;
  return {
    model,
    typed,
    shown,
    angle: angles[angle],
    ...(answer !== undefined && { answer }),
    ...(rounded && { rounded }),
    ...(isCut && { isCut }),
  };
}
