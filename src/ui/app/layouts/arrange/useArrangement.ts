import { useEffect, useLayoutEffect, useMemo, useReducer, useState } from "react";
import { useBackHandler } from "../../../services/backNavigation.ts";
import { useStableCallback } from "../../../stable.ts";
import type { FormFactor } from "../layoutMode.ts";
import type { ArrangeGrid } from "./arrangeGrid.ts";
import { loadArrangement, saveArrangement, watchArrangements } from "./savedArrangements.ts";

/** An arrangement being made, and what it is for: that may change before it has been stored. */
interface EditedArrangement {
  readonly model: string;
  readonly formFactor: FormFactor;
  readonly grid: ArrangeGrid;
  /** What was only looked at isn't stored: another tab may have arranged the tiles meanwhile. */
  readonly isChanged: boolean;
  /** The tiles stand where they would without an arrangement. */
  readonly isReset: boolean;
}

export interface ArrangementInput {
  /** Of the keys that are drawn. */
  readonly model: string;
  readonly formFactor: FormFactor;
  readonly arranging: boolean;
  /** An exam ends arranging and leaves the stored arrangement as it was. */
  readonly isExam: boolean;
  readonly finishArranging: () => void;
  /** The grid that arranging starts from. */
  readonly prepare: (stored: ArrangeGrid | null) => ArrangeGrid;
}

function store({ model, formFactor, grid, isChanged, isReset }: EditedArrangement): void {
  if (isChanged) saveArrangement(model, formFactor, isReset ? null : grid);
}

/** The arrangement to show: the one being edited, else the stored one, if any. */
export function useArrangement(input: ArrangementInput) {
  const { model, formFactor, arranging, isExam, finishArranging, prepare } = input;
  const [edited, setEdited] = useState<EditedArrangement | null>(null);
  const isEditing = edited !== null;
  const [storedElsewhere, readAgain] = useReducer((count: number) => count + 1, 0);
  useEffect(() => watchArrangements(readAgain), []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: read again once an arrangement has been stored
  const stored = useMemo(
    () => loadArrangement(model, formFactor),
    [model, formFactor, isEditing, storedElsewhere],
  );

  useLayoutEffect(() => {
    if (!arranging && edited) {
      if (!isExam) store(edited);
      setEdited(null);
    } else if (arranging && !edited) {
      setEdited({ model, formFactor, grid: prepare(stored), isChanged: false, isReset: false });
    } else if (edited && (edited.model !== model || edited.formFactor !== formFactor)) {
      finishArranging();
    }
  }, [arranging, edited, isExam, model, formFactor, stored, prepare, finishArranging]);

  useBackHandler(arranging, () => {
    finishArranging();
    return true;
  });
  const onEscape = useStableCallback((event: KeyboardEvent) => {
    if (event.key === "Escape" && !event.defaultPrevented) finishArranging();
  });
  // The calculator page goes away without another word when the address names a new page or the tab closes.
  const storeNow = useStableCallback(() => edited && store(edited));
  useEffect(() => {
    if (!arranging) return;
    window.addEventListener("keydown", onEscape);
    window.addEventListener("hashchange", storeNow);
    window.addEventListener("pagehide", storeNow);
    return () => {
      window.removeEventListener("keydown", onEscape);
      window.removeEventListener("hashchange", storeNow);
      window.removeEventListener("pagehide", storeNow);
    };
  }, [arranging, onEscape, storeNow]);

  const edit = (grid: ArrangeGrid, isReset = false) =>
    setEdited((last) => last && { ...last, grid, isChanged: true, isReset });
  return { grid: edited?.grid ?? stored, isEditing: arranging && isEditing, edit };
}
