/*
 * Shows a labelled figure, or a note in place of results.
 */
import type { ReactNode } from "react";
import "./widgets.css";

export interface StatReadoutProps {
  readonly label: ReactNode;
  readonly value: ReactNode;
}

/**
 * The value is isolated from the text around it, so right-to-left labels don't reorder its signs.
 */
export function StatReadout({ label, value }: StatReadoutProps) {
  return (
    <div className="lab-stat">
      <span>{label}</span>
      <strong>
        <bdi dir="ltr">{value}</bdi>
      </strong>
    </div>
  );
}

/** Stands in the place of results that can't be computed. */
export function ErrorNote({ children }: { readonly children: ReactNode }) {
  return (
    <p className="lab-error" role="status">
      {children}
    </p>
  );
}
