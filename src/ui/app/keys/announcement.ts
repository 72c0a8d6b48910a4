import { useCallback, useEffect, useRef, useState } from "react";
import type { Screen } from "../../../machines/screen.ts";
import { screenSummary } from "../../display/index.ts";

const announceDelay = 260;

/** Speaks a screen once a burst of presses is over, and only when its text has changed. */
export function useAnnouncement(): [string, (screen: Screen) => void] {
  const [text, setText] = useState("");
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const announce = useCallback((screen: Screen) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      const summary = screenSummary(screen);
      if (summary) setText(summary);
    }, announceDelay);
  }, []);
  return [text, announce];
}
