import type { HistoryEntry } from "../../../../machines/contract.ts";
import { translate, useLanguage } from "../../../services/texts.ts";
import { HistoryPanel } from "../../history/HistoryPanel.tsx";
import { StepsPanelOnDemand } from "../../steps/StepsPanelOnDemand.ts";
import { Scratchpad } from "./Scratchpad.tsx";
import "./duo.css";

export interface DuoBookPageProps {
  readonly width: number;
  /** Null while an exam practice forbids the history. */
  readonly entries: readonly HistoryEntry[] | null;
  /** The machine accepts typed input. */
  readonly canReuse: boolean;
  readonly onReuse: (text: string) => void;
  /** The input whose explanation is open. */
  readonly stepsInput: string | null;
  /** Missing while explanations are not offered. */
  readonly onSteps?: (input: string) => void;
  readonly onCloseSteps: () => void;
}

function Explanation({ input, onClose }: { readonly input: string; readonly onClose: () => void }) {
  return (
    <section className="duo-steps" aria-label={translate("steps.title")}>
      <header>
        <h2>{translate("steps.title")}</h2>
        <button type="button" className="btn" onClick={onClose}>
          {translate("duo.backToHistory")}
        </button>
      </header>
      <StepsPanelOnDemand input={input} />
    </section>
  );
}

/** The left page of a device held like a book: the history or an explanation, above paper for working by hand. */
export function DuoBookPage(props: DuoBookPageProps) {
  useLanguage();
  const { width, entries, stepsInput, onSteps, onCloseSteps } = props;
  return (
    <aside className="duo-book" aria-label={translate("duo.bookPage")} style={{ width }}>
      {entries && (
        <div className="duo-book-top">
          {stepsInput !== null ? (
            <Explanation input={stepsInput} onClose={onCloseSteps} />
          ) : (
            <>
              <HistoryPanel
                entries={entries}
                canReuse={props.canReuse}
                onReuse={props.onReuse}
                docked
                onSteps={onSteps}
              />
              {onSteps && entries.length > 0 && <p>{translate("duo.stepsHint")}</p>}
            </>
          )}
        </div>
      )}
      <Scratchpad />
    </aside>
  );
}
