/*
 * Draws cash flows as arrows on a time axis, in SVG. The layout function supplies every horizontal
 * place and arrow tip; the component adds the axis, the labels and a spoken version of the flows.
 */
import { manualPlainText } from "../manualText.ts";
import type { TimelineDiagram as TimelineRecord } from "../records.ts";
import { axisHeight, layOutTimeline, type PlacedFlow } from "./timeline.ts";

export interface TimelineDiagramProps {
  readonly model: string;
  readonly diagram: TimelineRecord;
}

function Flow({ model, placed }: { readonly model: string; readonly placed: PlacedFlow }) {
  const { flow, x, tip } = placed;
  /** 1 downwards, -1 upwards. */
  const way = flow.out ? 1 : -1;
  // The text stands beyond the tip, with the label another 14 further out. A tip at 178 puts the
  // amount at 195 and the label at 209; a tip at 62 puts them at 53 and 39.
  const amountAt = flow.out ? tip + 17 : tip - 9;
  return (
    <g className={flow.out ? "hm-tl-out" : "hm-tl-in"}>
      <path d={`M${x} ${axisHeight} V${tip - way * 9}`} />
      <path d={`M${x - 5} ${tip - way * 9} H${x + 5} L${x} ${tip} Z`} />
      <text x={x} y={amountAt}>
        {manualPlainText(model, flow.amount)}
      </text>
      {flow.label && (
        <text x={x} y={amountAt + way * 14}>
          {manualPlainText(model, flow.label)}
        </text>
      )}
    </g>
  );
}

/** Money over time: received above the line, paid below it. */
export function TimelineDiagram({ model, diagram }: TimelineDiagramProps) {
  const { ticks, gap, flows } = layOutTimeline(diagram);
  // Taken from the record and not from the layout, so a flow drawn in the gap is still spoken with
  // its real period.
  const spoken = diagram.flows
    .map(({ at, amount, out }) => `${at}: ${out ? "−" : "+"}${manualPlainText(model, amount)}`)
    .join("; ");
  return (
    <svg className="hm-timeline" viewBox="-12 0 630 240" role="img" aria-label={spoken}>
      <path d={`M28 ${axisHeight} H588`} />
      {ticks.map(({ period, x }) => (
        <g key={period}>
          <path d={`M${x} 115 V125`} />
          <text className="hm-tl-period" x={x - 6} y={137}>
            {period}
          </text>
        </g>
      ))}
      {gap !== undefined && (
        <text x={gap} y={125}>
          ⋯
        </text>
      )}
      {flows.map((placed, index) => (
        <Flow key={index} model={model} placed={placed} />
      ))}
    </svg>
  );
}
