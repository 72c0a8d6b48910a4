/*
 * Shows a cell's source in a text field that grows with it. The owner holds the text: typing
 * leaves through onEdit and comes back as cell.src, after which the height is measured again.
 * Focus goes both ways, as isActive pulls it here and onFocus reports that it has arrived. What is
 * pasted is first converted to suit the cell's type.
 */
import { type ClipboardEvent, type KeyboardEvent, useLayoutEffect, useRef } from "react";
import { useViewportSize } from "../../ui/display/elementSize.ts";
import { copiedColumns, pasteInstead } from "../../ui/services/pasting.ts";
import { translate } from "../../ui/services/texts.ts";
import { columnsWithPoints } from "../data/pastedColumns.ts";
import type { NotebookCell } from "../document/notebook.ts";
import { pastedFormulas } from "../pastedFormulas.ts";

/**
 * In CSS pixels; a longer text no longer makes the field grow.
 */
const TALLEST = 640;

export interface CellEditorProps {
  readonly cell: NotebookCell;
  readonly label: string;
  readonly isActive: boolean;
  readonly onEdit: (src: string) => void;
  readonly onFocus: () => void;
  readonly onLeave: () => void;
}

const plainText = (copied: DataTransfer): string => copied.getData("text/plain");
const formulas = (copied: DataTransfer): string => pastedFormulas(plainText(copied));

/** What was copied as a cell of the type reads it. */
const readable: Readonly<Record<NotebookCell["type"], (copied: DataTransfer) => string>> = {
  text: plainText,
  math: formulas,
  plot: formulas,
  // The only type that needs more than the plain text, so it gets the whole clipboard data.
  data: (copied) => columnsWithPoints(copiedColumns(copied)),
};

/** As high as its text. */
function fitHeight(field: HTMLTextAreaElement): void {
  // scrollHeight is never less than the height the field already has. Without this reset it could
  // grow but not shrink after lines are deleted.
  field.style.height = "auto";
  // A scrollHeight of 100 gives 102px, and one of 700 stops at 640px.
  field.style.height = `${Math.min(TALLEST, field.scrollHeight + 2)}px`;
}

export function CellEditor({ cell, label, isActive, onEdit, onFocus, onLeave }: CellEditorProps) {
  const field = useRef<HTMLTextAreaElement>(null);
  const isProse = cell.type === "text";

  // Lines wrap differently at another width, so the height depends on it too.
  const { w } = useViewportSize();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the text and the room for it decide the height
  useLayoutEffect(() => {
    if (field.current) fitHeight(field.current);
  }, [cell.src, w]);
  useLayoutEffect(() => {
    // A click has already focused the field before isActive arrives; focusing and scrolling again
    // would only make the page jump.
    if (!isActive || field.current === document.activeElement) return;
    // The browser's own scrolling is held back, so that the next line moves the page no further
    // than needed.
    field.current?.focus({ preventScroll: true });
    field.current?.scrollIntoView({ block: "nearest" });
  }, [isActive]);

  const onKeyDown = (event: KeyboardEvent) => {
    // An input method still composes with this key.
    if (event.key !== "Escape" || event.nativeEvent.isComposing) return;
    event.preventDefault();
    onLeave();
  };
  const onPaste = (event: ClipboardEvent<HTMLTextAreaElement>) =>
    pasteInstead(event, readable[cell.type](event.clipboardData));
  return (
    <textarea
      ref={field}
      className={isProse ? "nb-editor" : "nb-editor is-code"}
      dir={isProse ? "auto" : "ltr"}
      rows={1}
      value={cell.src}
      aria-label={label}
      placeholder={translate(`nb.ph.${cell.type}`)}
      spellCheck={isProse}
      autoCapitalize={isProse ? "sentences" : "off"}
      autoCorrect={isProse ? "on" : "off"}
      autoComplete="off"
      onChange={(event) => onEdit(event.target.value)}
      onFocus={onFocus}
      onKeyDown={onKeyDown}
      onPaste={onPaste}
    />
  );
}
