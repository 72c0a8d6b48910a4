import { useEffect } from "react";
import { useToast, warningTime } from "../../ui/page/toast.tsx";
import { translate } from "../../ui/services/texts.ts";
import { onRecentRemoved } from "../document/recentNotebooks.ts";

/** Also warns when the list of recent notebooks has no more room for one. */
export function useNotebookToast(): ReturnType<typeof useToast> {
  const [shown, showToast] = useToast();
  useEffect(
    () =>
      onRecentRemoved((title) => {
        const text = translate("nb.recentFull", { name: title || translate("nb.untitled") });
        // Behind what the command that needed the room has to say.
        queueMicrotask(() => showToast(text, undefined, warningTime));
      }),
    [showToast],
  );
  return [shown, showToast];
}
