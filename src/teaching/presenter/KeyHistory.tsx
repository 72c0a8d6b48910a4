import { useEffect, useRef } from "react";
import { translate } from "../../ui/services/texts.ts";
import type { KeyLogEntry } from "./presenterBus.ts";
import "../../ui/controls/controls.css";

export function KeyChip({ label, layer }: KeyLogEntry) {
  return (
    <kbd className={layer ? `key-chip key-chip-${layer}` : "key-chip"} dir="ltr">
      {label}
    </kbd>
  );
}

export interface KeyHistoryProps {
  readonly log: readonly KeyLogEntry[];
  readonly onClear: () => void;
}

/** The pressed keys from the first to the latest, for a class that writes them down. */
export function KeyHistory({ log, onClear }: KeyHistoryProps) {
  const list = useRef<HTMLOListElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a longer history has its newest key below the others
  useEffect(() => {
    const element = list.current;
    if (element) element.scrollTop = element.scrollHeight;
  }, [log]);
  return (
    <section className="presenter-log" aria-label={translate("presenter.keys")}>
      <header>
        <h2>{translate("presenter.keys")}</h2>
        <button type="button" className="btn" onClick={onClear}>
          {translate("presenter.clear")}
        </button>
      </header>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: without a pointer it is scrolled by keys */}
      <ol ref={list} tabIndex={0} aria-label={translate("presenter.keys")}>
        {log.map((entry) => (
          <li key={`${entry.at} ${entry.id}`}>
            <KeyChip {...entry} />
          </li>
        ))}
      </ol>
    </section>
  );
}
