import { isTextInput } from "../../../keypad/index.ts";
import type { KeyboardMap } from "../../../packs/keyboardMap.ts";

/** A sign that was typed, or a name that was spelled out, with the keys that it presses. */
export interface TypedKey {
  readonly sign: string;
  /** Nothing when no table of the model has it. */
  readonly ids: readonly string[] | undefined;
}

export interface ComputerKey extends TypedKey {
  /** A held digit's repeats are swallowed; a held arrow or Backspace presses again. */
  readonly press: boolean;
}

export interface KeyEventFacts {
  readonly event: KeyboardEvent;
  readonly map: KeyboardMap;
  readonly hasCtrlKey: boolean;
  /** What took the focus by keyboard: a button then owns Enter and the blank, a list the arrow keys. */
  readonly keyboardFocused: EventTarget | null;
  /** The key before this one was a dead key, which waits for a letter to stand on. */
  readonly followsDeadKey: boolean;
}

const modifierKeys = ["Shift", "Control", "Alt", "AltGraph", "Meta", "CapsLock"];

export function isModifier({ key }: KeyboardEvent): boolean {
  return modifierKeys.includes(key);
}

/**
 * Whether the modifiers held leave the key to the calculator. Many keyboards have brackets and other signs on Option
 * or AltGr, which Windows reports as Control and Alt together; letters and digits with them are the browser's.
 */
function isTyped({ key, metaKey, altKey, ctrlKey }: KeyboardEvent, hasCtrlKey: boolean): boolean {
  if (metaKey) return false;
  if (altKey) return key === "Dead" || (key.length === 1 && !/(?!π)[\p{L}\p{Nd}\s]/u.test(key));
  return !ctrlKey || (key === "Enter" && hasCtrlKey);
}

/**
 * The sign that a key stands for. The only dead key that a calculator has a use for is the power sign, so it doesn't
 * wait for a letter; what comes next is then taken out of their union, as 2 out of "²" and e out of "ê".
 */
function typedSign({ key, code, shiftKey }: KeyboardEvent, followsDeadKey: boolean): string {
  // An input method keeps the sign to itself, though nobody composes a word here.
  if (key === "Process") return (shiftKey ? "Shift+" : "") + code.replace("Numpad", "");
  // On many number pads its sign is the comma.
  if (code === "NumpadDecimal" && key.length === 1) return ".";
  if (key === "Dead") return "^";
  if (!followsDeadKey || key.length > 2) return key;
  return [...key.normalize("NFKD").replace(/\p{M}/gu, "")].at(-1) ?? key;
}

/** Whether the focused part of the page has a use of its own for the key. */
function belongsToPage({ key, target }: KeyboardEvent, keyboardFocused: EventTarget | null): boolean {
  // Tab always moves the focus on: without a mouse there is no other way out of the calculator.
  if (key === "Tab" || isTextInput(target)) return true;
  if (!target || !(target instanceof Element)) return false;
  if (target.closest('[role="menu"]')) return true;
  const isControl = target.matches("button, a[href]");
  if (key === "Enter" || key === " ") return isControl && target === keyboardFocused;
  // A list that took the focus by keyboard did so to be scrolled; the calculator as a whole takes all keys.
  const isScrolled = !isControl && target === keyboardFocused && !target.matches("main");
  return /^(Arrow|Home$|End$)/.test(key) && (isScrolled || target.matches(".keypad *"));
}

/** What a computer key presses on the calculator, or null when the event belongs to the page. */
export function computerKey(facts: KeyEventFacts): ComputerKey | null {
  const { event, map, hasCtrlKey, keyboardFocused, followsDeadKey } = facts;
  if (event.defaultPrevented || !isTyped(event, hasCtrlKey) || belongsToPage(event, keyboardFocused))
    return null;
  const sign = typedSign(event, followsDeadKey);
  // Who is used to dead keys types a blank to get the sign alone. It has been entered already.
  if (followsDeadKey && (sign === " " || sign === "^")) return { sign, ids: [], press: false };
  const ids = map.get(sign) ?? map.get(sign.toLowerCase());
  // Keys such as F5 and Home are the browser's.
  if (!ids && [...sign].length > 1 && event.key !== "Process") return null;
  return {
    sign,
    ids: ids && event.ctrlKey && sign === "Enter" ? ["ctrl", ...ids] : ids,
    press: !event.repeat || sign.startsWith("Arrow") || sign.includes("Backspace"),
  };
}
