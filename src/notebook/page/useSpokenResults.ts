import { useEffect, useRef } from "react";
import { useAnnouncement } from "../../ui/page/useAnnouncement.tsx";
import { type CellOutputs, isOpen } from "../evaluate/cellOutput.ts";
import { findCellElement } from "./findCellElement.ts";

/** What a result is made of: pictures with a name, plain words, and how else the line may have been meant. */
const resultParts = [
  ":is(.nb-result, .nb-plot, .nb-surface) [role=img]",
  ".nb-tex semantics > :first-child",
  ".nb-tex-source",
  ".nb-done",
  ".nb-table-name",
  ".nb-err",
  ".nb-note",
].join();

/** What the errors on the page said before. A new one speaks for itself, but not one that stays as it was. */
type SaidErrors = WeakMap<Element, string>;

function spokenResult(id: string, said: SaidErrors): string {
  const parts = findCellElement(id)?.querySelectorAll(resultParts) ?? [];
  return [...parts]
    .filter((part) => !part.matches(".nb-err") || said.get(part) === part.textContent)
    .map((part) => part.getAttribute("aria-label") ?? part.textContent)
    .join(", ");
}

/** What has come out of the cells that were run one by one, in words for screen readers. */
export function useSpokenResults(outputs: CellOutputs) {
  const awaited = useRef(new Set<string>());
  const said = useRef<SaidErrors>(new WeakMap());
  const [spoken, announce] = useAnnouncement();
  useEffect(() => {
    const ready = [...awaited.current].filter((id) => {
      const output = outputs.get(id);
      return output && !isOpen(output);
    });
    for (const id of ready) awaited.current.delete(id);
    const text = ready
      .map((id) => spokenResult(id, said.current))
      .filter(Boolean)
      .join(", ");
    for (const error of document.querySelectorAll(".nb-err")) said.current.set(error, error.textContent);
    // The same result is said again when its cell has run again.
    if (text !== "") announce(text);
  }, [outputs, announce]);
  return { spoken, awaited: awaited.current };
}
