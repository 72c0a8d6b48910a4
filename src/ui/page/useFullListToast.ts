import { useEffect } from "react";
import { useStableCallback } from "../stable.ts";
import { useToast, warningTime } from "./toast.tsx";

/** Also warns when a list such as My graphs has no more room for one of its entries, which `words` names. */
export function useFullListToast(
  onRemoved: (listener: (title: string) => void) => () => void,
  words: (title: string) => string,
): ReturnType<typeof useToast> {
  const [shown, showToast] = useToast();
  const warn = useStableCallback((title: string) => {
    // Behind what the command that needed the room has to say.
    queueMicrotask(() => showToast(words(title), undefined, warningTime));
  });
  useEffect(() => onRemoved(warn), [onRemoved, warn]);
  return [shown, showToast];
}
