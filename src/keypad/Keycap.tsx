import { findKey, type KeyToken, keyTokens } from "../packs/keyLabels.ts";
import { SpokenLegend } from "./SpokenLegend.tsx";
import "./keycap.css";

const arrowIds = ["up", "down", "left", "right"];

export interface KeycapProps {
  readonly cap: KeyToken;
  readonly model: string;
  readonly active?: boolean;
}

/** One key of a key sequence, in the colours that it has on the keypad. */
export function Keycap({ cap, model, active }: KeycapProps) {
  const style = findKey(model, cap.id)?.style ?? (arrowIds.includes(cap.id) ? "nav" : "fn");
  const look = cap.layer ? `lg-${cap.layer}` : `k-${style}`;
  return (
    <kbd className={`keycap ${look}${active ? " active" : ""}`} data-key={cap.id}>
      <SpokenLegend text={cap.label} />
      {cap.base !== undefined && (
        <span className="keycap-base">
          <SpokenLegend text={cap.base} />
        </span>
      )}
    </kbd>
  );
}

/** Caps that stay on one line: a prefix with its key, or equal arrows. */
interface KeyRun {
  readonly caps: readonly KeyToken[];
  readonly start: number;
  readonly end: number;
}

/** From here on a reader no longer counts the arrows of a row at a glance. */
const LONG_RUN = 5;

function keyRuns(tokens: readonly KeyToken[]): KeyRun[] {
  const runs: KeyRun[] = [];
  for (let start = 0; start < tokens.length; ) {
    const first = tokens[start]!;
    let end = start + 1;
    if (first.prefix && end < tokens.length) end += 1;
    // Arrows are told by their number. Digits stand one by one, as they are read.
    else if (arrowIds.includes(first.id) && !first.layer) {
      while (tokens[end]?.id === first.id) end += 1;
      if (end - start < LONG_RUN) end = start + 1;
    }
    runs.push({ caps: first.prefix ? tokens.slice(start, end) : [first], start, end });
    start = end;
  }
  return runs;
}

export interface KeySequenceProps {
  readonly model: string;
  /** Key ids, or chords such as "2nd+sin". */
  readonly keys: readonly string[];
  /** Position of the highlighted cap. */
  readonly active?: number;
}

export function KeySequence({ model, keys, active }: KeySequenceProps) {
  return (
    <span className="key-sequence">
      {keyRuns(keyTokens(model, keys)).map(({ caps, start, end }) => (
        <span key={start} className="key-run">
          {caps.map((cap, index) => {
            const isActive =
              caps.length > 1
                ? active === start + index
                : active !== undefined && active >= start && active < end;
            return <Keycap key={index} cap={cap} model={model} active={isActive} />;
          })}
          {end - start > caps.length && ` × ${end - start}`}
        </span>
      ))}
    </span>
  );
}
