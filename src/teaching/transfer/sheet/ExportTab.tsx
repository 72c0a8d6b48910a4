/*
 * Offers the calculator's lists and, while its screen shows a table, that table as CSV. The lists
 * are read once; the ticks select among them, and the same selection feeds both the saved file and
 * the clipboard. Both ways report to the user through the toast.
 */
import { useState } from "react";
import { copyForSpreadsheets } from "../../../ui/services/copyForSpreadsheets.ts";
import { fileSlug } from "../../../ui/services/files.ts";
import { translate } from "../../../ui/services/texts.ts";
import { listRows, listsToCsv, tableToCsv } from "../delimited/index.ts";
import { Note, saveAndTell, TickBox } from "./parts.tsx";
import type { ExchangeInputs } from "./sheetInputs.ts";

const csvType = { type: "text/csv;charset=utf-8" };

/** The calculator's lists, and a table that it shows, as CSV. */
export function ExportTab({ machine, modelName, screen, toast }: ExchangeInputs) {
  // The initializer runs on the first render only, so names, counts and exported values stay as
  // they were when the tab was mounted. A machine without getLists counts as one without lists.
  const [lists] = useState(() => Object.entries(machine.getLists?.() ?? {}));
  // Lists with values start ticked. Empty ones are shown too, but the user has to tick them.
  const [ticked, setTicked] = useState<ReadonlySet<string>>(
    () => new Set(lists.filter(([, values]) => values.length > 0).map(([name]) => name)),
  );
  const slug = fileSlug(modelName);
  const save = (name: string, csv: string) =>
    saveAndTell(`${slug}-${name}.csv`, new Blob([csv], csvType), toast);

  // Filtering the lists, not the ticks, keeps the calculator's order however the boxes were
  // clicked. With nothing chosen, the every() below is true as well, so the note appears along
  // with the disabled buttons.
  const chosen = lists.filter(([name]) => ticked.has(name));
  const data = Object.fromEntries(chosen);
  const tick = (name: string, isTicked: boolean) => {
    const others = [...ticked].filter((other) => other !== name);
    // React needs a new Set to notice the change; altering the old one in place would not render
    // again.
    setTicked(new Set(isTicked ? [...others, name] : others));
  };
  const copy = async () => {
    // Other programs read the text, a spreadsheet takes the cells beside it.
    const isCopied = await copyForSpreadsheets(listsToCsv(data, false), listRows(data));
    toast(translate(isCopied ? "io.copied" : "io.copyFailed"));
  };

  const isTable = screen.kind === "table";
  return (
    <>
      {isTable && (
        <section className="io-card">
          <h3>{translate("io.tableScreen")}</h3>
          <button type="button" className="btn" onClick={() => save("table", tableToCsv(screen))}>
            {translate("io.exportTable")}
          </button>
        </section>
      )}
      {lists.length === 0 && !isTable && <Note>{translate("io.noLists")}</Note>}
      {lists.length > 0 && (
        <section>
          <h3>{translate("io.exportLists")}</h3>
          <ul className="io-lists">
            {lists.map(([name, values]) => (
              <li key={name}>
                <TickBox checked={ticked.has(name)} onChange={(isTicked) => tick(name, isTicked)}>
                  <strong>{name}</strong>
                  <span className="io-hint">{translate("io.values", { n: values.length })}</span>
                </TickBox>
              </li>
            ))}
          </ul>
          {chosen.every(([, values]) => values.length === 0) && (
            <Note>{translate("io.nothingToExport")}</Note>
          )}
          <div className="io-line">
            <button
              type="button"
              className="btn primary"
              disabled={chosen.length === 0}
              onClick={() => save("lists", listsToCsv(data))}
            >
              {translate("io.saveCsv")}
            </button>
            <button type="button" className="btn" disabled={chosen.length === 0} onClick={copy}>
              {translate("io.copyCsv")}
            </button>
          </div>
        </section>
      )}
    </>
  );
}
