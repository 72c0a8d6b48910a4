/*
 * Draws one key of the keypad as a button with its cap, its label and its shift and alpha legends.
 * The placed key and the shared metrics give the room of the button, and the room gives the cap
 * and the font sizes. Presses go through useKeyPress to the caller's press. The visible texts are
 * hidden from screen readers, which get the name and the description instead.
 */
import { type CSSProperties, memo } from "react";
import type { PlacedKey } from "./geometry.ts";
import { capMetrics, type KeypadMetrics, type KeyRoom, keyBox } from "./keyMetrics.ts";
import { Legend } from "./Legend.tsx";
import { useKeyPress } from "./useKeyPress.ts";

/** Held down, they enter again and again. */
export const repeatingKeys = new Set(["del", "back", "bksp", "backspace", "left", "right", "up", "down"]);

export interface KeyButtonProps {
  readonly placed: PlacedKey;
  readonly metrics: KeypadMetrics;
  /** Where the alpha legend stands; the shift legend is always above the cap. */
  readonly alphaBelow: boolean;
  readonly name: string;
  /** What the key does instead while a layer is armed. */
  readonly description?: string;
  readonly isTabStop: boolean;
  /** Only of a key that arms a layer: whether it has. */
  readonly isArmed?: boolean;
  readonly press: (id: string, byPointer: boolean) => void;
}

/**
 * The cast is needed because CSSProperties has no custom properties; what remains of the room goes
 * in as ordinary style values.
 */
function roomStyle({ above, below, ...rect }: KeyRoom): CSSProperties {
  const styles = { ...rect, "--key-band-above": `${above}px`, "--key-band-below": `${below}px` };
  return styles as CSSProperties;
}

/**
 * memo saves work only while placed, metrics and press keep their identity, which Keypad ensures
 * with useMemo and useCallback.
 */
export const KeyButton = memo(function KeyButton(props: KeyButtonProps) {
  const { placed, metrics, alphaBelow, name, description, isTabStop, isArmed, press } = props;
  const { key } = placed;
  const handlers = useKeyPress(key.id, repeatingKeys.has(key.id), press);
  const room = keyBox(placed, metrics);
  const cap = capMetrics(key, room, metrics, !alphaBelow);
  // Built once and put in one of two bands. Without an alpha legend it is falsy, so it opens no
  // band of its own.
  const alpha = key.alpha && (
    <span className="lg-alpha" style={{ fontSize: cap.alphaFont }}>
      <Legend text={key.alpha} />
    </span>
  );
  // An undefined isArmed leaves out aria-pressed, so an ordinary key isn't announced as a toggle.
  return (
    <button
      type="button"
      className={`key k-${key.style ?? "fn"}`}
      data-key={key.id}
      aria-label={name}
      aria-description={description}
      aria-pressed={isArmed}
      tabIndex={isTabStop ? 0 : -1}
      style={roomStyle(room)}
      {...handlers}
    >
      {(key.shift || (alpha && !alphaBelow)) && (
        <span className="key-legends above" aria-hidden="true">
          {key.shift && (
            <span className="lg-shift" style={{ fontSize: cap.shiftFont }}>
              <Legend text={key.shift} />
            </span>
          )}
          {!alphaBelow && alpha}
        </span>
      )}
      <span
        className="key-cap"
        aria-hidden="true"
        style={{ borderRadius: key.style === "menu" ? 999 : cap.radius }}
      />
      <span className="key-label" aria-hidden="true" style={{ fontSize: cap.labelFont }}>
        <Legend text={key.label} />
      </span>
      {alphaBelow && alpha && (
        <span className="key-legends below" aria-hidden="true">
          {alpha}
        </span>
      )}
    </button>
  );
});
