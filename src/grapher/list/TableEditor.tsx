import { type ClipboardEvent, type KeyboardEvent, useRef, useState } from "react";
import { GraphCloseIcon, GraphIcon, GraphPlusIcon, GraphTrashIcon } from "../../ui/icons/index.ts";
import { translate } from "../../ui/services/texts.ts";
import type { TableColumnResult } from "../analysis/index.ts";
import { shownColor } from "../canvas/colors.ts";
import { formatGraphNumber } from "../describe/index.ts";
import type { TableColumn, TableItem } from "../document/graphDocument.ts";
import { documentLimits } from "../document/normalizeGraphDoc.ts";
import { withCommonPoint } from "../evaluate/index.ts";
import { MathExpr } from "../math/MathExpr.tsx";
import { addColumn, addRow, rowCount, setCell } from "../page/edits.ts";
import { pastedCells } from "../page/pastedCells.ts";
import { errorText } from "./errorText.ts";
import type { RowList, RowProps } from "./listControl.ts";
import { rowClass } from "./rowClass.ts";
import { typedNumber } from "./typedNumber.ts";
import { useItemFocus } from "./useItemFocus.ts";
import { useKeypadField } from "./useKeypadField.ts";

interface CellProps {
  readonly item: TableItem;
  readonly col: number;
  readonly row: number;
  readonly list: RowList;
  /** The analysis of the column, when its values are worked out. */
  readonly computed: TableColumnResult | undefined;
  /** Something is typed that is no number. */
  readonly isWrong: boolean;
  /** Goes up or down in the column. */
  readonly onMove: (by: 1 | -1) => void;
}

const rowKeys: Readonly<Record<string, 1 | -1>> = { Enter: 1, ArrowDown: 1, ArrowUp: -1 };

function Cell({ item, col, row, list, computed, isWrong, onMove }: CellProps) {
  const write = (text: string) =>
    list.update(item.id, { cols: setCell(item.cols, col, row, withCommonPoint(text)) }, true);
  const field = useKeypadField(list, item.id, "decimal", write, () => onMove(1));
  const onKeyDown = (event: KeyboardEvent) => {
    const by = rowKeys[event.key];
    if (by === undefined || event.nativeEvent.isComposing) return;
    event.preventDefault();
    onMove(by);
  };
  const onPaste = (event: ClipboardEvent) => {
    const copied = pastedCells(event.clipboardData.getData("text/plain"));
    if (!copied) return;
    event.preventDefault();
    list.pasteCells(item.id, copied, { col, row });
  };
  const { head, cells } = item.cols[col]!;
  const name = translate("grapher.cell", { col: head, row: row + 1 });
  if (computed) {
    const value = computed.cells[row] ?? Number.NaN;
    const shown = Number.isNaN(value) ? "" : formatGraphNumber(value, 8).replace("−", "-");
    return <input className="gc-cell" aria-label={name} value={shown} readOnly onKeyDown={onKeyDown} />;
  }
  return (
    <input
      {...field}
      className="gc-cell"
      aria-label={name}
      value={cells[row] ?? ""}
      maxLength={documentLimits.cell}
      autoComplete="off"
      spellCheck={false}
      aria-invalid={isWrong}
      onPaste={onPaste}
      onChange={(event) => write(typedNumber(event.target))}
      onKeyDown={onKeyDown}
    />
  );
}

interface HeadingProps {
  readonly item: TableItem;
  readonly col: number;
  readonly list: RowList;
}

function Heading({ item, col, list }: HeadingProps) {
  const { id, cols } = item;
  const column = cols[col]!;
  const change = (fields: Partial<TableColumn>, isTyping = false) => {
    const next = cols.map((other, index) => (index === col ? { ...other, ...fields } : other));
    list.update(id, { cols: next }, isTyping);
  };
  const [isEditing, setIsEditing] = useState(false);
  const isTypeset = !isEditing && column.head.trim() !== "";
  const isData = col > 0;
  return (
    <th scope="col">
      <div className="gc-head">
        {isData && (
          <button
            type="button"
            className="gc-dot"
            style={{ color: shownColor(column.color, list.dark) }}
            aria-label={translate(column.hidden ? "grapher.showCol" : "grapher.hideCol")}
            aria-pressed={!column.hidden}
            onClick={() => change({ hidden: column.hidden ? undefined : true })}
          />
        )}
        <div className={isTypeset ? "gc-heading is-typeset" : "gc-heading"}>
          <input
            className="gc-cell gc-head-name"
            aria-label={translate("grapher.colHead", { n: col + 1 })}
            value={column.head}
            maxLength={documentLimits.title}
            autoCapitalize="off"
            autoComplete="off"
            spellCheck={false}
            onFocus={() => {
              setIsEditing(true);
              list.focus(id);
            }}
            onBlur={() => setIsEditing(false)}
            onChange={(event) => change({ head: event.target.value }, true)}
          />
          {isTypeset && (
            <span className="gc-typeset" aria-hidden="true">
              <MathExpr text={column.head} userFns={list.userFns} />
            </span>
          )}
        </div>
      </div>
      {isData && (
        <div className="gc-head-tools">
          <button
            type="button"
            className="gc-tool"
            aria-label={translate("grapher.connect")}
            aria-pressed={column.lines ?? false}
            onClick={() => change({ lines: column.lines ? undefined : true })}
          >
            <GraphIcon size={16} />
          </button>
          {cols.length > 2 && (
            <button
              type="button"
              className="gc-tool"
              aria-label={translate("grapher.removeCol")}
              onClick={() => list.update(id, { cols: cols.filter((_, index) => index !== col) })}
            >
              <GraphCloseIcon size={16} />
            </button>
          )}
        </div>
      )}
    </th>
  );
}

/** Columns of numbers, typed or worked out from the first one. */
export function TableEditor({ item, n, analysis, isFocused, list }: RowProps<TableItem>) {
  const { id, cols } = item;
  const table = useRef<HTMLTableElement>(null);
  const rows = rowCount(cols);
  const results = analysis.table ?? [];

  const cellAt = (col: number, row: number) =>
    table.current?.querySelector<HTMLInputElement>(
      `tbody tr:nth-child(${row + 1}) td:nth-child(${col + 1}) input`,
    );
  const firstCell = {
    get current() {
      return cellAt(0, 0) ?? null;
    },
  };
  useItemFocus(firstCell, isFocused);

  const moveTo = (col: number, next: number) => {
    const go = () => cellAt(col, next)?.focus();
    if (next < rows) go();
    else {
      list.update(id, { cols: addRow(cols) });
      // The new row is there once the event is over, and before the next key.
      queueMicrotask(go);
    }
  };

  return (
    <li className={rowClass({ item, isFocused })} data-item={id} onPointerDown={() => list.select(null)}>
      <div className="gc-tab">
        <span className="gc-number">{n}</span>
      </div>
      <div className="gc-main">
        <div className="gc-table-scroll" dir="ltr">
          <table ref={table} className="gc-table" aria-label={translate("grapher.tableN", { n })}>
            <thead>
              <tr>
                {cols.map((_, col) => (
                  <Heading key={col} item={item} col={col} list={list} />
                ))}
                {cols.length < documentLimits.columns && (
                  <td>
                    <button
                      type="button"
                      className="gc-tool"
                      aria-label={translate("grapher.addCol")}
                      onClick={() => list.update(id, { cols: addColumn(cols) })}
                    >
                      <GraphPlusIcon size={18} />
                    </button>
                  </td>
                )}
              </tr>
            </thead>
            <tbody>
              {Array.from({ length: rows }, (_, row) => (
                <tr key={row}>
                  {cols.map((_, col) => (
                    <td key={col}>
                      <Cell
                        item={item}
                        col={col}
                        row={row}
                        list={list}
                        isWrong={analysis.wrongCells?.[col]?.includes(row) ?? false}
                        computed={results.find((result) => result.col === col && result.computed)}
                        onMove={(by) => moveTo(col, row + by)}
                      />
                    </td>
                  ))}
                </tr>
              ))}
            </tbody>
          </table>
        </div>
        {results.map(
          ({ col, error }) =>
            error && (
              <p key={col} className="gc-error">
                {cols[col]?.head}: {errorText(error)}
              </p>
            ),
        )}
      </div>
      <div className="gc-tools">
        <button
          type="button"
          className="gc-tool"
          aria-label={translate("grapher.deleteTable")}
          onClick={() => list.remove(id)}
        >
          <GraphTrashIcon />
        </button>
      </div>
    </li>
  );
}
