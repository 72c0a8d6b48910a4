import { clamp } from "../../base/clamp.ts";
import type { TableScreen } from "../../machines/screen.ts";

export interface TableLcdProps extends Pick<TableScreen, "header" | "rows" | "selected" | "bottom"> {
  readonly height: number;
}

/** A real table, so that screen readers walk its cells. */
export function TableLcd({ header, rows, selected, bottom = [], height }: TableLcdProps) {
  const lineCount = rows.length + 1 + bottom.length;
  const fontSize = clamp((0.58 * height) / Math.max(4, lineCount), 10, 30);
  // A small LCD sets its rows closer rather than losing the last ones.
  const lineHeight = Math.min(1.45, (0.93 * height - lineCount) / lineCount / fontSize);
  const columns = Math.max(header.length, ...rows.map((row) => row.length));
  return (
    <div className="lcd-table" style={{ fontSize, lineHeight }}>
      {/* biome-ignore lint/a11y/noNoninteractiveElementToInteractiveRole: only cells of a grid can be selected */}
      <table role="grid" aria-readonly="true">
        <thead>
          <tr>
            {header.map((title, column) => (
              <th key={column} scope="col">
                {title}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {rows.map((row, rowIndex) => (
            <tr key={rowIndex}>
              {Array.from({ length: columns }, (_, column) => {
                const isSelected = selected?.row === rowIndex && selected.col === column;
                return (
                  // biome-ignore lint/a11y/useAriaPropsSupportedByRole: cells of a grid are grid cells
                  <td key={column} aria-selected={isSelected || undefined}>
                    {row[column]}
                  </td>
                );
              })}
            </tr>
          ))}
        </tbody>
      </table>
      {bottom.length > 0 && (
        <div className="lcd-table-foot">
          {bottom.map((line, index) => (
            <div key={index} className={line.dim ? "lcd-dim" : undefined}>
              {line.text}
            </div>
          ))}
        </div>
      )}
    </div>
  );
}
