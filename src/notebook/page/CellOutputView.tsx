/*
 * Draws the output that the last run left for a cell, one branch for each kind, and nothing if
 * there is none. The whole view is memoized, so it renders again only if one of its props is
 * another object or value, or if the language changes. Costly steps, such as making table rows or
 * the printed picture of a surface, are memoized once more on the data they come from.
 */
import { memo, useMemo } from "react";
import { SurfaceView } from "../../reference/index.ts";
import { translate, useLanguage } from "../../ui/services/texts.ts";
import { DEFAULT_TABLE_NAME, type NotebookCell } from "../document/notebook.ts";
import type { CellOutput, DataOutput } from "../evaluate/cellOutput.ts";
import { PlotView } from "../plots/PlotView.tsx";
import { plot3dToSvg } from "../plots/plot3dToSvg.ts";
import type { Plot3DSpec } from "../plots/plotSpec.ts";
import { type AdvancedLineUi, WaitingNote } from "../render/AdvancedLineOutput.tsx";
import { dataTableRows } from "../render/dataRows.ts";
import { Hints } from "../render/Hints.tsx";
import { LineError } from "../render/LineError.tsx";
import { MathLinesView } from "../render/MathLinesView.tsx";
import { TableView } from "../render/TableView.tsx";

/**
 * A limit for TableView alone. The count above the table doesn't know of it: a table holding 300
 * of 300 rows is announced with 300.
 */
const MOST_DATA_ROWS = 100;

function DataOutputView({ name, output }: { readonly name: string; readonly output: DataOutput }) {
  const { table, total, bound, error } = output;
  // Keyed by the table object, so a table must be replaced, not changed in place, for new rows to
  // show.
  const rows = useMemo(() => dataTableRows(table), [table]);
  // If the table holds all rows, one number is enough. With 40 rows out of 250, both are named.
  const count =
    table.rows === total
      ? translate("nb.rows", { n: total })
      : translate("nb.rowsShown", { shown: table.rows, total });
  return (
    <>
      <p className="nb-table-name">
        <span className="nb-chip">{name}</span> {count}
      </p>
      {error !== undefined && <LineError>{error}</LineError>}
      {table.columns.length > 0 && <TableView {...rows} max={MOST_DATA_ROWS} />}
      {bound.length > 0 && (
        <div className="nb-bound">
          {translate("nb.lists")}
          {bound.map((list) => (
            <span key={list} className="nb-chip">
              {list}
            </span>
          ))}
        </div>
      )}
    </>
  );
}

/** A surface to turn, and a still picture of it for paper. */
function Surface({ plot }: { readonly plot: Plot3DSpec }) {
  // Made along with the live view and not when printing starts, so it is already in the page by
  // then. It shows the plot as specified, not as the reader has turned it.
  const svg = useMemo(() => plot3dToSvg(plot), [plot]);
  return (
    <>
      <div className="nb-surface">
        <SurfaceView {...plot} />
      </div>
      {/* biome-ignore lint/security/noDangerouslySetInnerHtml: the plots escape every text that they draw */}
      <div className="nb-print-only" dangerouslySetInnerHTML={{ __html: svg }} />
    </>
  );
}

export interface CellOutputViewProps {
  readonly cell: NotebookCell;
  readonly output: CellOutput | undefined;
  readonly showApprox: boolean;
  /**
   * Compared by reference, as are cell and output. An owner that builds a new object at each
   * render makes every output render again.
   */
  readonly adv: AdvancedLineUi;
}

/** What the last run has found out about a cell. */
export const CellOutputView = memo(function CellOutputView(props: CellOutputViewProps) {
  // The texts come from translate, not from props, so memo would keep the old language on the
  // screen without this hook.
  useLanguage();
  const { cell, output, showApprox, adv } = props;
  switch (output?.kind) {
    case "math":
      return <MathLinesView lines={output.lines} showApprox={showApprox} adv={adv} />;
    case "plot2d":
      return (
        <>
          <PlotView plot={output.plot} id={cell.id} />
          <Hints hints={output.hints} />
        </>
      );
    case "plot3d":
      return <Surface plot={output.plot} />;
    case "data":
      return <DataOutputView name={cell.name || DEFAULT_TABLE_NAME} output={output} />;
    case "error":
      return (
        <div className="nb-line">
          <LineError>{output.error}</LineError>
          <Hints hints={output.hints} />
        </div>
      );
    case "waiting":
      return <WaitingNote isEnabled={adv.isEnabled} />;
    default:
      return null;
  }
});
