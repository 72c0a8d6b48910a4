import { useRef } from "react";
import { flushSync } from "react-dom";

/** Choosing a row brings its keys into view: on a phone they stand far below it. */
export function useShownKeys<Row>(choose: (row: Row) => void) {
  const keys = useRef<HTMLDivElement>(null);
  const showKeys = (row: Row) => {
    flushSync(() => choose(row));
    keys.current?.scrollIntoView({ block: "nearest" });
  };
  return { keys, showKeys };
}
