import { type RefObject, useEffect, useMemo, useRef, useState } from "react";
import type { KeyGuard } from "../../../help/index.ts";
import type { PressOptions } from "../../../machines/contract.ts";
import { keyboardMap } from "../../../packs/keyboardMap.ts";
import type { KeyLogEntry } from "../../../teaching/index.ts";
import type { ShowToast } from "../../page/index.ts";
import { track } from "../../services/analytics.ts";
import { useStableCallback } from "../../stable.ts";
import type { Calculator } from "../host/useCalculator.ts";
import { computerKey, isModifier, type TypedKey } from "./computerKeys.ts";
import { KeyFlashes } from "./keyFlashes.ts";
import { appendKey, describeKey, takeBack } from "./keyLog.ts";
import { useTyping } from "./useTyping.ts";

/**
 * The element that took the focus by keyboard rather than by a pointer press, as long as keys are meant for it.
 * `onClick` runs before whatever a pointer press does.
 */
function useKeyboardFocus(onClick: () => void): RefObject<EventTarget | null> {
  const focused = useRef<EventTarget | null>(null);
  useEffect(() => {
    let lastInput: "key" | "pointer" = "key";
    let leftBehind: Element | null = null;
    const onFocus = (event: FocusEvent) => {
      // A window that is used again gives the focus back, whatever was pressed last.
      const isBack = event.target === leftBehind;
      leftBehind = null;
      if (!isBack) focused.current = lastInput === "key" ? event.target : null;
    };
    const onLeave = () => {
      leftBehind = document.activeElement;
    };
    const onPointer = () => {
      lastInput = "pointer";
      focused.current = null;
      onClick();
    };
    const onKey = () => {
      lastInput = "key";
    };
    window.addEventListener("focusin", onFocus);
    window.addEventListener("blur", onLeave);
    window.addEventListener("pointerdown", onPointer, true);
    window.addEventListener("keydown", onKey, true);
    return () => {
      window.removeEventListener("focusin", onFocus);
      window.removeEventListener("blur", onLeave);
      window.removeEventListener("pointerdown", onPointer, true);
      window.removeEventListener("keydown", onKey, true);
    };
  }, [onClick]);
  return focused;
}

/** The focus leaves a button that a typed key wasn't meant for, or Enter would seem to press it. */
function focusCalculator(from: EventTarget | null): void {
  if (!(from instanceof Element)) return;
  const calculator = from.closest<HTMLElement>(".keypad") ?? document.querySelector<HTMLElement>(".stage");
  if (!calculator) return;
  // Not before: a click beside the keys would give the keypad the focus, and typing then a ring.
  calculator.tabIndex = -1;
  calculator.focus({ preventScroll: true });
}

/** The way of every key to the machine: from the keypad, from the computer keyboard, into the key log. */
export function useKeyRoad(calculator: Calculator, keysBlocked: boolean, showToast: ShowToast) {
  const { pack } = calculator;
  const log = useRef<readonly KeyLogEntry[]>([]);
  const [flashes] = useState(() => new KeyFlashes());

  /** A method that is being played takes or refuses the person's keys. */
  const guard = useRef<KeyGuard | null>(null);
  const pressPastGuard = useStableCallback((id: string, options?: PressOptions) => {
    const { live, modelId } = calculator;
    const ind = live.current().screen?.ind ?? {};
    log.current = appendKey(log.current, describeKey(pack, id, ind, Date.now()));
    track("calc_used", { model: modelId }, "calc_used");
    calculator.press(id, options);
  });
  const pressGuarded = (id: string, options?: PressOptions) => {
    if (!guard.current?.intercept(id)) pressPastGuard(id, options);
  };
  const pressTyped = useStableCallback(({ sign, ids = [] }: TypedKey) => {
    for (const id of ids) {
      pressGuarded(id, { source: "keyboard", typed: sign });
      flashes.flash(id);
    }
  });
  const { type, leave, inTurn } = useTyping({
    live: calculator.live,
    guard,
    press: pressTyped,
    markKeys: () => {
      const before = log.current;
      return () => {
        log.current = takeBack(log.current, before);
      };
    },
    refresh: calculator.refresh,
    showToast,
  });
  const keyboardFocus = useKeyboardFocus(leave);
  const pressKey = useStableCallback((id: string) => {
    leave(id);
    inTurn(() => pressGuarded(id));
  });

  const keyboard = useMemo(
    () =>
      pack && {
        map: keyboardMap(pack),
        hasCtrlKey: pack.rows.some((row) => row.some((key) => key.id === "ctrl")),
      },
    [pack],
  );

  const lastKey = useRef("");
  const onComputerKey = useStableCallback((event: KeyboardEvent) => {
    if (!keyboard || keysBlocked || document.querySelector('[role="dialog"][aria-modal="true"]')) return;
    if (isModifier(event)) return;
    const followsDeadKey = lastKey.current === "Dead";
    lastKey.current = event.key;
    const found = computerKey({
      event,
      ...keyboard,
      keyboardFocused: keyboardFocus.current,
      followsDeadKey,
    });
    if (!found) return;
    event.preventDefault();
    if (guard.current?.isShowing) return;
    // A sheet gives the focus back to its button. Whoever goes on typing means the calculator, also by Enter.
    focusCalculator(keyboardFocus.current);
    keyboardFocus.current = null;
    if (found.press) type(found);
  });
  useEffect(() => {
    window.addEventListener("keydown", onComputerKey);
    return () => window.removeEventListener("keydown", onComputerKey);
  }, [onComputerKey]);

  return { pressKey, pressPastGuard, guard, flashes, keyLog: log };
}
