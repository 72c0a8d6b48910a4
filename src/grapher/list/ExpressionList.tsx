/*
 * Draws the items of a document as an ordered list and hands each one to the row component for its
 * type. The analysis is replaced on every change, so the work here is to keep unaffected rows from
 * rendering again. What differs from row to row is passed as plain props, while the rest of the
 * list control travels in one record kept stable between renders. A comparison then looks at the
 * visible findings instead of the analysis object itself.
 */
import { memo } from "react";
import { translate, useLanguage } from "../../ui/services/texts.ts";
import { useStableRecord } from "../../ui/stable.ts";
import type { ItemAnalysis } from "../analysis/index.ts";
import type { GraphItem } from "../document/graphDocument.ts";
import { ExpressionRow } from "./ExpressionRow.tsx";
import { FolderRow } from "./FolderRow.tsx";
import type { ListControl, RowProps } from "./listControl.ts";
import { NoteRow } from "./NoteRow.tsx";
import { rowOrder } from "./rowOrder.ts";
import { TableEditor } from "./TableEditor.tsx";
import "./list.css";

/** Everything of an analysis that a row shows, as one text. */
function findingsIn(analysis: ItemAnalysis): string {
  // A row that starts to show another field of the analysis needs it here too, or it will keep
  // showing the old one.
  const { kind, error, missing, value, slider, range, regression, taken, table, wrongCells } = analysis;
  const columns = table?.map((column) => [column.error, column.computed, column.cells]);
  const fit = regression && [regression.params, regression.r2];
  return JSON.stringify(
    [kind, error, missing, value, slider, range, fit, taken, columns, wrongCells],
    (_key, part) =>
      // JSON has no word for infinite and undefined numbers.
      typeof part === "number" ? String(part) : part,
  );
}

/** Every change makes a new analysis, but few rows have something new to show. */
function isSameRow(before: RowProps<GraphItem>, next: RowProps<GraphItem>): boolean {
  // Everything but the analysis is compared by identity, so a prop built anew on each render would
  // defeat the memo.
  const names = Object.keys(next) as (keyof typeof next)[];
  return names.every((name) =>
    name === "analysis"
      ? before.analysis === next.analysis || findingsIn(before.analysis) === findingsIn(next.analysis)
      : Object.is(before[name], next[name]),
  );
}

const Row = memo(function Row({ item, ...props }: RowProps<GraphItem>) {
  // The memo holds back renders that come from the parent, so the hook is called inside the row as
  // well.
  useLanguage();
  switch (item.type) {
    case "expr":
      return <ExpressionRow item={item} {...props} />;
    case "note":
      return <NoteRow item={item} {...props} />;
    case "table":
      return <TableEditor item={item} {...props} />;
    case "folder":
      return <FolderRow item={item} {...props} />;
  }
}, isSameRow);

/** The document, a row an item. */
export const ExpressionList = memo(function ExpressionList({ list }: { readonly list: ListControl }) {
  useLanguage();
  // The fields taken out here change with typing, selecting or playing. Left in the shared record,
  // they would make it new for all rows at once.
  const { items, an, selected, focusId, playing, matched, ...shared } = list;
  // The filter returns a new array on each render, which would otherwise make the record below
  // differ each time.
  const folders = useStableRecord(items.filter((item) => item.type === "folder"));
  const rowList = useStableRecord({ ...shared, folders });
  // Numbers follow the place in the document, not the order of display: the third item stays 3
  // wherever rowOrder puts it.
  const numbers = new Map(items.map(({ id }, index) => [id, index + 1]));
  return (
    <ol className="gc-list" aria-label={translate("grapher.list")}>
      {rowOrder(items).map((item) => {
        const { id } = item;
        return (
          <Row
            key={id}
            item={item}
            n={numbers.get(id)!}
            analysis={an.byId.get(id) ?? { id, kind: "empty" }}
            isSelected={selected === id}
            isFocused={focusId === id}
            isPlaying={playing.has(id)}
            isMatched={matched.has(id)}
            list={rowList}
          />
        );
      })}
    </ol>
  );
});
