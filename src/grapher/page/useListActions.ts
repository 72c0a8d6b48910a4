/*
 * Supplies the commands of the list and keeps where the person is in it. A command reads the items
 * from `work.document` when it runs, builds new ones and hands them to `work.change`, which
 * records an undo step. The place is React state beside the document, so undo does not restore it.
 * Commands that add or remove rows also decide where the focus goes next.
 */
import { useState } from "react";
import { flushSync } from "react-dom";
import type { ShowToast } from "../../ui/page/index.ts";
import { warningTime } from "../../ui/page/toast.tsx";
import { isCoarsePointer } from "../../ui/services/coarsePointer.ts";
import { preferredLocale, translate } from "../../ui/services/texts.ts";
import type { GraphDocument, GraphItem } from "../document/graphDocument.ts";
import { newExprItem, newTableItem } from "../document/items.ts";
import { documentLimits } from "../document/normalizeGraphDoc.ts";
import { isEmptyGraph } from "../document/storedGraphs.ts";
import { withSubscripts } from "../list/errorText.ts";
import type { KeypadTarget, ListActions } from "../list/listControl.ts";
import { rowOrder } from "../list/rowOrder.ts";
import { addSliders, fillCells, insertAfter, removeItem, updateItem } from "./edits.ts";
import type { GraphWork } from "./graphWork.ts";
import { LineNews } from "./lineNews.ts";

/** Where the person is in the list. */
export interface Place {
  readonly selected: string | null;
  /**
   * The line that commands want focused; null when there is none.
   */
  readonly focusId: string | null;
  readonly playing: ReadonlySet<string>;
  readonly keypadTarget: KeypadTarget | null;
}

/** The line to type in at once: a phone's keyboard would cover what was opened. */
function firstFocus(document: GraphDocument): string | null {
  if (isCoarsePointer() || !(document.challenge || isEmptyGraph(document))) return null;
  // The first empty line, or null if each one has text already.
  return document.items.find((item) => item.type === "expr" && item.text.trim() === "")?.id ?? null;
}

const startIn = (document: GraphDocument): Place => ({
  selected: null,
  focusId: firstFocus(document),
  playing: new Set(),
  keypadTarget: null,
});

/** The nearest line above another one, or below it. Those of a closed folder have no row to go to. */
function nextLine(items: readonly GraphItem[], id: string, direction: 1 | -1): string | undefined {
  const lines = rowOrder(items).filter(({ type }) => type === "expr");
  // Past either end of the list there is nothing at the index, and the result is undefined.
  return lines[lines.findIndex((item) => item.id === id) + direction]?.id;
}

/**
 * Escaped, because a quote or backslash in an id would break the selector.
 */
const rowOf = (id: string): Element | null =>
  document.querySelector(`.gc-row[data-item="${CSS.escape(id)}"]`);

/** What deletes the row below, or above: whoever works by keyboard goes on there when this row has gone. */
function nextDeleteButton(id: string): HTMLElement | null | undefined {
  const row = rowOf(id);
  // Focus that is elsewhere stays there: null makes `remove` leave it alone.
  if (!row?.contains(document.activeElement)) return null;
  const next = row.nextElementSibling ?? row.previousElementSibling;
  // Without a neighbouring row that has tools, the button that adds lines takes the focus.
  return next?.querySelector(".gc-tools > :last-child") ?? document.querySelector<HTMLElement>(".gc-add-btn");
}

/** Where whoever works by keyboard goes on when the button that has added it is gone. */
const sliderBelow = (id: string): HTMLElement | null | undefined =>
  rowOf(id)?.nextElementSibling?.querySelector('input[type="range"]');

interface ListState {
  readonly place: Place;
  readonly actions: ListActions;
  /** After another document has been opened. */
  readonly startList: (document: GraphDocument) => void;
}

export function useListActions(
  work: GraphWork,
  announce: (text: string) => void,
  showToast: ShowToast,
): ListState {
  const [place, setPlace] = useState(() => startIn(work.document));
  // Made once, so the commands stay the same objects in every render. They go on using the `work`,
  // `announce` and `showToast` of the first render, and must read anything that changes when they
  // run.
  const [{ actions, startList }] = useState(() => {
    const change = (fields: Partial<Place>) => setPlace((before) => ({ ...before, ...fields }));
    const made: ListActions = {
      update: (id, patch, isTyping) =>
        work.change({ items: updateItem(work.document.items, id, patch) }, isTyping),
      remove(id) {
        // Has to be found first: once the row is gone, neither its neighbour nor the focus within
        // it can be determined.
        const next = nextDeleteButton(id);
        // Renders at once, so that the focus moves in a list that no longer has the row.
        flushSync(() => {
          work.change({ items: removeItem(work.document.items, id) });
          setPlace((before) => ({ ...before, selected: before.selected === id ? null : before.selected }));
        });
        next?.focus({ preventScroll: true });
      },
      insertAfter(id, item = newExprItem("", work.document.items)) {
        const { items } = work.document;
        const next = insertAfter(items, id, item);
        // The same array back means that nothing was inserted: no undo step then, and no focus for
        // a line that does not exist.
        if (next === items) return;
        work.change({ items: next });
        change({ focusId: item.id });
      },
      addSliders(names, id) {
        // Remembered because rendering the new sliders can remove the button. If it is still
        // there, it keeps the focus.
        const button = document.activeElement;
        flushSync(() => work.change({ items: addSliders(work.document.items, names, id) }));
        if (!button?.isConnected) sliderBelow(id)?.focus();
        announce(translate("grapher.slidersAdded", { names: names.map(withSubscripts).join(", ") }));
      },
      pasteCells(id, cells, place) {
        const { items } = work.document;
        const own = items.find((item) => item.id === id);
        // This `place` is the cell pasted into, not the state above. Without one, or when the item
        // is no table, the cells go into a new table below it.
        const isOwn = place && own?.type === "table";
        const table = isOwn ? own : newTableItem(items);
        const { cols, isCut } = fillCells(table.cols, place?.col ?? 0, place?.row ?? 0, cells);
        if (isOwn) work.change({ items: updateItem(items, id, { cols }) });
        else made.insertAfter(id, { ...table, cols });
        const { cells: rows, columns } = documentLimits;
        if (isCut) showToast(translate("grapher.tableCut", { rows, cols: columns }), undefined, warningTime);
      },
      pasteLines(id, lines) {
        const { items } = work.document;
        const [own = "", ...others] = lines;
        // One line that is too long stops the whole paste. True still tells the caller that it has
        // been dealt with, here by a message.
        if (lines.some((line) => line.length > documentLimits.text)) {
          const n = documentLimits.text.toLocaleString(preferredLocale());
          showToast(translate("grapher.tooLong", { n }), undefined, warningTime);
          return true;
        }
        // The first line goes into the existing item, so only the others need room: three lines
        // pasted into a list of 10 make 12. False means that nothing was taken.
        if (items.length + others.length > documentLimits.items) return false;
        let filled = updateItem(items, id, { text: own });
        let last = id;
        for (const text of others) {
          // Made from `filled` rather than `items`, so that it takes the lines already added by
          // this loop into account.
          const item = newExprItem(text, filled);
          filled = insertAfter(filled, last, item);
          last = item.id;
        }
        // A single change, so that one undo takes back the whole paste.
        work.change({ items: filled });
        change({ focusId: last });
        return true;
      },
      removeEmpty(id) {
        const { items } = work.document;
        // The last remaining item is not removed.
        if (items.length < 2) return;
        // Looked up in the old items, where the line still has a position.
        const above = nextLine(items, id, -1);
        work.change({ items: removeItem(items, id) });
        change({ focusId: above ?? null });
      },
      focus: (focusId) => change({ focusId }),
      focusNext(id, direction) {
        const next = nextLine(work.document.items, id, direction);
        if (next !== undefined) change({ focusId: next });
        // Tells the caller whether there was a line to go to.
        return next !== undefined;
      },
      // A late blur of the old line must not clear the focus that another line has been given
      // meanwhile.
      blur: (id) => setPlace((before) => (before.focusId === id ? { ...before, focusId: null } : before)),
      // Returning the same object spares React a render.
      select: (selected) =>
        setPlace((before) => (before.selected === selected ? before : { ...before, selected })),
      togglePlay: (id) =>
        setPlace((before) => {
          // A copy, since React compares by identity and the old set belongs to the previous
          // state. `delete` gives false when the id was not in it, and then it is added.
          const playing = new Set(before.playing);
          if (!playing.delete(id)) playing.add(id);
          return { ...before, playing };
        }),
      reportProblem: new LineNews(announce).report,
      registerInput: (keypadTarget) => change({ keypadTarget }),
      // Compared by element, so that a field that lets go late does not take the keypad from the
      // one registered after it.
      releaseInput: (el) =>
        setPlace((before) => (before.keypadTarget?.el === el ? { ...before, keypadTarget: null } : before)),
    };
    // Replaces the whole place, so selection and playing sliders of the old document do not carry
    // over.
    return { actions: made, startList: (document: GraphDocument) => setPlace(startIn(document)) };
  });
  return { place, actions, startList };
}
