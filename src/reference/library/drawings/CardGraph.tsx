import { useMemo } from "react";
import { compileCurve, type FormulaValues } from "../../formula/index.ts";
import { labText } from "../../strings/labText.ts";
import type { CardGraphDef } from "../item.ts";
import { cardCurve } from "./cardCurve.ts";
import "./drawings.css";

export interface CardGraphProps {
  readonly graph: CardGraphDef;
  readonly vars: FormulaValues;
}

/** The function that a card is about, with the card's values. */
export function CardGraph({ graph, vars }: CardGraphProps) {
  const f = useMemo(() => compileCurve(graph.src), [graph.src]);
  const { path, xAxis, yAxis } = cardCurve(f, graph, vars);
  return (
    <svg className="figure" viewBox="0 0 320 190" role="img" aria-label={labText("ui.graph")}>
      <line className="figure-axis" x1={8} x2={312} y1={xAxis} y2={xAxis} />
      {yAxis !== undefined && <line className="figure-axis" x1={yAxis} x2={yAxis} y1={8} y2={182} />}
      <path className="figure-curve" d={path} />
    </svg>
  );
}
