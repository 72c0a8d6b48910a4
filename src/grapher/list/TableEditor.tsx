/*
 * Shows a table item as a grid of text fields, with headings above and the columns that the
 * analysis worked out as read-only cells. No cell keeps its own text: every edit builds a new set
 * of columns from the current ones and hands it to the list's update, and the next item that comes
 * in fills the fields again. Which cells are computed or wrong comes from the analysis, not from
 * the item. Focus moves by finding a field through its place in the DOM, so the markup of the body
 * and the lookup have to change together.
 */
import { type ClipboardEvent, type KeyboardEvent, memo, useRef, useState } from "react";
import { GraphCloseIcon, GraphIcon, GraphPlusIcon, GraphTrashIcon } from "../../ui/icons/index.ts";
import { copiedColumns } from "../../ui/services/pasting.ts";
import { translate } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";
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

/**
 * The cell gets plain values and shared references, so the shallow comparison of memo can tell
 * that nothing changed. Passing the column's array or a handler made for one cell would defeat it;
 * that is why onWrite and onMove take the place as arguments.
 */
interface CellProps {
  readonly id: string;
  readonly col: number;
  readonly row: number;
  readonly name: string;
  readonly text: string;
  readonly isComputed: boolean;
  /** Something is typed that is no number. */
  readonly isWrong: boolean;
  readonly list: RowList;
  readonly onWrite: (col: number, row: number, text: string) => void;
  readonly onMove: (col: number, row: number) => void;
}

/**
 * Rows to go for a key. Any other key gives undefined and keeps what the browser does with it.
 */
const rowKeys: Readonly<Record<string, 1 | -1>> = { Enter: 1, ArrowDown: 1, ArrowUp: -1 };

/** Drawn again only with another content: a table has up to 12,000 of them. */
const Cell = memo(function Cell(props: CellProps) {
  const { id, col, row, name, text, isComputed, isWrong, list, onWrite, onMove } = props;
  // Typing and the keypad both write through here, so withCommonPoint is applied to either before
  // the text is stored.
  const write = (typed: string) => onWrite(col, row, withCommonPoint(typed));
  // Called before the branch for computed cells, since a column can turn from typed to computed
  // and hooks must run in the same order each time. The last argument goes one row down, as Enter
  // does below.
  const field = useKeypadField(list, id, "decimal", write, () => onMove(col, row + 1));
  const onKeyDown = (event: KeyboardEvent) => {
    const by = rowKeys[event.key];
    // While an input method composes a text, Enter and the arrows belong to it and must not leave
    // the cell.
    if (by === undefined || event.nativeEvent.isComposing) return;
    event.preventDefault();
    // From the first row, ArrowUp asks for row -1. No element matches nth-child(0), so the focus
    // stays where it is.
    onMove(col, row + by);
  };
  const onPaste = (event: ClipboardEvent) => {
    const copied = pastedCells(copiedColumns(event.clipboardData));
    // Without cells to spread over the table, the browser pastes into this one field as usual, and
    // the text arrives through onChange.
    if (!copied) return;
    event.preventDefault();
    list.pasteCells(id, copied, { col, row });
  };
  // A read-only field can still have the focus, so Enter and the arrows pass through computed
  // columns too. It gets no handlers that write.
  if (isComputed) {
    return <input className="gc-cell" aria-label={name} value={text} readOnly onKeyDown={onKeyDown} />;
  }
  return (
    <input
      {...field}
      className="gc-cell"
      aria-label={name}
      value={text}
      maxLength={documentLimits.cell}
      autoComplete="off"
      spellCheck={false}
      aria-invalid={isWrong}
      onPaste={onPaste}
      onChange={(event) => write(typedNumber(event.target))}
      onKeyDown={onKeyDown}
    />
  );
});

/**
 * A row without a value gives undefined, which takes the default NaN and so leaves the cell empty,
 * as a NaN result does.
 */
function computedText(value = Number.NaN): string {
  return Number.isNaN(value) ? "" : formatGraphNumber(value, 8).replace("−", "-");
}

interface HeadingProps {
  readonly item: TableItem;
  readonly col: number;
  readonly list: RowList;
}

/**
 * Takes the whole item rather than its column, because a change to one heading writes all the
 * columns back.
 */
function Heading({ item, col, list }: HeadingProps) {
  const { id, cols } = item;
  const column = cols[col]!;
  // Copies only the column at this index; the others stay the same objects. The toggles below
  // store true or undefined, not false.
  const change = (fields: Partial<TableColumn>, isTyping = false) => {
    const next = cols.map((other, index) => (index === col ? { ...other, ...fields } : other));
    list.update(id, { cols: next }, isTyping);
  };
  const [isEditing, setIsEditing] = useState(false);
  // The field stays mounted under the typeset copy, so it can take the focus at any time; that
  // sets isEditing and takes the copy away. A blank heading has nothing to typeset and shows the
  // field itself.
  const isTypeset = !isEditing && column.head.trim() !== "";
  // The first column holds the inputs for the others, so it can't be hidden, connected or removed.
  // The button for removing needs more than two columns: of three, one may go, and two stay.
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

  // Rows and columns count from 0 here and from 1 in CSS: column 2 of row 0 is the third td of the
  // first tr. This holds as long as each column has exactly one td in a row of the body.
  const cellAt = (col: number, row: number) =>
    table.current?.querySelector<HTMLInputElement>(
      `tbody tr:nth-child(${row + 1}) td:nth-child(${col + 1}) input`,
    );
  // Has the shape of a ref, but looks the field up when it is read, so there is no element to keep
  // up to date.
  const firstCell = {
    get current() {
      return cellAt(0, 0) ?? null;
    },
  };
  useItemFocus(firstCell, isFocused);

  // Every cell gets this function and moveTo as props. If they were new at each render, one typed
  // digit would draw the whole table again.
  const write = useStableCallback((col: number, row: number, text: string) =>
    list.update(id, { cols: setCell(cols, col, row, text) }, true),
  );
  const moveTo = useStableCallback((col: number, next: number) => {
    const go = () => cellAt(col, next)?.focus();
    // With 5 rows, Enter in the last one (row 4) asks for row 5, which isn't there yet, so a row
    // is added first. ArrowDown does the same.
    if (next < rows) go();
    else {
      list.update(id, { cols: addRow(cols) });
      // The new row is there once the event is over, and before the next key.
      queueMicrotask(go);
    }
  });
  // One entry for each column, undefined where the cells are typed. The flag is tested as well as
  // the index, since a result alone doesn't make a column computed.
  const computed = cols.map((_, col) => results.find((result) => result.col === col && result.computed));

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
                  {cols.map(({ head, cells }, col) => (
                    <td key={col}>
                      <Cell
                        id={id}
                        col={col}
                        row={row}
                        name={translate("grapher.cell", { col: head, row: row + 1 })}
                        text={computed[col] ? computedText(computed[col].cells[row]) : (cells[row] ?? "")}
                        isComputed={computed[col] !== undefined}
                        isWrong={analysis.wrongCells?.[col]?.includes(row) ?? false}
                        list={list}
                        onWrite={write}
                        onMove={moveTo}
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
