import type { ReactNode } from "react";
import "./charts.css";

/** The colours that all drawings and legends share. */
export type Tone = 1 | 2 | 3 | 4;

export interface LegendEntry {
  readonly label: ReactNode;
  /** Without one, a remark on the whole drawing. */
  readonly tone?: Tone;
}

export interface LabFigureProps {
  readonly legend?: readonly LegendEntry[];
  readonly children: ReactNode;
}

/** A drawing with its legend; both read from the left in every language. */
export function LabFigure({ legend = [], children }: LabFigureProps) {
  return (
    <figure className="lab-chart" dir="ltr">
      {children}
      {legend.length > 0 && (
        <figcaption>
          {legend.map(({ label, tone }, place) => (
            <span key={place}>
              {tone && <i className={`lab-swatch tk-tone${tone}`} />}
              {label}
            </span>
          ))}
        </figcaption>
      )}
    </figure>
  );
}
