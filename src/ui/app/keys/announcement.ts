import { useEffect, useRef, useState } from "react";
import { screenNews } from "../../display/index.ts";
import type { ActiveCalculator } from "../host/machineHost.ts";

const announceDelay = 260;

/** Speaks what has changed on the display, once a burst of presses or a long calculation is over. */
export function useAnnouncement({ modelId, screen }: ActiveCalculator): string {
  const [text, setText] = useState("");
  const heard = useRef({ modelId, screen });
  useEffect(() => {
    const before = heard.current;
    if (!screen) return;
    if (!before.screen || before.modelId !== modelId) {
      heard.current = { modelId, screen };
      return;
    }
    const timer = setTimeout(() => {
      const news = before.screen ? screenNews(screen, before.screen) : "";
      heard.current = { modelId, screen };
      // The same text twice is made to differ, or it would be read once.
      if (news) setText((last) => (news === last ? `${news}\u00a0` : news));
    }, announceDelay);
    return () => clearTimeout(timer);
  }, [modelId, screen]);
  return text;
}
