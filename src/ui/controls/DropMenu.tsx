import { type CSSProperties, type ReactNode, useEffect, useId, useRef, useState } from "react";
import { clamp } from "../../base/clamp.ts";
import { useStableCallback } from "../stable.ts";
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

const widest = 280;
const margin = 8;

/** Below the button, and never past an edge of the window. */
function placeMenu(button: HTMLElement, align: DropMenuProps["align"]): CSSProperties {
  const { left, right, bottom } = button.getBoundingClientRect();
  const width = Math.min(widest, window.innerWidth - 2 * margin);
  const sharesLeft = (align === "start") === (getComputedStyle(button).direction === "ltr");
  const wished = sharesLeft ? left : right - width;
  return {
    left: clamp(wished, margin, window.innerWidth - width - margin),
    top: bottom + 6,
    width,
  };
}

function roleOf({ checked }: DropMenuItem) {
  return checked === undefined ? { role: "menuitem" } : { role: "menuitemradio", "aria-checked": checked };
}

/** A button with a menu. */
export function DropMenu(props: DropMenuProps) {
  const { items, align } = props;
  const [place, setPlace] = useState<CSSProperties | null>(null);
  const button = useRef<HTMLButtonElement>(null);
  const menu = useRef<HTMLDivElement>(null);
  const menuId = useId();
  const isOpen = place !== null;

  const close = () => {
    setPlace(null);
    button.current?.focus();
  };
  const choose = (item: DropMenuItem) => {
    close();
    item.run();
  };

  const onKey = useStableCallback((event: KeyboardEvent) => {
    const choices = [...(menu.current?.querySelectorAll<HTMLElement>("button") ?? [])];
    const from = choices.indexOf(document.activeElement as HTMLElement);
    const targets: Readonly<Record<string, number>> = {
      ArrowDown: from + 1,
      ArrowUp: from < 0 ? -1 : from - 1,
      Home: 0,
      End: -1,
    };
    const target = targets[event.key];
    if (target !== undefined) {
      event.preventDefault();
      choices.at(target % choices.length)?.focus();
    } else if (event.key === "Escape") {
      // What lies below, a sheet or the calculator, has an Escape of its own.
      event.stopImmediatePropagation();
      event.preventDefault();
      close();
    } else if (event.key === "Tab") {
      // From the button the browser then moves on.
      close();
    }
  });
  const onPointer = useStableCallback((event: PointerEvent) => {
    const pressed = event.target as Node;
    if (!menu.current?.contains(pressed) && !button.current?.contains(pressed)) setPlace(null);
  });

  useEffect(() => {
    if (!isOpen) return;
    const first = menu.current?.querySelector<HTMLElement>('[aria-checked="true"]');
    (first ?? menu.current?.querySelector<HTMLElement>("button"))?.focus();
    const closeAway = () => setPlace(null);
    window.addEventListener("keydown", onKey, true);
    window.addEventListener("pointerdown", onPointer, true);
    window.addEventListener("resize", closeAway);
    return () => {
      window.removeEventListener("keydown", onKey, true);
      window.removeEventListener("pointerdown", onPointer, true);
      window.removeEventListener("resize", closeAway);
    };
  }, [isOpen, onKey, onPointer]);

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
        onClick={(event) => setPlace(isOpen ? null : placeMenu(event.currentTarget, align))}
      >
        {props.children}
      </button>
      {isOpen && (
        <div ref={menu} id={menuId} role="menu" aria-label={props.menuLabel} className="menu" style={place}>
          {items.map((item) => (
            <button key={item.id} type="button" {...roleOf(item)} tabIndex={-1} onClick={() => choose(item)}>
              {item.content}
            </button>
          ))}
        </div>
      )}
    </>
  );
}
