/*
 * Shows a button that opens a choice of new list items and hands the chosen one to the caller.
 * What can be added is a table of name, icon and maker, from which the choices are rendered, so a
 * further kind needs only a further entry. The component keeps nothing but whether it is open; the
 * items themselves belong to the caller.
 */
import { type ComponentType, type KeyboardEvent, useEffect, useRef, useState } from "react";
import {
  GraphFolderIcon,
  GraphIcon,
  type GraphIconProps,
  GraphNoteIcon,
  GraphPlusIcon,
  GraphTableIcon,
} from "../../ui/icons/index.ts";
import { type MessageKey, translate } from "../../ui/services/texts.ts";
import type { GraphItem } from "../document/graphDocument.ts";
import { newExprItem, newItemId, newTableItem } from "../document/items.ts";

interface NewItem {
  readonly name: MessageKey;
  readonly Icon: ComponentType<GraphIconProps>;
  /**
   * Gets the present items, for makers that depend on them; those for notes and folders ignore
   * them.
   */
  readonly make: (items: readonly GraphItem[]) => GraphItem;
}

const newItems: readonly NewItem[] = [
  { name: "grapher.addExpr", Icon: GraphIcon, make: (items) => newExprItem("", items) },
  { name: "grapher.addTable", Icon: GraphTableIcon, make: newTableItem },
  { name: "grapher.addNote", Icon: GraphNoteIcon, make: () => ({ id: newItemId(), type: "note", text: "" }) },
  {
    name: "grapher.addFolder",
    Icon: GraphFolderIcon,
    make: () => ({ id: newItemId(), type: "folder", title: "" }),
  },
];

interface AddMenuProps {
  readonly items: readonly GraphItem[];
  readonly onAdd: (item: GraphItem) => void;
}

/** The button below the list, and what it can add. The back action closes it by the button's class. */
export function AddMenu({ items, onAdd }: AddMenuProps) {
  const [isOpen, setIsOpen] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  const choices = useRef<HTMLDivElement>(null);
  // The choices exist only while the menu is open, so scrolling to them has to wait until they
  // have been rendered.
  useEffect(() => {
    if (isOpen) choices.current?.scrollIntoView({ block: "nearest" });
  }, [isOpen]);
  // Serves the button and the choices alike. Closing removes a focused choice from the page, so
  // the focus is moved back to the button instead of getting lost.
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "Escape" || !isOpen) return;
    setIsOpen(false);
    button.current?.focus();
  };
  return (
    <div className="gc-add">
      <button
        ref={button}
        type="button"
        className="btn gc-add-btn"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
        onKeyDown={onKeyDown}
      >
        <GraphPlusIcon />
        {translate("grapher.add")}
      </button>
      {isOpen && (
        <div ref={choices} className="gc-add-choices">
          {newItems.map(({ name, Icon, make }) => (
            <button
              key={name}
              type="button"
              className="gc-add-choice"
              onKeyDown={onKeyDown}
              onClick={() => {
                setIsOpen(false);
                onAdd(make(items));
              }}
            >
              <Icon />
              {translate(name)}
            </button>
          ))}
        </div>
      )}
    </div>
  );
}
