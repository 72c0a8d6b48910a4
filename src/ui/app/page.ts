import { createContext, useContext } from "react";
import { invariant } from "../../base/invariant.ts";
import type { KeypadProps } from "../../keypad/index.ts";
import type { ModelFamily } from "../../packs/pack.ts";
import type { ExamState } from "../../teaching/index.ts";
import type { LayoutKind } from "../display/index.ts";
import type { Calculator } from "./host/useCalculator.ts";
import type { FlashRequest } from "./keys/useKeyRoad.ts";
import type { LayoutMode, StoredSettings } from "./settings.ts";

export type SheetName = "models" | "history" | "settings";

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
  /** False until the class picker has been closed once. */
  readonly onboarded: boolean;
  readonly setOnboarded: (onboarded: boolean) => void;
  /** The history entry whose explanation is open, in a sheet or on the page of a dual-screen device. */
  readonly stepsInput: string | null;

  /** True when the model became current; otherwise a toast has said why not. */
  readonly selectModel: (id: string) => boolean;
  readonly selectFamily: (family: ModelFamily) => void;
  readonly showToast: (text: string) => void;
  /** Types an expression into the calculator, into another model's if one is named. */
  readonly calculate: (expression: string, model?: string) => void;
  readonly reuse: (text: string) => void;
  readonly showSteps: (input: string | null) => void;
  readonly resetCalculator: () => void;
}

/** The machine in use and its keys: a new record after every key. */
export interface ShownCalculator {
  readonly calculator: Calculator;
  readonly pressKey: (key: string) => void;
  readonly flash: FlashRequest | null;
}

export const PageContext = createContext<Page | null>(null);
export const CalculatorContext = createContext<ShownCalculator | null>(null);

export function usePage(): Page {
  const page = useContext(PageContext);
  invariant(page, "The calculator page is missing around this component");
  return page;
}

export function useShownCalculator(): Calculator {
  const shown = useContext(CalculatorContext);
  invariant(shown, "The calculator page is missing around this component");
  return shown.calculator;
}

/** What every drawn keypad of the page reports to and follows. */
export function useKeypadFeed(): Pick<KeypadProps, "onPress" | "layer" | "flash" | "haptics"> {
  const { haptics } = usePage().settings.prefs;
  const shown = useContext(CalculatorContext);
  invariant(shown, "The calculator page is missing around this component");
  const ind = shown.calculator.screen?.ind;
  const layer = ind?.shift ? "shift" : ind?.alpha ? "alpha" : undefined;
  return { onPress: shown.pressKey, layer, flash: shown.flash, haptics };
}
