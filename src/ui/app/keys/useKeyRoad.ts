import { useCallback, useEffect, useMemo, useRef, useState } from "react";
import type { PressOptions } from "../../../machines/contract.ts";
import type { Screen } from "../../../machines/screen.ts";
import { keyboardMap } from "../../../packs/keyboardMap.ts";
import { screenSummary } from "../../display/screenText.ts";
import type { Calculator } from "../host/useCalculator.ts";
import { computerKey } from "./computerKeys.ts";
import { appendKey, describeKey, type KeyLogEntry } from "./keyLog.ts";

const announceDelay = 260;

/** Makes the on-screen keypad light a key; a new `n` makes every request a new one. */
export interface FlashRequest {
  readonly id: string;
  readonly n: number;
}

/** Speaks a screen once a burst of presses is over, and only when its text has changed. */
function useAnnouncement(): [string, (screen: Screen) => void] {
  const [text, setText] = useState("");
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const announce = useCallback((screen: Screen) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      const summary = screenSummary(screen);
      if (summary) setText(summary);
    }, announceDelay);
  }, []);
  return [text, announce];
}

/** The way of every key to the machine: from the keypad, from the computer keyboard, into the key log. */
export function useKeyRoad(calculator: Calculator, keysBlocked: boolean) {
  const { pack, machine, screen, press } = calculator;
  const log = useRef<readonly KeyLogEntry[]>([]);
  const [flash, setFlash] = useState<FlashRequest | null>(null);
  const [announcement, announce] = useAnnouncement();

  const pressKey = useCallback(
    (id: string, options?: PressOptions) => {
      const ind = (machine?.screen() ?? screen)?.ind ?? {};
      log.current = appendKey(log.current, describeKey(pack, id, ind, Date.now()));
      const answered = press(id, options);
      if (answered) announce(answered);
    },
    [machine, screen, pack, press, announce],
  );

  const keyboard = useMemo(
    () =>
      pack && {
        map: keyboardMap(pack),
        hasCtrlKey: pack.rows.some((row) => row.some((key) => key.id === "ctrl")),
      },
    [pack],
  );
  const latest = useRef({ pressKey, keysBlocked });
  latest.current = { pressKey, keysBlocked };

  useEffect(() => {
    if (!keyboard) return;
    let keyboardFocused: EventTarget | null = null;
    let lastInput: "key" | "pointer" = "pointer";
    let flashes = 0;
    const onFocus = (event: FocusEvent) => {
      keyboardFocused = lastInput === "key" ? event.target : null;
    };
    const onPointer = () => {
      lastInput = "pointer";
      keyboardFocused = null;
    };
    const onKeyCapture = () => {
      lastInput = "key";
    };
    const onKey = (event: KeyboardEvent) => {
      if (latest.current.keysBlocked || document.querySelector('[role="dialog"][aria-modal="true"]')) return;
      const found = computerKey({ event, ...keyboard, keyboardFocused });
      if (!found) return;
      event.preventDefault();
      if (!found.press) return;
      for (const id of found.ids) {
        latest.current.pressKey(id, { source: "keyboard" });
        flashes += 1;
        setFlash({ id, n: flashes });
      }
    };
    window.addEventListener("focusin", onFocus);
    window.addEventListener("pointerdown", onPointer, true);
    window.addEventListener("keydown", onKeyCapture, true);
    window.addEventListener("keydown", onKey);
    return () => {
      window.removeEventListener("focusin", onFocus);
      window.removeEventListener("pointerdown", onPointer, true);
      window.removeEventListener("keydown", onKeyCapture, true);
      window.removeEventListener("keydown", onKey);
    };
  }, [keyboard]);

  return { pressKey, flash, announcement, keyLog: log };
}
