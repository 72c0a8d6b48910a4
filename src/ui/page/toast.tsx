import { useCallback, useEffect, useState } from "react";
import { onStoringFailed } from "../services/storage.ts";
import { translate } from "../services/translation.ts";
import "./toast.css";

const toastTime = 2200;
/** For what nobody expects and everybody has to read. */
const warningTime = 10_000;

/**
 * The text on show, and the function that shows another one for a moment. Also warns when the page's work can no
 * longer be stored.
 */
export function useToast(): [string | null, (text: string) => void] {
  const [text, setText] = useState<string | null>(null);
  const show = useCallback((next: string, time: number) => {
    setText(next);
    setTimeout(() => setText((shown) => (shown === next ? null : shown)), time);
  }, []);
  const showToast = useCallback((next: string) => show(next, toastTime), [show]);
  useEffect(() => onStoringFailed(() => show(translate("storage.failed"), warningTime)), [show]);
  return [text, showToast];
}

export function Toast({ text }: { readonly text: string | null }) {
  // The element stays, since screen readers announce a change inside it and not its arrival.
  return (
    <div className="toast" role="status">
      {text !== null && <span key={text}>{text}</span>}
    </div>
  );
}
