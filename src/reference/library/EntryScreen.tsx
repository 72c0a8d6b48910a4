import { type ReactNode, useLayoutEffect, useRef } from "react";
import { labText } from "../strings/labText.ts";
import "./library.css";

export interface EntryScreenProps {
  readonly title: string;
  readonly onBack: () => void;
  readonly children: ReactNode;
}

/** What stands in place of the list once an entry is open. */
export function EntryScreen({ title, onBack, children }: EntryScreenProps) {
  const screen = useRef<HTMLDivElement>(null);
  const back = useRef<HTMLButtonElement>(null);
  // The button that opened this screen is gone, and the list may have been scrolled far down.
  useLayoutEffect(() => {
    screen.current?.scrollIntoView();
    back.current?.focus({ preventScroll: true });
  }, []);
  return (
    <div ref={screen}>
      <div className="library-header">
        <button ref={back} type="button" className="btn library-back print-hidden" onClick={onBack}>
          <span aria-hidden="true">‹</span> {labText("ui.back")}
        </button>
        <h2>{title}</h2>
      </div>
      {children}
    </div>
  );
}
