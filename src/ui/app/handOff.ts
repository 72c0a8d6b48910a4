import { useCallback, useEffect, useState } from "react";
import type { GraphSpec } from "../../machines/contract.ts";
import { readJson, removeKey } from "../services/storage.ts";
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

const longestAge = 600_000;

function isGraphSpec(value: unknown): value is GraphSpec {
  const { mode, fns } = (value ?? {}) as { mode?: unknown; fns?: unknown };
  return (
    ["func", "par", "pol"].includes(String(mode)) &&
    Array.isArray(fns) &&
    fns.every((row) => typeof row?.expr === "string")
  );
}

/** The graph that the graph canvas left for the handheld, unless it is old or for another model. */
export function graphOfHandOff(left: unknown, now: number): GraphSpec | null {
  const { at, model, spec } = (left ?? {}) as { at?: unknown; model?: unknown; spec?: unknown };
  const isFresh = typeof at === "number" && now - at <= longestAge;
  return isFresh && model === "ti84" && isGraphSpec(spec) ? spec : null;
}

/** Takes the graph out of the storage. */
export function takeGraphHandOff(): GraphSpec | null {
  const left = readJson<unknown>("graph:handoff", null);
  if (left !== null) removeKey("graph:handoff");
  return graphOfHandOff(left, Date.now());
}
