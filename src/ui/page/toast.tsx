import { useCallback, useEffect, useState } from "react";
import { onStoringFailed } from "../services/storage.ts";
import { translate } from "../services/translation.ts";
import "./toast.css";

const toastTime = 2200;
/** Long enough to find the button. */
const undoTime = 6000;
/** For what nobody expects and everybody has to read. */
export const warningTime = 10_000;

interface ShownToast {
  readonly text: string;
  readonly undo?: (() => void) | undefined;
}

/** Shows a text for a moment, perhaps with a way back. Answers the function that takes it away earlier. */
export type ShowToast = (text: string, undo?: () => void, time?: number) => () => void;

/** The text on show, and how to show another one. Also warns when the page's work can no longer be stored. */
export function useToast(): [ShownToast | null, ShowToast] {
  const [shown, setShown] = useState<ShownToast | null>(null);
  const showToast = useCallback<ShowToast>((text, undo, time = undo ? undoTime : toastTime) => {
    const next = { text, undo };
    const hide = () => setShown((latest) => (latest === next ? null : latest));
    setShown(next);
    const end = () => {
      // Its button mustn't go away under somebody who has reached it by keyboard.
      if (document.querySelector(".toast :focus")) setTimeout(end, time);
      else hide();
    };
    setTimeout(end, time);
    return hide;
  }, []);
  useEffect(
    () => onStoringFailed(() => showToast(translate("storage.failed"), undefined, warningTime)),
    [showToast],
  );
  return [shown, showToast];
}

export function Toast({ shown }: { readonly shown: ShownToast | null }) {
  // The element stays, since screen readers announce a change inside it and not its arrival.
  return (
    <div className="toast" role="status">
      {shown && (
        <span key={shown.text}>
          {shown.text}
          {shown.undo && (
            <button type="button" onClick={shown.undo}>
              {translate("grapher.undo")}
            </button>
          )}
        </span>
      )}
    </div>
  );
}
