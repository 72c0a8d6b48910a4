import { useLayoutEffect, useRef, useState } from "react";
import { useLanguage } from "../../ui/services/texts.ts";
import { ItemDetail } from "../item/ItemDetail.tsx";
import { labText } from "../strings/labText.ts";
import type { OnCalculate } from "../widgets/FormulaResults.tsx";
import { EntryScreen } from "./EntryScreen.tsx";
import type { LabDef, ToolkitDef } from "./entries.tsx";
import { findItem } from "./findItem.ts";
import { type LibraryLink, LibraryList, type ListFilter } from "./LibraryList.tsx";
import { LABS } from "./labs.ts";
import { TOOLKITS } from "./toolkits.ts";
import "./library.css";

export interface ReferenceLibraryProps {
  /** What else the list leads to, above its own entries. */
  readonly links?: readonly LibraryLink[];
  readonly onCalculate?: OnCalculate;
  /** Withdraws the labs that exam practice doesn't allow. */
  readonly hideExamLabs?: boolean;
}

interface OpenEntryProps extends ReferenceLibraryProps {
  readonly id: string;
  readonly onBack: () => void;
  readonly onOpen: (id: string) => void;
}

function findEntry(id: string, hideExamLabs = false): ToolkitDef | LabDef | undefined {
  const lab = LABS.find((candidate) => candidate.id === id);
  if (lab && !(hideExamLabs && lab.examHidden)) return lab;
  return TOOLKITS.find((candidate) => candidate.id === id);
}

/** The screen of the entry with that id, if the library shows it now. */
function openEntry({ id, onBack, onOpen, onCalculate, hideExamLabs }: OpenEntryProps) {
  const entry = findEntry(id, hideExamLabs);
  if (entry) {
    const { Component, name } = entry;
    return (
      <EntryScreen key={id} title={labText(name)} onBack={onBack}>
        <Component onCalculate={onCalculate} onOpen={onOpen} />
      </EntryScreen>
    );
  }
  const item = findItem(id);
  return item && <ItemDetail key={id} item={item} onBack={onBack} onCalculate={onCalculate} />;
}

/** Shapes, formulas, toolkits and labs: a list, and in its place the entry that is open. */
export function ReferenceLibrary({ links, onCalculate, hideExamLabs }: ReferenceLibraryProps) {
  useLanguage();
  const root = useRef<HTMLDivElement>(null);
  const [filter, setFilter] = useState<ListFilter>({ query: "", category: "all" });
  /** The way to the open entry: a formula sheet opens further ones. */
  const [path, setPath] = useState<readonly string[]>([]);
  const last = useRef<string | null>(null);
  const id = path.at(-1);
  const entry =
    id !== undefined
      ? openEntry({
          id,
          onBack: () => setPath(path.slice(0, -1)),
          onOpen: (next) => setPath([...path, next]),
          onCalculate,
          hideExamLabs,
        })
      : undefined;
  const isList = !entry;

  // Back in the list, the keyboard goes on from the entry that was open.
  useLayoutEffect(() => {
    if (isList && last.current)
      root.current?.querySelector<HTMLElement>(`[data-entry="${last.current}"]`)?.focus();
    last.current = id ?? null;
  }, [isList, id]);

  return (
    <div className="vqr-root" ref={root}>
      {entry ?? (
        <LibraryList
          links={links}
          filter={filter}
          onFilter={setFilter}
          hideExamLabs={hideExamLabs}
          onOpen={(next) => setPath([...path, next])}
        />
      )}
    </div>
  );
}
