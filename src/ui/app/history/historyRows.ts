import { type RefObject, useEffect, useRef, useState } from "react";
import { flushSync } from "react-dom";
import type { HistoryEntry } from "../../../machines/contract.ts";

/** So many of the newest entries are there at once; the older ones follow in the background, a few at a time. */
const firstRows = 100;
const moreRows = 10;

/** How many entries are drawn, counted from the newest. In the end it is all of them: people search and print them. */
export function useRowsInSteps(list: RefObject<HTMLOListElement | null>, all: number): number {
  const [drawn, setDrawn] = useState(firstRows);
  useEffect(() => {
    // A lesson's calculator begins without entries; the own one then comes back with all of them.
    if (all <= firstRows) setDrawn(firstRows);
    if (drawn >= all) return;
    const draw = (rows: number) => {
      const newest = list.current?.lastElementChild;
      const before = newest?.getBoundingClientRect().top ?? 0;
      flushSync(() => setDrawn(rows < all ? rows : Number.POSITIVE_INFINITY));
      // What somebody reads stays where it is.
      if (newest) list.current?.scrollBy({ top: newest.getBoundingClientRect().top - before });
    };
    const drawAll = () => draw(all);
    const timer = setTimeout(draw, 50, drawn + moreRows);
    window.addEventListener("beforeprint", drawAll);
    return () => {
      clearTimeout(timer);
      window.removeEventListener("beforeprint", drawAll);
    };
  }, [list, drawn, all]);
  return drawn;
}

/** So many of the oldest rows leave together: whenever one leaves, the browser has to move all the others. */
const leavingRows = 50;

/** The entries, behind those that a full history has dropped lately. */
export function useRows(entries: readonly HistoryEntry[]): readonly HistoryEntry[] {
  const rows = useRef(entries);
  const [oldest] = entries;
  const dropped = rows.current.findIndex(({ at, input }) => at === oldest?.at && input === oldest.input);
  const isKept = dropped > 0 && dropped < leavingRows;
  rows.current = isKept ? [...rows.current.slice(0, dropped), ...entries] : entries;
  return rows.current;
}

/** Each entry with a name that it keeps when the oldest one goes: its time, and its place among those of that time. */
export function namedEntries(
  entries: readonly HistoryEntry[],
): (readonly [name: string, entry: HistoryEntry])[] {
  let place = 0;
  return entries.map((entry, index) => {
    place = entries[index - 1]?.at === entry.at ? place + 1 : 0;
    return [`${entry.at} ${place}`, entry];
  });
}
