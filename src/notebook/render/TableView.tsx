import { usePrinting } from "../../ui/controls/usePrinting.ts";
import { translate } from "../../ui/services/texts.ts";
import type { TextTable } from "../evaluate/cellOutput.ts";

const MOST_ROWS = 200;

/** Larger tables scroll in their box, which the keyboard has to reach. */
const mayScroll = ({ headers, rows }: TextTable): boolean => headers.length > 4 || rows.length > 10;

export interface TableViewProps extends TextTable {
  /** How many rows are drawn at most; on paper, where nobody can scroll, all of them are. */
  readonly max?: number;
}

export function TableView({ headers, rows, max = MOST_ROWS }: TableViewProps) {
  const shown = usePrinting() ? rows : rows.slice(0, max);
  const left = rows.length - shown.length;
  return (
    <>
      <div className="nb-table" tabIndex={mayScroll({ headers, rows }) ? 0 : undefined}>
        <table>
          <thead>
            <tr>
              {headers.map((header, index) => (
                <th key={index} scope="col">
                  {header}
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
            {shown.map((row, index) => (
              <tr key={index}>
                {headers.map((_, column) => (
                  <td key={column}>{row[column] ?? ""}</td>
                ))}
              </tr>
            ))}
          </tbody>
        </table>
      </div>
      {left > 0 && <p className="nb-note">{translate("nb.moreRows", { n: left })}</p>}
    </>
  );
}
