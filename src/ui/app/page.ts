import { createContext, useContext } from "react";
import { invariant } from "../../base/invariant.ts";
import type { HelpOverlay } from "../../help/index.ts";
import type { GraphSpec, HistoryEntry } from "../../machines/contract.ts";
import type { Screen } from "../../machines/screen.ts";
import type { ModelFamily } from "../../packs/pack.ts";
import type { ExamState, KeyLogEntry } from "../../teaching/index.ts";
import type { LayoutKind } from "../display/index.ts";
import type { ShowToast } from "../page/index.ts";
import type { HandOff } from "./handOff.ts";
import { type Calculator, useLive } from "./host/useCalculator.ts";
import type { KeyFlashes } from "./keys/keyFlashes.ts";
import type { LayoutMode, StoredSettings } from "./settings.ts";

/** The tabs of the sheet for data and programs; a menu opens each as a sheet of its own. */
export type ExchangeTab = "import" | "export" | "programs";

export type SheetName = "models" | "history" | "settings" | "graphs" | "library" | ExchangeTab;

export type GraphsTab = "2d" | "3d";

/** The choice between the picture of the device and keys spread over the screen. */
export interface LayoutControl {
  readonly setting: LayoutMode;
  readonly resolved: "device" | "spread";
  readonly setSetting: (mode: LayoutMode) => void;
  readonly arranging: boolean;
  /** Never during exam practice. */
  readonly allowArrange: boolean;
  readonly startArranging: () => void;
  readonly finishArranging: () => void;
}

/** The calculator page as its bars, tools and sheets see it. It changes with a setting, not with a key. */
export interface Page {
  readonly settings: StoredSettings;
  /** Of the wanted model, which may still be loading. */
  readonly family: ModelFamily;
  readonly exam: ExamState | null;
  readonly kind: LayoutKind;
  readonly layout: LayoutControl;
  /** Wide enough to keep the history beside the calculator. */
  readonly canDockHistory: boolean;
  /** A device held like a book shows explanations on its other half. */
  readonly hasBookPage: boolean;

  readonly sheet: SheetName | null;
  readonly openSheet: (name: SheetName) => void;
  readonly closeSheet: () => void;
  /** The gallery of example graphs stays on its last tab unless one is named. */
  readonly openGraphs: (tab?: GraphsTab) => void;
  readonly graphsTab: GraphsTab;
  /** False until the class picker has been closed once. */
  readonly onboarded: boolean;
  readonly setOnboarded: (onboarded: boolean) => void;
  /** The history entry whose explanation is open, in a sheet or on the page of a dual-screen device. */
  readonly stepsInput: string | null;

  /** True when the model became current; otherwise a toast has said why not. */
  readonly selectModel: (id: string) => boolean;
  readonly selectFamily: (family: ModelFamily) => void;
  readonly showToast: ShowToast;
  /** Types a calculation as soon as the calculator is ready; another model if one is named. */
  readonly calculate: (type: HandOff["give"], model?: string) => void;
  /**
   * Draws a graph as soon as its model is ready; false when the model was refused. A message offers the functions
   * that it replaces, unless the person has agreed to lose them.
   */
  readonly showGraph: (graph: GraphSpec, model: string, isAgreed?: boolean) => boolean;
  readonly reuse: (text: string) => void;
  readonly showSteps: (input: string | null) => void;
  readonly resetCalculator: () => void;
}

/** The machine in use and its keys. It changes with the machine; what a key changes is in `calculator.live`. */
export interface ShownCalculator {
  readonly calculator: Calculator;
  readonly pressKey: (key: string) => void;
  readonly flashes: KeyFlashes;
  /** The last keys, oldest first. */
  readonly keyLog: { readonly current: readonly KeyLogEntry[] };
  readonly openHelp: HelpOverlay["open"];
  /** Plays a method key by key. */
  readonly tryMethod: HelpOverlay["tryMethod"];
  readonly played: HelpOverlay["played"];
  /** Explain the keys of every drawn keypad. */
  readonly keypadProps: HelpOverlay["keypadProps"];
}

export const PageContext = createContext<Page | null>(null);
export const CalculatorContext = createContext<ShownCalculator | null>(null);

export function usePage(): Page {
  const page = useContext(PageContext);
  invariant(page, "The calculator page is missing around this component");
  return page;
}

/** What every drawn keypad of the page reports to and follows. */
export function useKeys(): ShownCalculator {
  const shown = useContext(CalculatorContext);
  invariant(shown, "The calculator page is missing around this component");
  return shown;
}

export function useShownCalculator(): Calculator {
  return useKeys().calculator;
}

/** The screen of the machine in use: its user is drawn again with every key. */
export function useScreen(): Screen | null {
  return useLive(useShownCalculator().live, (record) => record.screen);
}

export function useHistory(): readonly HistoryEntry[] {
  return useLive(useShownCalculator().live, (record) => record.history);
}
