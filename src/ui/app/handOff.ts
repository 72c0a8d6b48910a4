import { useCallback, useEffect, useState } from "react";
import { translate } from "../services/translation.ts";
import type { Calculator } from "./host/useCalculator.ts";

/** Something that another page or sheet gives to a model, which may still have to load. */
export interface HandOff {
  readonly model: string;
  /** False when the machine can't take it. */
  readonly give: (calculator: Calculator) => boolean;
}

/** What to do with a hand-off: the previous machine, still shown while its model loads, must not get it. */
export function handOffStep(
  { model }: HandOff,
  wanted: string,
  { modelId, status }: Pick<Calculator, "modelId" | "status">,
): "wait" | "give" | "drop" {
  // The person has chosen another model meanwhile, or this one doesn't load.
  if (model !== wanted || (modelId === model && status === "error")) return "drop";
  return modelId === model && status === "ready" ? "give" : "wait";
}

/** Answers the function that hands something over as soon as its model is ready; the latest one counts. */
export function useHandOff(
  calculator: Calculator,
  wanted: string,
  showToast: (text: string) => void,
): (handOff: HandOff) => void {
  const [waiting, setWaiting] = useState<HandOff | null>(null);
  useEffect(() => {
    const step = waiting ? handOffStep(waiting, wanted, calculator) : "wait";
    if (!waiting || step === "wait") return;
    setWaiting(null);
    if (step === "give" && !waiting.give(calculator)) showToast(translate("toast.noInput"));
  }, [waiting, wanted, calculator, showToast]);
  return useCallback((handOff: HandOff) => setWaiting(handOff), []);
}
