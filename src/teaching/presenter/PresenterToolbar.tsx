/*
 * Renders the presenter's tools as toggle buttons and marks the bar as resting when neither
 * pointer nor keyboard has been used for a while.
 */
import { useEffect, useState } from "react";
import { type MessageKey, translate } from "../../ui/services/texts.ts";

const firstShownTime = 4000;
const shownTime = 3000;

/** True at first and for a while after each movement or key, so that the tools don't stay in the picture. */
function useRecentActivity(): boolean {
  const [isActive, setActive] = useState(true);
  useEffect(() => {
    const rest = () => setActive(false);
    // Shared by the first wait, each restart and the cleanup, so at most one timer is pending. A
    // movement at second 3 replaces the first wait, and the tools then rest at second 6.
    let timer = setTimeout(rest, firstShownTime);
    const stir = () => {
      setActive(true);
      clearTimeout(timer);
      timer = setTimeout(rest, shownTime);
    };
    window.addEventListener("pointermove", stir);
    // Listens in the capture phase, so a key counts even if an element further down stops the
    // event. Removal needs the same true to match.
    window.addEventListener("keydown", stir, true);
    return () => {
      clearTimeout(timer);
      window.removeEventListener("pointermove", stir);
      window.removeEventListener("keydown", stir, true);
    };
  }, []);
  return isActive;
}

export interface PresenterTool {
  readonly label: MessageKey;
  /** The computer key that does the same. */
  readonly keyCap: string;
  readonly title?: string;
  /**
   * Owned by the caller; the button only reports it through aria-pressed.
   */
  readonly pressed: boolean;
  readonly toggle: () => void;
}

export function PresenterToolbar({ tools }: { readonly tools: readonly PresenterTool[] }) {
  const isShown = useRecentActivity();
  return (
    <div
      className={isShown ? "presenter-tools" : "presenter-tools is-resting"}
      role="toolbar"
      aria-label={translate("presenter.tools")}
    >
      {tools.map(({ label, keyCap, title, pressed, toggle }) => (
        <button key={label} type="button" title={title} aria-pressed={pressed} onClick={toggle}>
          {translate(label)}
          <span aria-hidden="true">{keyCap}</span>
        </button>
      ))}
    </div>
  );
}
