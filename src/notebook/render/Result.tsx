/*
 * Lays out one line of output: a sign chosen by isApprox, the result handed in as children, the
 * decimal companion where it is both wanted and present, and then the badge.
 */
import type { ReactNode } from "react";
import type { MathLine } from "../evaluate/cellOutput.ts";
import { ValueView } from "./ValueView.tsx";

export interface ResultProps {
  readonly line: Pick<MathLine, "isApprox" | "approx">;
  readonly showApprox: boolean;
  /** The drawn result. */
  readonly children: ReactNode;
  /** Stands behind everything else. */
  readonly badge?: ReactNode;
}

/** A result behind its sign, with its decimal companion. */
export function Result({ line, showApprox, children, badge }: ResultProps) {
  // With showApprox set, an exact result reads = … ≈ …. Both signs are hidden from screen readers.
  return (
    <div className="nb-out">
      <span className="nb-sign" aria-hidden="true">
        {line.isApprox ? "≈" : "="}
      </span>
      <div className="nb-result">
        {children}
        {showApprox && line.approx && (
          <span className="nb-approx">
            <span className="nb-sign" aria-hidden="true">
              ≈
            </span>
            <ValueView e={line.approx} />
          </span>
        )}
        {badge}
      </div>
    </div>
  );
}
