/*
 * Renders a button that toggles a popup list of commands or choices. Opening measures the button
 * and stores the resulting place, which MenuPopover takes as its position; clearing it closes the
 * menu. Keyboard movement and closing from outside come from MenuPopover, which reports back
 * through onClose.
 */
import { type ReactNode, useId, useRef, useState } from "react";
import { type MenuPlace, MenuPopover } from "./MenuPopover.tsx";
import "./controls.css";

export interface DropMenuItem {
  readonly id: string;
  readonly content: ReactNode;
  readonly run: () => void;
  /** Given for a choice between the items; without it an item is a command. */
  readonly checked?: boolean;
}

export interface DropMenuProps {
  readonly className: string;
  /** The button's spoken name. */
  readonly label: string;
  readonly title?: string;
  readonly menuLabel: string;
  /** The edge that the menu shares with its button. */
  readonly align: "start" | "end";
  readonly items: readonly DropMenuItem[];
  readonly children: ReactNode;
}

/**
 * Start means left only in left-to-right text, so both comparisons must agree: "end" in
 * right-to-left text gives false === false and shares the left edge. A button with left 100 and
 * bottom 40 then yields x 100, y 46.
 */
function placeBelow(button: HTMLElement, align: DropMenuProps["align"]): MenuPlace {
  const { left, right, bottom: y } = button.getBoundingClientRect();
  const sharesLeft = (align === "start") === (getComputedStyle(button).direction === "ltr");
  return sharesLeft ? { x: left, y: y + 6, edge: "left" } : { x: right, y: y + 6, edge: "right" };
}

/**
 * An unchecked choice passes false, not undefined, and so stays a radio item.
 */
function roleOf({ checked }: DropMenuItem) {
  return checked === undefined ? { role: "menuitem" } : { role: "menuitemradio", "aria-checked": checked };
}

/** A button with a menu. */
export function DropMenu(props: DropMenuProps) {
  const { items, align } = props;
  const [place, setPlace] = useState<MenuPlace | null>(null);
  const button = useRef<HTMLButtonElement>(null);
  const menuId = useId();
  const isOpen = place !== null;

  // The focus returns to the button before the item runs, so that an item which moves the focus
  // elsewhere keeps it there.
  const choose = (item: DropMenuItem) => {
    setPlace(null);
    button.current?.focus();
    item.run();
  };
  return (
    <>
      <button
        ref={button}
        type="button"
        className={props.className}
        aria-haspopup="menu"
        aria-expanded={isOpen}
        aria-controls={isOpen ? menuId : undefined}
        aria-label={props.label}
        title={props.title}
        onClick={(event) => setPlace(isOpen ? null : placeBelow(event.currentTarget, align))}
      >
        {props.children}
      </button>
      {place && (
        <MenuPopover
          id={menuId}
          label={props.menuLabel}
          at={place}
          opener={button}
          onClose={() => setPlace(null)}
        >
          {items.map((item) => (
            <button key={item.id} type="button" {...roleOf(item)} onClick={() => choose(item)}>
              {item.content}
            </button>
          ))}
        </MenuPopover>
      )}
    </>
  );
}
