import { isTextInput } from "../../../keypad/textInput.ts";

export interface ComputerKey {
  readonly ids: readonly string[];
  /** A held digit's repeats are swallowed; a held arrow or Backspace presses again. */
  readonly press: boolean;
}

export interface KeyEventFacts {
  readonly event: KeyboardEvent;
  readonly map: ReadonlyMap<string, readonly string[]>;
  readonly hasCtrlKey: boolean;
  /** The button that took the focus by keyboard, which then owns Enter and the blank. */
  readonly keyboardFocused: EventTarget | null;
}

/** What a computer key presses on the calculator, or null when the event belongs to the page. */
export function computerKey({ event, map, hasCtrlKey, keyboardFocused }: KeyEventFacts): ComputerKey | null {
  const { key, target } = event;
  if (event.defaultPrevented || event.metaKey || event.altKey) return null;
  if (event.ctrlKey && key !== "Enter") return null;
  // Tab always moves the focus on: without a mouse there is no other way out of the calculator.
  if (key === "Tab" || isTextInput(target)) return null;
  const element = target instanceof Element ? target : null;
  if ((key === "Enter" || key === " ") && element?.closest("button") && target === keyboardFocused)
    return null;
  if ((key.startsWith("Arrow") || key === "Home" || key === "End") && element?.closest(".keypad"))
    return null;
  const mapped = map.get(key) ?? (key.length === 1 ? map.get(key.toLowerCase()) : undefined);
  if (!mapped || (event.ctrlKey && !hasCtrlKey)) return null;
  return {
    ids: event.ctrlKey ? ["ctrl", ...mapped] : mapped,
    press: !event.repeat || key.startsWith("Arrow") || key.includes("Backspace"),
  };
}
