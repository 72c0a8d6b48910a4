/*
 * Draws a labelled switch that keeps no state of its own: a press only reports the new value to
 * onChange, and the switch moves when the caller passes it back as checked.
 */
import "./controls.css";

export interface ToggleRowProps {
  readonly label: string;
  /**
   * Missing or empty, it adds no small text.
   */
  readonly hint?: string;
  readonly checked: boolean;
  readonly onChange: (checked: boolean) => void;
}

/** A switch whose whole row can be pressed. */
export function ToggleRow({ label, hint, checked, onChange }: ToggleRowProps) {
  return (
    <label className="row toggle-row">
      <span className="row-words">
        {label}
        {hint && <small>{hint}</small>}
      </span>
      <input
        type="checkbox"
        role="switch"
        className="switch"
        checked={checked}
        aria-checked={checked}
        onChange={(event) => onChange(event.target.checked)}
      />
    </label>
  );
}
