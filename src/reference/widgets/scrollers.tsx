import type { ReactNode } from "react";
import { scrollStop } from "../../ui/controls/scrollStop.ts";

interface ScrollerProps {
  readonly children: ReactNode;
}

/** A formula on a line of its own, which scrolls where it is wider than the screen. */
export const LabEquation = ({ children }: ScrollerProps) => (
  <div ref={scrollStop} className="lab-equation" dir="ltr">
    {children}
  </div>
);

/** The head and body of a table. With very large text it is wider than a phone, and scrolls. */
export const LabTable = ({ children }: ScrollerProps) => (
  <div ref={scrollStop} className="lab-scroller">
    <table className="lab-table">{children}</table>
  </div>
);
