import { useEffect } from "react";
import { modelName } from "../services/modelNames.ts";
import { useLanguage } from "../services/translation.ts";
import { useKeys, usePage } from "./page.ts";

/**
 * Sending copies the whole screen, a graph with all its points. The person's own display comes first: without a delay
 * its frame would wait for the copy.
 */
const sendDelay = 50;

/** Without it there is nobody to tell. */
const withBus = (tell: (bus: typeof import("../../teaching/presenter/presenterBus.ts")) => void) => {
  import("../../teaching/presenter/presenterBus.ts").then(tell, () => {});
};

/** Tells every presenter what the calculator shows. It listens by itself: drawn with every key, it would delay the display. */
export function PresenterFeed() {
  const { calculator, keyLog } = useKeys();
  const { live } = calculator;
  const { skin } = usePage().settings;
  const language = useLanguage();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the model's name is in the page's language
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const send = () => {
      timer = undefined;
      const { modelId, pack, screen } = live.current();
      if (!pack || !screen) return;
      withBus(({ publishPresenterState }) =>
        publishPresenterState({
          type: "state",
          modelId,
          modelName: modelName(modelId),
          family: pack.family,
          screenSpec: pack.screen,
          screen,
          lastKeys: keyLog.current,
          skin,
          at: Date.now(),
        }),
      );
    };
    const sendSoon = () => {
      timer ??= setTimeout(send, sendDelay);
    };
    sendSoon();
    const stop = live.subscribe(sendSoon);
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [live, skin, language, keyLog]);
  useEffect(() => () => withBus(({ publishPresenterAway }) => publishPresenterAway()), []);
  return null;
}
