/*
 * Offers sample notebooks, a new one, a file to open and the notebooks that were open before. The
 * sheet opens nothing itself: each choice goes to a callback of the owner. Its only state is the
 * list of recent notebooks, read when the sheet is mounted and again after one of them is chosen.
 */
import { useState } from "react";
import { PlusIcon } from "../../ui/icons/index.ts";
import { WholeFormulas } from "../../ui/math/WholeFormulas.tsx";
import { preferredLocale, translate } from "../../ui/services/texts.ts";
import { Sheet } from "../../ui/sheet/index.ts";
import type { NotebookDoc } from "../document/notebook.ts";
import { firstLineOf, type RecentEntry, readRecentNotebooks } from "../document/recentNotebooks.ts";
import { sampleNotebooks } from "../document/samples.ts";

export interface ExamplesSheetProps {
  /** The notebook that is open isn't offered. */
  readonly currentKey: string;
  /**
   * The sheet is rendered as open at all times, so the owner closes it by no longer rendering it.
   */
  readonly onClose: () => void;
  /**
   * Gets a notebook that is built at the click, so two clicks on a sample call its build twice.
   */
  readonly onSample: (notebook: NotebookDoc) => void;
  readonly onNew: () => void;
  readonly onOpenFile: () => void;
  readonly onRecent: (entry: RecentEntry) => void;
}

/** Notebooks to start from, and those that were open before. */
export function ExamplesSheet(props: ExamplesSheetProps) {
  // The function itself is passed, not its result, so React reads the stored list once at mounting
  // and not at every render. Changes made elsewhere meanwhile don't show.
  const [recent, setRecent] = useState(readRecentNotebooks);
  // Filtered at each render and not in the state, so another currentKey takes effect without
  // reading the list again.
  const offered = recent.filter(({ key }) => key !== props.currentKey);
  const dates = new Intl.DateTimeFormat(preferredLocale(), { dateStyle: "medium" });
  return (
    <Sheet open onClose={props.onClose} title={translate("nb.examples")} wide>
      <p className="nb-intro">{translate("nb.examplesIntro")}</p>
      <div className="nb-cards">
        {sampleNotebooks.map(({ id, build }) => (
          <button key={id} type="button" className="card-button" onClick={() => props.onSample(build())}>
            <strong>{translate(`nb.ex.${id}.title`)}</strong>
            <span>{translate(`nb.ex.${id}.desc`)}</span>
          </button>
        ))}
      </div>
      <div className="nb-buttons">
        <button type="button" className="btn" onClick={props.onNew}>
          <PlusIcon size={18} />
          {translate("nb.new")}
        </button>
        <button type="button" className="btn" onClick={props.onOpenFile}>
          {translate("nb.open")}
        </button>
      </div>
      {offered.length > 0 && (
        <section className="nb-menu">
          <h3>{translate("nb.recent")}</h3>
          {offered.map((entry) => (
            <button
              key={entry.key}
              type="button"
              className="command-button"
              onClick={() => {
                // The list is read again straight after this call, so only what onRecent changes
                // before it returns is seen; a removal that happens later stays invisible until
                // the next reading.
                props.onRecent(entry);
                // An entry that can't be read has gone.
                setRecent(readRecentNotebooks());
              }}
            >
              {entry.title ? (
                <span dir="auto">
                  <WholeFormulas>{entry.title}</WholeFormulas>
                </span>
              ) : (
                <span className="nb-untitled">
                  {translate("nb.untitled")} <span dir="auto">{firstLineOf(entry)}</span>
                </span>
              )}
              <small>{dates.format(entry.at)}</small>
            </button>
          ))}
        </section>
      )}
    </Sheet>
  );
}
