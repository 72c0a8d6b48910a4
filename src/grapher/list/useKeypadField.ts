/*
 * Ties a text field to the page's keypad. Focusing the field registers its element with the row
 * list, along with the functions that write text and confirm it. Leaving it gives that
 * registration up after a short delay, unless the focus went into the keypad, in which case the
 * field takes it straight back. The handlers work on the element in the returned ref, so ref and
 * handlers belong on the same input.
 */
import { type FocusEvent, type RefObject, useRef } from "react";
import { useStableCallback } from "../../ui/stable.ts";
import type { RowList } from "./listControl.ts";

/** The focus may only have jumped to another field of the same line. */
const SETTLE = 120;

const isInKeypad = (target: EventTarget | null): boolean =>
  target instanceof Element && target.closest(".gc-keypad") !== null;

interface KeypadField {
  readonly ref: RefObject<HTMLInputElement | null>;
  readonly inputMode: "none" | "text" | "decimal";
  readonly onFocus: () => void;
  readonly onBlur: (event: FocusEvent) => void;
}

/** A text field that the page's keypad can type into. */
export function useKeypadField(
  list: RowList,
  id: string,
  inputMode: "text" | "decimal",
  write: (text: string) => void,
  enter: () => void,
): KeypadField {
  const ref = useRef<HTMLInputElement>(null);
  const writeNow = useStableCallback(write);
  const enterNow = useStableCallback(enter);
  return {
    ref,
    inputMode: list.keypadMode ? "none" : inputMode,
    onFocus() {
      const el = ref.current;
      if (!el) return;
      list.focus(id);
      list.registerInput({
        el,
        apply(text, caret) {
          writeNow(text);
          // The new text has put the caret at its end.
          requestAnimationFrame(() => {
            el.focus({ preventScroll: true });
            el.setSelectionRange(caret, caret);
          });
        },
        enter: enterNow,
      });
    },
    onBlur({ relatedTarget }) {
      const el = ref.current;
      if (!el) return;
      if (isInKeypad(relatedTarget)) {
        el.focus({ preventScroll: true });
        return;
      }
      // Once the timer runs, a focus elsewhere in the same li releases only the input; the row
      // itself is blurred when the focus has left the li.
      setTimeout(() => {
        if (document.activeElement === el) return;
        list.releaseInput(el);
        if (!el.closest("li")?.contains(document.activeElement)) list.blur(id);
      }, SETTLE);
    },
  };
}
