import { useEffect } from "react";
import { publishPresenterState } from "../../teaching/index.ts";
import { modelName } from "../services/modelNames.ts";
import { useLanguage } from "../services/translation.ts";
import { useKeys, usePage, useScreen } from "./page.ts";

/**
 * Sending copies the whole screen, a graph with all its points. The person's own display comes first: without a delay
 * its frame would wait for the copy.
 */
const sendDelay = 50;

/** Tells every presenter what the calculator shows. */
export function PresenterFeed() {
  const { calculator, keyLog } = useKeys();
  const { pack, modelId } = calculator;
  const { skin } = usePage().settings;
  const screen = useScreen();
  const language = useLanguage();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the model's name is in the page's language
  useEffect(() => {
    if (!pack || !screen) return;
    const state = {
      type: "state" as const,
      modelId,
      modelName: modelName(modelId),
      family: pack.family,
      screenSpec: pack.screen,
      screen,
      lastKeys: keyLog.current,
      skin,
      at: Date.now(),
    };
    setTimeout(publishPresenterState, sendDelay, state);
  }, [pack, modelId, screen, skin, language, keyLog]);
  return null;
}
