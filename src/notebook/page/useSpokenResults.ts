import { useEffect, useRef, useState } from "react";
import type { CellOutput, CellOutputs } from "../evaluate/cellOutput.ts";
import { findCellElement } from "./findCellElement.ts";

/** What a result is made of: pictures with a name, and plain words. */
const resultParts = [
  ":is(.nb-result, .nb-plot, .nb-surface) [role=img]",
  ".nb-tex semantics > :first-child",
  ".nb-tex-source",
  ".nb-done",
  ".nb-table-name",
].join();

function spokenResult(id: string): string {
  const parts = findCellElement(id)?.querySelectorAll(resultParts) ?? [];
  return Array.from(parts, (part) => part.getAttribute("aria-label") ?? part.textContent).join(", ");
}

function isOnItsWay(output: CellOutput | undefined): boolean {
  if (output?.kind !== "math") return !output || output.kind === "waiting";
  return output.lines.some(({ adv }) => adv?.status === "pending" || adv?.status === "waiting");
}

/** What has come out of the cells that were run one by one, in words for screen readers. Errors speak for themselves. */
export function useSpokenResults(outputs: CellOutputs) {
  const awaited = useRef(new Set<string>());
  const [spoken, speak] = useState({ text: "", count: 0 });
  useEffect(() => {
    const ready = [...awaited.current].filter((id) => !isOnItsWay(outputs.get(id)));
    for (const id of ready) awaited.current.delete(id);
    const text = ready.map(spokenResult).filter(Boolean).join(", ");
    // The same result is said again when its cell has run again.
    if (text !== "") speak(({ count }) => ({ text, count: count + 1 }));
  }, [outputs]);
  return { spoken, awaited: awaited.current };
}
