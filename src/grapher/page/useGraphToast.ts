import { useEffect } from "react";
import { useToast, warningTime } from "../../ui/page/toast.tsx";
import { translate } from "../../ui/services/texts.ts";
import { onSavedGraphRemoved } from "../document/storedGraphs.ts";

/** Also warns when My graphs has no more room for one of them. */
export function useGraphToast(): ReturnType<typeof useToast> {
  const [shown, showToast] = useToast();
  useEffect(
    () =>
      onSavedGraphRemoved((title) => {
        const text = translate("grapher.menu.full", { name: title || translate("grapher.untitled") });
        // Behind what the command that needed the room has to say.
        queueMicrotask(() => showToast(text, undefined, warningTime));
      }),
    [showToast],
  );
  return [shown, showToast];
}
