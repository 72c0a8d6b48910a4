/*
 * Renders a note as a text area that is as tall as its text, with a button to delete it. Typing
 * updates the document through the list, and the text that comes back sets both the writing
 * direction and the height. The list also hears when the field gains or loses focus, and can give
 * it the focus.
 */
import { useLayoutEffect, useRef } from "react";
import { GraphTrashIcon } from "../../ui/icons/index.ts";
import { fieldDirection } from "../../ui/services/direction.ts";
import { translate } from "../../ui/services/texts.ts";
import type { NoteItem } from "../document/graphDocument.ts";
import { documentLimits } from "../document/normalizeGraphDoc.ts";
import type { RowProps } from "./listControl.ts";
import { rowClass } from "./rowClass.ts";
import { useItemFocus } from "./useItemFocus.ts";

export function NoteRow({ item, n, isFocused, list }: RowProps<NoteItem>) {
  const { id, text } = item;
  const area = useRef<HTMLTextAreaElement>(null);
  useItemFocus(area, isFocused);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the height belongs to the text.
  useLayoutEffect(() => {
    const element = area.current;
    if (!element) return;
    // The height is released before measuring, because scrollHeight is never less than the visible
    // height. Without this the note would grow with new lines but not shrink when they are
    // deleted. As a layout effect it runs before the browser paints, so the step in between isn't
    // seen.
    element.style.height = "auto";
    element.style.height = `${element.scrollHeight}px`;
  }, [text]);
  return (
    <li className={rowClass({ item, isFocused })} data-item={id} onPointerDown={() => list.select(null)}>
      <div className="gc-tab">
        <span className="gc-number">{n}</span>
      </div>
      <div className="gc-main">
        <textarea
          ref={area}
          className="gc-note"
          rows={1}
          dir={fieldDirection(text)}
          value={text}
          maxLength={documentLimits.text}
          placeholder={translate("grapher.notePlaceholder")}
          aria-label={translate("grapher.noteN", { n })}
          onFocus={() => list.focus(id)}
          onBlur={() => list.blur(id)}
          onChange={(event) => list.update(id, { text: event.target.value }, true)}
        />
      </div>
      <div className="gc-tools">
        <button
          type="button"
          className="gc-tool"
          aria-label={translate("grapher.deleteLine", { n })}
          onClick={() => list.remove(id)}
        >
          <GraphTrashIcon />
        </button>
      </div>
    </li>
  );
}
