import { type ReactNode, type RefObject, useEffect, useLayoutEffect, useRef } from "react";
import { useStableCallback } from "../stable.ts";
import "./controls.css";

export interface MenuPlace {
  readonly x: number;
  readonly y: number;
  /** The menu's edge that stands at x. */
  readonly edge: "left" | "right";
}

export interface MenuPopoverProps {
  readonly id?: string;
  readonly label: string;
  /** Below this point, and never past an edge of the window. */
  readonly at: MenuPlace;
  /** The button that opens and closes the menu. It gets the focus back. */
  readonly opener: RefObject<HTMLElement | null>;
  readonly onClose: () => void;
  readonly children: ReactNode;
}

const margin = 8;

function placeMenu(menu: HTMLElement, { x, y, edge }: MenuPlace): void {
  const { offsetWidth: width, offsetHeight: height } = menu;
  const left = Math.min(edge === "left" ? x : x - width, window.innerWidth - width - margin);
  menu.style.left = `${Math.max(margin, left)}px`;
  menu.style.top = `${Math.max(margin, Math.min(y, window.innerHeight - height - margin))}px`;
}

/** An open menu; its buttons are the items. */
export function MenuPopover({ id, label, at, opener, onClose, children }: MenuPopoverProps) {
  const menu = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (menu.current) placeMenu(menu.current, at);
  }, [at]);

  const leave = () => {
    onClose();
    opener.current?.focus();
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
      leave();
    } else if (event.key === "Tab") {
      // From the button the browser then moves on.
      leave();
    }
  });
  const onPointer = useStableCallback((event: PointerEvent) => {
    const pressed = event.target as Node;
    if (!menu.current?.contains(pressed) && !opener.current?.contains(pressed)) onClose();
  });
  const closeAway = useStableCallback(onClose);

  useEffect(() => {
    const first = menu.current?.querySelector<HTMLElement>('[aria-checked="true"]');
    (first ?? menu.current?.querySelector<HTMLElement>("button"))?.focus();
    window.addEventListener("keydown", onKey, true);
    window.addEventListener("pointerdown", onPointer, true);
    window.addEventListener("resize", closeAway);
    return () => {
      window.removeEventListener("keydown", onKey, true);
      window.removeEventListener("pointerdown", onPointer, true);
      window.removeEventListener("resize", closeAway);
    };
  }, [onKey, onPointer, closeAway]);

  return (
    <div ref={menu} id={id} role="menu" aria-label={label} className="menu">
      {children}
    </div>
  );
}
