/*
 * Shows one formula sheet at a time, with a control to switch sheets and a button to print. The
 * chosen id lives in React state for rendering and in a module variable that seeds the state on
 * the next mount. Controls carry the print-hidden class, while titles, formulas and the closing
 * note don't.
 */
import { useState } from "react";
import { fitWidth } from "../../ui/math/index.ts";
import { TexMath } from "../../ui/math/TexMath.tsx";
import type { EntryProps } from "../library/entries.tsx";
import { labText } from "../strings/labText.ts";
import { SegmentedControl } from "../widgets/fields.tsx";
import { formulaSheets, type SheetRow } from "./content/index.ts";
import "./sheets.css";

/** Stays while other entries are open, and until the page is loaded anew. */
let lastSheet = formulaSheets[0]!.id;

interface FormulaRowProps {
  readonly row: SheetRow;
  /**
   * Without it no row gets a button, even one that has a link.
   */
  readonly onOpen?: (id: string) => void;
}

function FormulaRow({ row: { latex, label, link, of }, onOpen }: FormulaRowProps) {
  // Puts the subject before the label where a row has one, since labels such as area recur within
  // a section. The same name completes the button's aria-label, so that equal-looking buttons can
  // be told apart.
  const name = of ? `${labText(of)} · ${labText(label)}` : labText(label);
  return (
    <li>
      <small>{name}</small>
      {link && onOpen && (
        <button
          type="button"
          className="btn link print-hidden"
          aria-label={labText("ui.cardOpen", { name })}
          onClick={() => onOpen(link)}
        >
          {labText("sheet.open")} <span aria-hidden="true">›</span>
        </button>
      )}
      <div ref={fitWidth} className="sheets-formula" dir="ltr">
        <TexMath latex={latex} display />
      </div>
    </li>
  );
}

/** Quick-reference sheets, to read here or to print. */
export default function Sheets({ onOpen }: EntryProps) {
  const [shownId, setShownId] = useState(lastSheet);
  // Falls back to the first sheet if the id matches none, so the code below can rely on a sheet.
  const shown = formulaSheets.find(({ id }) => id === shownId) ?? formulaSheets[0]!;
  // Both writes are needed: the variable alone would not render again, and the state alone would
  // be lost on unmount.
  const choose = (id: typeof shownId) => {
    lastSheet = id;
    setShownId(id);
  };
  return (
    <div className="sheets">
      <p className="print-hidden">{labText("sheet.intro")}</p>
      <div className="print-hidden">
        <SegmentedControl
          label={labText("sheet.choose")}
          value={shown.id}
          options={formulaSheets.map(({ id, name }) => ({ v: id, label: labText(name) }))}
          onChange={choose}
        />
      </div>
      <div className="sheets-title">
        <h2>{labText(shown.name)}</h2>
        <button type="button" className="btn print-hidden" onClick={() => window.print?.()}>
          {labText("sheet.print")}
        </button>
      </div>
      <div className="sheets-sections">
        {shown.sections.map(({ title, rows }) => (
          <section key={title}>
            <h3>{labText(title)}</h3>
            <ul>
              {rows.map((row) => (
                <FormulaRow key={`${row.of} ${row.label}`} row={row} onOpen={onOpen} />
              ))}
            </ul>
          </section>
        ))}
      </div>
      <p className="sheets-note">{labText("sheet.disclaimer")}</p>
    </div>
  );
}
