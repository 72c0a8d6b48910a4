import { isTextInput } from "../../../keypad/index.ts";

export interface ComputerKey {
  readonly ids: readonly string[];
  /** A held digit's repeats are swallowed; a held arrow or Backspace presses again. */
  readonly press: boolean;
}

export interface KeyEventFacts {
  readonly event: KeyboardEvent;
  readonly map: ReadonlyMap<string, readonly string[]>;
  readonly hasCtrlKey: boolean;
  /** What took the focus by keyboard: a button then owns Enter and the blank, a list the arrow keys. */
  readonly keyboardFocused: EventTarget | null;
}

/** Whether the focused part of the page has a use of its own for the key. */
function belongsToPage({ key, target }: KeyboardEvent, keyboardFocused: EventTarget | null): boolean {
  // Tab always moves the focus on: without a mouse there is no other way out of the calculator.
  if (key === "Tab" || isTextInput(target)) return true;
  if (!(target instanceof Element)) return false;
  if (target.closest('[role="menu"]')) return true;
  const isControl = target.matches("button, a[href]");
  if (key === "Enter" || key === " ") return isControl && target === keyboardFocused;
  // A list that took the focus by keyboard did so to be scrolled; the calculator as a whole takes all keys.
  const isScrolled = !isControl && target === keyboardFocused && !target.matches("main");
  return /^(Arrow|Home$|End$)/.test(key) && (isScrolled || target.closest(".keypad") !== null);
}

/** What a computer key presses on the calculator, or null when the event belongs to the page. */
export function computerKey({ event, map, hasCtrlKey, keyboardFocused }: KeyEventFacts): ComputerKey | null {
  const { key } = event;
  if (event.defaultPrevented || event.metaKey || event.altKey) return null;
  if (event.ctrlKey && (key !== "Enter" || !hasCtrlKey)) return null;
  if (belongsToPage(event, keyboardFocused)) return null;
  const mapped = map.get(key) ?? (key.length === 1 ? map.get(key.toLowerCase()) : undefined);
  if (!mapped) return null;
  return {
    ids: event.ctrlKey ? ["ctrl", ...mapped] : mapped,
    press: !event.repeat || key.startsWith("Arrow") || key.includes("Backspace"),
  };
}
