/*
 * Draws a card's curve with its axes and the numbers at their ends. cardCurve turns the compiled
 * function and the current values into a path and the places of the axes, all in the units of the
 * viewBox; what remains here is to place the numbers. Those on the y-axis are rounded to three
 * digits.
 */
import { useMemo } from "react";
import { compileCurve, type FormulaValues } from "../../formula/index.ts";
import { labText } from "../../strings/labText.ts";
import { compactTickLabel, tickLabel } from "../../widgets/ticks.ts";
import type { CardGraphDef } from "../item.ts";
import { cardCurve } from "./cardCurve.ts";
import "./drawings.css";

/**
 * An axis at y = 20 leaves 12 units below the top edge at 8, so the upper number is dropped.
 */
const leastRoom = 15;

export interface CardGraphProps {
  readonly graph: CardGraphDef;
  readonly vars: FormulaValues;
}

/** The function that a card is about, with the card's values. */
export function CardGraph({ graph, vars }: CardGraphProps) {
  // Values change far more often than the source, so it's compiled once and evaluated anew.
  const f = useMemo(() => compileCurve(graph.src), [graph.src]);
  const { path, low, high, xAxis, yAxis } = cardCurve(f, graph, vars);
  const [top, bottom] = [8, 182];
  // Without a y-axis in range the numbers stand at the left edge.
  const besideAxis = (yAxis ?? 8) + 4;
  // An axis near the bottom would push its numbers out of the picture.
  const belowAxis = Math.min(xAxis + 12, bottom);
  return (
    <svg className="figure" viewBox="0 0 320 190" role="img" aria-label={labText("ui.graph")} direction="ltr">
      <line className="figure-axis" x1={8} x2={312} y1={xAxis} y2={xAxis} />
      {yAxis !== undefined && <line className="figure-axis" x1={yAxis} x2={yAxis} y1={top} y2={bottom} />}
      <path className="figure-curve" d={path} />
      <g className="figure-numbers">
        <text x={12} y={belowAxis}>
          {tickLabel(graph.xmin)}
        </text>
        <text x={312} y={belowAxis} textAnchor="end">
          {tickLabel(graph.xmax)}
        </text>
        {/* An end that only frames the x-axis says nothing. */}
        {xAxis - top > leastRoom && (
          <text x={besideAxis} y={top + 9}>
            {compactTickLabel(Number(high.toPrecision(3)))}
          </text>
        )}
        {bottom - xAxis > leastRoom && (
          <text x={besideAxis} y={bottom}>
            {compactTickLabel(Number(low.toPrecision(3)))}
          </text>
        )}
      </g>
    </svg>
  );
}
