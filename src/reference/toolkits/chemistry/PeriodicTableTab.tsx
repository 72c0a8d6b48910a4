/*
 * Draws the periodic table as a grid of buttons, with a card of facts for the chosen element. Two
 * states are independent of each other: the chosen element fills the card, and the chosen category
 * only fades the others. Places and categories come ready from the element list, so nothing is
 * computed here. The card's button hands the symbol to the parent, which decides where it leads.
 */
import { useState } from "react";
import { labText } from "../../strings/labText.ts";
import { type ChemicalElement, ELEMENTS, type ElementCategory, elementCategories } from "./elements.ts";
import "./periodicTable.css";

/**
 * The list is in order of atomic number from 1, so index 5 holds number 6.
 */
const carbon = ELEMENTS[5]!;

interface ElementCardProps {
  readonly element: ChemicalElement;
  readonly onPick: (symbol: string) => void;
}

function ElementCard({ element, onPick }: ElementCardProps) {
  const { z, sym, massText, group, period, cat } = element;
  // Lanthanides and actinides have group 0, which is shown as a dash. The weight keeps its
  // brackets here, and they also decide whether the note about them appears below.
  const facts = [
    ["tk.pt.z", z],
    ["tk.pt.mass", `${massText} g/mol`],
    ["tk.pt.group", group || "—"],
    ["tk.pt.period", period],
    ["tk.pt.category", labText(`tk.pt.cat.${cat}`)],
  ] as const;
  return (
    <div className="element-card" aria-live="polite">
      <div className={`element-tile element-${cat}`} dir="ltr" aria-hidden="true">
        <small>{z}</small>
        <strong>{sym}</strong>
        <span>{massText}</span>
      </div>
      <div className="lab-flow">
        <h3>{labText(`el.${sym}`)}</h3>
        <dl className="lab-facts">
          {facts.map(([label, value]) => (
            <div key={label}>
              <dt>{labText(label)}</dt>
              <dd>
                <bdi>{value}</bdi>
              </dd>
            </div>
          ))}
        </dl>
        {massText.startsWith("[") && <p className="lab-note">{labText("tk.pt.bracket")}</p>}
        <button type="button" className="lab-chip" onClick={() => onPick(sym)}>
          {labText("tk.pt.useInMolar")}
        </button>
      </div>
    </div>
  );
}

export interface PeriodicTableTabProps {
  /** Takes a symbol to the molar masses. */
  readonly onPick: (symbol: string) => void;
}

export function PeriodicTableTab({ onPick }: PeriodicTableTabProps) {
  // Holds the object from the list itself, because the grid marks the pressed button by identity.
  // A copy with the same fields would leave no button pressed.
  const [chosen, choose] = useState(carbon);
  // Null fades nothing. Pressing the active category again returns to it.
  const [category, setCategory] = useState<ElementCategory | null>(null);
  return (
    <div className="lab-flow">
      <div className="element-scroller">
        <fieldset className="element-grid" dir="ltr" aria-label={labText("tk.pt.title")}>
          {ELEMENTS.map((element) => {
            // Column 3 of rows 6 and 7 stays free, since elements 57–71 and 89–103 have their
            // cells in rows 9 and 10. The two range labels after the buttons fill these gaps.
            const { z, sym, cat, col, row } = element;
            // A faded element can still be chosen; only its class changes.
            const isFaded = category !== null && cat !== category;
            return (
              <button
                key={z}
                type="button"
                className={`element-${cat}${isFaded ? " is-faded" : ""}`}
                style={{ gridColumn: col, gridRow: row }}
                aria-label={`${z} ${sym} ${labText(`el.${sym}`)}`}
                aria-pressed={element === chosen}
                onClick={() => choose(element)}
              >
                <small>{z}</small>
                {sym}
              </button>
            );
          })}
          <span style={{ gridColumn: 3, gridRow: 6 }} aria-hidden="true">
            57–71
          </span>
          <span style={{ gridColumn: 3, gridRow: 7 }} aria-hidden="true">
            89–103
          </span>
        </fieldset>
      </div>
      <fieldset className="lab-chips" aria-label={labText("tk.pt.categories")}>
        {elementCategories.map((cat) => (
          <button
            key={cat}
            type="button"
            className={`element-${cat}`}
            aria-pressed={cat === category}
            onClick={() => setCategory(cat === category ? null : cat)}
          >
            {labText(`tk.pt.cat.${cat}`)}
          </button>
        ))}
      </fieldset>
      <ElementCard element={chosen} onPick={onPick} />
    </div>
  );
}
