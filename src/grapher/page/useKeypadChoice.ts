import { useState } from "react";
import { isCoarsePointer } from "../../ui/services/coarsePointer.ts";
import type { KeypadTarget } from "../list/listControl.ts";
import { useStoredChoice } from "./useStoredChoice.ts";

interface KeypadChoice {
  /** Whether fields are typed into with the page's keypad. */
  readonly isOn: boolean;
  /** Back from the system's keyboard, the field goes on with the page's keypad. */
  readonly toggle: (target: KeypadTarget | null) => void;
  /** For this once, the system's keyboard; the stored choice stays. */
  readonly openSystemKeyboard: (target: KeypadTarget | null) => void;
  readonly isSystemKeyboardOpen: boolean;
}

/** Phones look at the kind of keyboard only when a field gets the focus. */
function typeWith(inputMode: "none" | "text", target: KeypadTarget | null): void {
  if (!target) return;
  target.el.inputMode = inputMode;
  target.el.blur();
  target.el.focus({ preventScroll: true });
}

/** The keyboard of a touch screen: the page's own or the system's. */
export function useKeypadChoice(): KeypadChoice {
  const isTouch = isCoarsePointer();
  const [isWanted, choose] = useStoredChoice("graph:keypad", (stored) =>
    typeof stored === "boolean" ? stored : isTouch,
  );
  const [usesSystemKeyboard, setUsesSystemKeyboard] = useState(false);
  const isOn = isTouch && isWanted && !usesSystemKeyboard;
  return {
    isOn,
    toggle(target) {
      choose(!isOn);
      setUsesSystemKeyboard(false);
      if (usesSystemKeyboard) typeWith("none", target);
    },
    openSystemKeyboard(target) {
      setUsesSystemKeyboard(true);
      typeWith("text", target);
    },
    isSystemKeyboardOpen: isTouch && usesSystemKeyboard,
  };
}
