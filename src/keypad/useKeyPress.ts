import { type KeyboardEvent, type MouseEvent, type PointerEvent, useEffect, useRef } from "react";

const repeatDelay = 420;
const repeatInterval = 75;

interface HeldKey {
  readonly pointer: number;
  readonly element: Element;
  timer: ReturnType<typeof setTimeout> | undefined;
}

/** Event handlers of one key: it enters when it goes down, and again and again while held if it repeats. */
export function useKeyPress(id: string, repeats: boolean, press: (id: string, byPointer: boolean) => void) {
  const held = useRef<HeldKey | null>(null);
  /** The pointer has pressed already when its click comes; clicks of the keyboard and of screen readers come alone. */
  const awaitsClick = useRef(false);
  const release = () => {
    if (!held.current) return;
    clearTimeout(held.current.timer);
    held.current.element.classList.remove("is-down");
    held.current = null;
  };
  const end = (event: PointerEvent) => {
    if (held.current?.pointer === event.pointerId) release();
  };
  // No press may arrive from a keypad that is gone.
  useEffect(() => () => clearTimeout(held.current?.timer), []);

  return {
    onPointerDown(event: PointerEvent) {
      if (event.button !== 0) return;
      event.preventDefault();
      release();
      awaitsClick.current = true;
      const element = event.currentTarget;
      const key: HeldKey = { pointer: event.pointerId, element, timer: undefined };
      held.current = key;
      try {
        element.setPointerCapture(event.pointerId);
      } catch {
        // The pointer is gone already, and so is the need to follow it.
      }
      element.classList.add("is-down");
      if (repeats) {
        const again = () => {
          key.timer = setTimeout(again, repeatInterval);
          press(id, false);
        };
        key.timer = setTimeout(again, repeatDelay);
      }
      press(id, true);
    },
    onPointerUp: end,
    onPointerCancel(event: PointerEvent) {
      awaitsClick.current = false;
      end(event);
    },
    onLostPointerCapture: end,
    /** Keeps the focus where it is, or the next Enter on the computer would press this key again. */
    onMouseDown: (event: MouseEvent) => event.preventDefault(),
    onClick() {
      if (!awaitsClick.current) press(id, false);
      awaitsClick.current = false;
    },
    onKeyDown(event: KeyboardEvent) {
      awaitsClick.current = false;
      // A held Enter clicks a focused button over and over.
      if (event.repeat && event.key === "Enter" && !repeats) event.preventDefault();
    },
    onContextMenu: (event: MouseEvent) => event.preventDefault(),
  };
}
