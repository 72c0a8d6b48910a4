import { findKey, type KeyToken, keyTokens } from "../packs/keyLabels.ts";
import { Legend } from "./Legend.tsx";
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
      <Legend text={cap.label} />
      {cap.base !== undefined && (
        <span className="keycap-base">
          <Legend text={cap.base} />
        </span>
      )}
    </kbd>
  );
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
      {keyTokens(model, keys).map((cap, index) => (
        <Keycap key={index} cap={cap} model={model} active={index === active} />
      ))}
    </span>
  );
}
