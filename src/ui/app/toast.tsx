import { useCallback, useState } from "react";
import "./toast.css";

const toastTime = 2200;

/** The text on show, and the function that shows another one for a moment. */
export function useToast(): [string | null, (text: string) => void] {
  const [text, setText] = useState<string | null>(null);
  const showToast = useCallback((next: string) => {
    setText(next);
    setTimeout(() => setText((shown) => (shown === next ? null : shown)), toastTime);
  }, []);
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
