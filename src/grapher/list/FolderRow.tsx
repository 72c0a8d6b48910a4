/*
 * Renders a folder's heading with its name, a switch to fold it and one to hide it, and a button
 * to delete it. It keeps no state of its own: each control sends a change to the list, and the row
 * shows what comes back in the item. Focus runs both ways, as the field reports focus and blur to
 * the list and takes the focus when the list says so.
 */
import { useRef } from "react";
import { GraphDisclosureIcon, GraphEyeIcon, GraphFolderIcon, GraphTrashIcon } from "../../ui/icons/index.ts";
import { translate } from "../../ui/services/texts.ts";
import type { FolderItem } from "../document/graphDocument.ts";
import { documentLimits } from "../document/normalizeGraphDoc.ts";
import type { RowProps } from "./listControl.ts";
import { rowClass } from "./rowClass.ts";
import { useItemFocus } from "./useItemFocus.ts";

export function FolderRow({ item, n, isFocused, list }: RowProps<FolderItem>) {
  // Both flags may be absent, which reads as false. The buttons keep to that form by writing true
  // or undefined, so an open, visible folder carries neither flag.
  const { id, title, collapsed = false, hidden = false } = item;
  const field = useRef<HTMLInputElement>(null);
  useItemFocus(field, isFocused);
  // A press on the row clears the selection, as a folder has no curve to trace. An empty title
  // stays empty in the document, and the placeholder only stands in for it on screen.
  return (
    <li className={rowClass({ item, isFocused })} data-item={id} onPointerDown={() => list.select(null)}>
      <div className="gc-tab">
        <span className="gc-number">{n}</span>
        <button
          type="button"
          className="gc-tool"
          aria-label={translate(collapsed ? "grapher.expand" : "grapher.collapse")}
          aria-expanded={!collapsed}
          onClick={() => list.update(id, { collapsed: collapsed ? undefined : true })}
        >
          <GraphDisclosureIcon open={!collapsed} />
        </button>
      </div>
      <div className="gc-main gc-folder">
        <GraphFolderIcon />
        <input
          ref={field}
          className="gc-input"
          value={title}
          maxLength={documentLimits.title}
          placeholder={translate("grapher.folderUntitled")}
          aria-label={translate("grapher.folderName")}
          onFocus={() => list.focus(id)}
          onBlur={() => list.blur(id)}
          onChange={(event) => list.update(id, { title: event.target.value }, true)}
        />
      </div>
      <div className="gc-tools">
        <button
          type="button"
          className="gc-tool"
          aria-label={translate(hidden ? "grapher.showFolder" : "grapher.hideFolder")}
          aria-pressed={!hidden}
          onClick={() => list.update(id, { hidden: hidden ? undefined : true })}
        >
          <GraphEyeIcon off={hidden} />
        </button>
        <button
          type="button"
          className="gc-tool"
          aria-label={translate("grapher.deleteFolder")}
          onClick={() => list.remove(id)}
        >
          <GraphTrashIcon />
        </button>
      </div>
    </li>
  );
}
