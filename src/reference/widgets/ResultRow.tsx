/*
 * Renders one result as a list item: its label and value on the first line, its formula and
 * buttons on the second. The row keeps no state. Its parent says which row is active and gets the
 * clicks through `actions`, whose `calculate` may be missing while `showKeys` may not.
 */
import type { ReactNode } from "react";
import { scrollStop } from "../../ui/controls/scrollStop.ts";
import { TexMath } from "../../ui/math/TexMath.tsx";
import { labText } from "../strings/labText.ts";
import "./results.css";

export interface ResultRowProps {
  readonly label: string;
  /**
   * An empty text draws no formula either, since the check is for truthiness.
   */
  readonly latex?: string;
  readonly value: ReactNode;
  /** Its keys are on show. */
  readonly isActive: boolean;
  readonly isSecondary?: boolean;
  /** The value is a word that says why there is none. */
  readonly lacksValue?: boolean;
  /** What the buttons do; without it the row has none. */
  readonly actions?: { readonly showKeys: () => void; readonly calculate?: () => void };
}

/** A computed quantity with its way to the calculator. */
export function ResultRow(props: ResultRowProps) {
  // Without `actions.calculate` its button stays in place but is disabled.
  const { label, latex, value, isActive, isSecondary, lacksValue, actions } = props;
  // Flags that are false or undefined are filtered out before joining, so an active secondary row
  // reads "lab-result is-active is-sub".
  const look = ["lab-result", isActive && "is-active", isSecondary && "is-sub", lacksValue && "lacks-value"];
  return (
    <li className={look.filter(Boolean).join(" ")}>
      <div className="lab-result-line">
        <strong dir="auto">{label}</strong>
        <output dir="auto" aria-label={`${label} ${labText("ui.result")}`}>
          {value}
        </output>
      </div>
      <div className="lab-result-line">
        {latex && (
          <span ref={scrollStop} className="lab-formula" dir="ltr">
            <TexMath latex={latex} />
          </span>
        )}
        {actions && (
          <span className="lab-result-actions">
            <button type="button" className="btn" aria-pressed={isActive} onClick={actions.showKeys}>
              {labText("ui.showKeys")}
            </button>
            <button
              type="button"
              className="btn primary"
              aria-label={labText("ui.calculateAria", { name: label })}
              disabled={!actions.calculate}
              onClick={actions.calculate}
            >
              {labText("ui.calculate")}
            </button>
          </span>
        )}
      </div>
    </li>
  );
}
