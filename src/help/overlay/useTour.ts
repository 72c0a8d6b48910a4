import { useEffect, useState } from "react";
import type { ModelFamily } from "../../packs/pack.ts";
import { readJson, writeJson } from "../../ui/services/storage.ts";
import { useStableCallback } from "../../ui/stable.ts";
import { useOnceUncovered } from "./useOnceUncovered.ts";

/** Who has begun to type goes on typing. */
const quietTime = 3000;

/** Each family's tour starts by itself once a visit, also when somebody comes back from another page. */
const startedFamilies = new Set<ModelFamily>();

const isSeen = (family: ModelFamily): boolean => readJson<unknown>(`tourSeen:${family}`, false) === true;

function useIsPageVisible(): boolean {
  const [isVisible, setVisible] = useState(() => document.visibilityState === "visible");
  useEffect(() => {
    const look = () => setVisible(document.visibilityState === "visible");
    document.addEventListener("visibilitychange", look);
    return () => document.removeEventListener("visibilitychange", look);
  }, []);
  return isVisible;
}

/** The tour of a calculator family, which starts at its first use when nothing else wants attention. */
export function useTour(current: ModelFamily, isFree: boolean) {
  const [family, setFamily] = useState<ModelFamily | null>(null);
  const isVisible = useIsPageVisible();
  const isDue = isFree && isVisible && family === null && !startedFamilies.has(current) && !isSeen(current);
  useOnceUncovered(isDue, quietTime, () => {
    startedFamilies.add(current);
    setFamily(current);
  });

  const start = useStableCallback(() => setFamily(current));
  const close = useStableCallback(() => setFamily(null));
  /** It doesn't come again by itself. */
  const markSeen = useStableCallback(() => {
    if (family) writeJson(`tourSeen:${family}`, true);
    close();
  });
  return { family, start, close, markSeen };
}
