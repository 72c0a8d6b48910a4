import { useEffect, useMemo, useRef, useState } from "react";
import type { PressOptions } from "../../../machines/contract.ts";
import { keyboardMap } from "../../../packs/keyboardMap.ts";
import { track } from "../../services/analytics.ts";
import { useStableCallback } from "../../stable.ts";
import type { Calculator } from "../host/useCalculator.ts";
import { useAnnouncement } from "./announcement.ts";
import { computerKey } from "./computerKeys.ts";
import { appendKey, describeKey, type KeyLogEntry } from "./keyLog.ts";

/** Makes the on-screen keypad light a key; a new `n` makes every request a new one. */
export interface FlashRequest {
  readonly id: string;
  readonly n: number;
}

/** Reads, at any time, which element took the focus by keyboard rather than by a pointer press. */
function useKeyboardFocus(): () => EventTarget | null {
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
  }, []);
  return () => focused.current;
}

/** The way of every key to the machine: from the keypad, from the computer keyboard, into the key log. */
export function useKeyRoad(calculator: Calculator, keysBlocked: boolean) {
  const { pack } = calculator;
  const log = useRef<readonly KeyLogEntry[]>([]);
  const [flash, setFlash] = useState<FlashRequest | null>(null);
  const announcement = useAnnouncement(calculator);
  const keyboardFocus = useKeyboardFocus();

  const pressKey = useStableCallback((id: string, options?: PressOptions) => {
    const { machine, screen, modelId } = calculator;
    const ind = (machine?.screen() ?? screen)?.ind ?? {};
    log.current = appendKey(log.current, describeKey(pack, id, ind, Date.now()));
    track("calc_used", { model: modelId }, "calc_used");
    calculator.press(id, options);
  });

  const keyboard = useMemo(
    () =>
      pack && {
        map: keyboardMap(pack),
        hasCtrlKey: pack.rows.some((row) => row.some((key) => key.id === "ctrl")),
      },
    [pack],
  );

  const onComputerKey = useStableCallback((event: KeyboardEvent) => {
    if (!keyboard || keysBlocked || document.querySelector('[role="dialog"][aria-modal="true"]')) return;
    const found = computerKey({ event, ...keyboard, keyboardFocused: keyboardFocus() });
    if (!found) return;
    event.preventDefault();
    if (!found.press) return;
    for (const id of found.ids) {
      pressKey(id, { source: "keyboard" });
      setFlash((last) => ({ id, n: (last?.n ?? 0) + 1 }));
    }
  });
  useEffect(() => {
    window.addEventListener("keydown", onComputerKey);
    return () => window.removeEventListener("keydown", onComputerKey);
  }, [onComputerKey]);

  return { pressKey, flash, announcement, keyLog: log };
}
