import type { ReactNode } from "react";
import "./layout.css";

export interface ChipsProps {
  /** Spoken only. */
  readonly label: string;
  readonly children: ReactNode;
}

/** Small buttons that belong together, such as examples to try. */
export function Chips({ label, children }: ChipsProps) {
  return (
    <fieldset className="lab-chips" aria-label={label}>
      {children}
    </fieldset>
  );
}
