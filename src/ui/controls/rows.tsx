/*
 * Lays out rows that begin with a label and an optional hint, followed by whatever the caller
 * supplies or by a switch.
 */
import type { ReactNode } from "react";
import "./controls.css";
import "./rows.css";

interface RowWords {
  readonly label: string;
  readonly hint?: string;
}

/**
 * A missing or empty hint adds no small element.
 */
function Words({ label, hint }: RowWords) {
  return (
    <span className="row-words">
      {label}
      {hint && <small>{hint}</small>}
    </span>
  );
}

export interface RowProps extends RowWords {
  readonly children?: ReactNode;
}

/** Words, then a control or a value. */
export function Row({ children, ...words }: RowProps) {
  return (
    <div className="row">
      <Words {...words} />
      {children}
    </div>
  );
}

export interface ToggleRowProps extends RowWords {
  readonly checked: boolean;
  readonly onChange: (checked: boolean) => void;
}

/** A switch whose whole row can be pressed. */
export function ToggleRow({ checked, onChange, ...words }: ToggleRowProps) {
  return (
    <label className="row toggle-row">
      <Words {...words} />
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
