/*
 * Draws a screen as a grid table, with optional lines of text below it. While rendering, the font
 * size and line height are worked out from the given height and the number of lines, and the
 * column count and longest cell go to the stylesheet as custom properties. Once the DOM is
 * updated, a layout effect measures the result, shrinks the font if the content overflows, and
 * then scrolls the bottom lines.
 */
import { type CSSProperties, useLayoutEffect, useRef } from "react";
import { clamp } from "../../base/clamp.ts";
import { withSpokenMinus } from "../../base/spokenMinus.ts";
import type { TableScreen } from "../../machines/screen.ts";
import { lineScrolling, NaturalLine, scrollNaturalLine } from "./NaturalLine.tsx";
import "./tableLcd.css";

export interface TableLcdProps extends Pick<TableScreen, "header" | "rows" | "selected" | "bottom"> {
  readonly height: number;
}

/** Sets everything smaller where a fraction below the cells needs more than its line. */
function fitTable(element: HTMLElement, fontSize: number): void {
  // Back to the full size first, since a smaller one left by an earlier render would falsify the
  // measurement.
  element.style.fontSize = `${fontSize}px`;
  const { clientHeight, scrollHeight } = element;
  if (scrollHeight > clientHeight + 1) {
    // Shrinks in proportion with 2% to spare: 20px in a box of 200 whose content needs 220 becomes
    // about 17.8px.
    element.style.fontSize = `${(0.98 * fontSize * clientHeight) / scrollHeight}px`;
  }
}

/** A real table, so that screen readers walk its cells. */
export function TableLcd({ header, rows, selected, bottom = [], height }: TableLcdProps) {
  const display = useRef<HTMLDivElement>(null);
  const foot = useRef<HTMLDivElement>(null);
  const lineCount = rows.length + 1 + bottom.length;
  // Up to four lines share one size. At height 200, ten lines get 11.6px, while fifteen would get
  // 7.7px and are held at 10px.
  const fontSize = clamp((0.58 * height) / Math.max(4, lineCount), 10, 30);
  // A small LCD sets its rows closer rather than losing the last ones.
  const lineHeight = Math.min(1.45, (0.93 * height - lineCount) / lineCount / fontSize);
  // Shorter rows are filled up with empty cells to this count.
  const columns = Math.max(header.length, ...rows.map((row) => row.length));
  const longest = Math.max(1, ...[header, ...rows].flat().map((text) => text.length));
  const style = { lineHeight, "--columns": columns, "--longest-cell": longest } as CSSProperties;

  // Without a dependency list this runs after every render, before the browser paints.
  useLayoutEffect(() => {
    if (display.current) fitTable(display.current, fontSize);
    bottom.forEach((line, index) => {
      const element = foot.current?.children[index];
      if (element) scrollNaturalLine(element as HTMLElement, line);
    });
  });

  return (
    <div className="lcd-table" ref={display} style={style}>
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
                    {withSpokenMinus(row[column] ?? "")}
                  </td>
                );
              })}
            </tr>
          ))}
        </tbody>
      </table>
      {bottom.length > 0 && (
        <div className="lcd-table-foot" ref={foot} {...lineScrolling}>
          {bottom.map((line, index) => (
            <NaturalLine key={index} line={line} />
          ))}
        </div>
      )}
    </div>
  );
}
