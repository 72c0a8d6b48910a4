/*
 * Shows the key sequence of one calculation, with a tab for each family of calculators. The chosen
 * family is the panel's own state and selects the list from `keys`; the hints around the list come
 * from the caller, except the one on the way of entry, which depends on the family.
 */
import { useId, useState } from "react";
import { type KeyFamily, type Keystrokes, keyFamilies } from "../formula/index.ts";
import { labText } from "../strings/labText.ts";
import "./results.css";

export interface KeysPanelProps {
  /** What the keys compute. */
  readonly name: string;
  readonly expr: string;
  readonly keys: Keystrokes;
  /** What has to be known before the first key, such as the angle mode. */
  readonly hint?: string;
  /** The same for the Classic keys alone. */
  readonly classicHint?: string;
}

/** How a calculation is keyed on each family of calculators. */
export function KeysPanel({ name, expr, keys, hint, classicHint }: KeysPanelProps) {
  // Starts again at "classic" whenever the panel is mounted anew, as in `FormulaResults`, which
  // keys it by the row.
  const [family, setFamily] = useState<KeyFamily>("classic");
  const panel = useId();
  // May be empty, for example when `FormulaResults` could not derive keys from the expression; a
  // note then replaces the list.
  const sequence = keys[family];
  return (
    <section className="lab-keys" aria-label={labText("ui.keys")}>
      <h3>{labText("ui.keysFor", { name })}</h3>
      <code dir="ltr" aria-hidden="true">
        {expr}
      </code>
      <div className="segments" role="tablist">
        {keyFamilies.map((candidate) => (
          <button
            key={candidate}
            type="button"
            role="tab"
            aria-selected={candidate === family}
            aria-controls={panel}
            onClick={() => setFamily(candidate)}
          >
            {labText(`ui.tab.${candidate}`)}
          </button>
        ))}
      </div>
      <div id={panel} role="tabpanel" aria-label={labText(`ui.tab.${family}`)}>
        {hint && <p>{hint}</p>}
        {sequence.length > 0 ? (
          <>
            <ol dir="ltr">
              {sequence.map((key, place) => (
                <li key={place}>
                  <kbd>{key}</kbd>
                </li>
              ))}
            </ol>
            <p>{labText(family === "rpn" ? "ui.keysHint.rpn" : "ui.keysHint.infix")}</p>
          </>
        ) : (
          <p>{labText("tk.keys.none")}</p>
        )}
        {family === "classic" && classicHint && <p>{classicHint}</p>}
      </div>
    </section>
  );
}
