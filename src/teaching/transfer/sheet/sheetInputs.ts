import type { Machine } from "../../../machines/contract.ts";
import type { Screen } from "../../../machines/screen.ts";

export const exchangeTabs = ["import", "export", "programs"] as const;
export type ExchangeTab = (typeof exchangeTabs)[number];

export interface ExchangeInputs {
  readonly machine: Machine;
  readonly modelId: string;
  readonly modelName: string;
  readonly screen: Screen;
  /** An exam practice runs: nothing may come in. */
  readonly locked: boolean;
  /** The machine's lists or programs are others now. */
  readonly onChanged: () => void;
  readonly toast: (text: string) => void;
  /** A toast that offers the machine as it was before, until somebody uses the calculator. */
  readonly offerReturn: (before: string, text: string) => void;
}
