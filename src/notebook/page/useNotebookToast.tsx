/*
 * Holds the message that the notebook page shows for a while, and draws it. Messages come from the
 * page itself through the show function, and from two subscriptions that warn when storing fails
 * or a recent notebook had to go. They all pass through one function that replaces the current
 * message and starts a timer for the new one.
 */
import { useCallback, useEffect, useState } from "react";
import { isToastFocused } from "../../ui/page/toast.tsx";
import { onStoringFailed } from "../../ui/services/storage.ts";
import { translate } from "../../ui/services/texts.ts";
import { onRecentRemoved } from "../document/recentNotebooks.ts";

const SHOWN = 2400;
/** Long enough to find the button. */
const SHOWN_WITH_UNDO = 6000;
const SHOWN_WARNING = 10_000;

interface ShownToast {
  readonly message: string;
  readonly undo?: () => void;
}

export interface NotebookToast {
  readonly shown: ShownToast | null;
  readonly show: (message: string, undo?: () => void) => void;
  readonly hide: () => void;
}

/** One message at a time, perhaps with a way back. */
export function useNotebookToast(): NotebookToast {
  const [shown, setShown] = useState<ShownToast | null>(null);
  const showFor = useCallback((toast: ShownToast, time: number) => {
    setShown(toast);
    // Ends just its own toast, compared by identity, since timers of replaced toasts still run.
    // With one message at 0 ms and the next at 2000 ms, the first timer finds the second message
    // at 2400 ms and leaves it until 4400 ms. While the focus is in the toast, the wait starts
    // over, so that the button doesn't vanish under a keyboard user.
    const end = () => {
      if (isToastFocused()) setTimeout(end, time);
      else setShown((latest) => (latest === toast ? null : latest));
    };
    setTimeout(end, time);
  }, []);
  const show = useCallback(
    (message: string, undo?: () => void) => showFor({ message, undo }, undo ? SHOWN_WITH_UNDO : SHOWN),
    [showFor],
  );
  const hide = useCallback(() => setShown(null), []);
  useEffect(
    () => onStoringFailed(() => showFor({ message: translate("storage.failed") }, SHOWN_WARNING)),
    [showFor],
  );
  useEffect(
    () =>
      onRecentRemoved((title) => {
        const message = translate("nb.recentFull", { name: title || translate("nb.untitled") });
        // Behind what the command that needed the room has to say.
        queueMicrotask(() => showFor({ message }, SHOWN_WARNING));
      }),
    [showFor],
  );
  return { shown, show, hide };
}

/**
 * The key gives a different message a new span, while a repeated one keeps its element. The button
 * merely calls the undo function: the view can't hide the toast itself.
 */
export function NotebookToastView({ shown }: Pick<NotebookToast, "shown">) {
  // The element stays, since screen readers announce a change inside it and not its arrival.
  return (
    <div className="toast nb-toast" role="status">
      {shown && (
        <span key={shown.message}>
          {shown.message}
          {shown.undo && (
            <button type="button" className="nb-undo" onClick={shown.undo}>
              {translate("nb.undo")}
            </button>
          )}
        </span>
      )}
    </div>
  );
}
