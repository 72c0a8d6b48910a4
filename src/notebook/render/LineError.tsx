/*
 * Shows an error message in a paragraph that screen readers announce.
 */
import type { ReactNode } from "react";

export function LineError({ children }: { readonly children: ReactNode }) {
  return (
    <p className="nb-err" role="alert">
      {children}
    </p>
  );
}
