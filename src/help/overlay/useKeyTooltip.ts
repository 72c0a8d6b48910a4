import { type FocusEvent, type HTMLAttributes, type PointerEvent, useEffect, useRef, useState } from "react";
import { repeatingKeys } from "../../keypad/KeyButton.tsx";
import type { KeyTip } from "../../keypad/KeyTooltipView.tsx";
import { useStableCallback } from "../../ui/stable.ts";

/** How long a pointer or the focus rests on a key before it is explained, in milliseconds. */
const hoverDelay = 500;
const holdDelay = 550;
const focusDelay = 700;
/** A finger hides what it points at, so its tooltip stays for reading. */
const staysAfterTouch = 2200;

export type KeypadHandlers = Pick<
  HTMLAttributes<HTMLDivElement>,
  | "onPointerOver"
  | "onPointerOut"
  | "onPointerDown"
  | "onPointerUp"
  | "onPointerCancel"
  | "onFocus"
  | "onBlur"
>;

function keyAt(target: EventTarget | null): HTMLElement | null {
  return target instanceof Element ? target.closest<HTMLElement>("[data-key]") : null;
}

/** Explains the key under a resting mouse, a holding finger or the keyboard's focus. */
export function useKeyTooltip(enabled: boolean, modelId: string, fetch: () => void) {
  const [tip, setTip] = useState<KeyTip | null>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const timed = useRef<HTMLElement | null>(null);
  /** Not explained again until the mouse enters another key: in WebKit the end of a press looks like leaving this one. */
  const pressed = useRef<HTMLElement | null>(null);

  const hide = useStableCallback(() => {
    clearTimeout(timer.current);
    setTip(null);
  });
  const showAfter = (key: HTMLElement, delay: number) => {
    hide();
    timed.current = key;
    timer.current = setTimeout(() => {
      if (key.isConnected) setTip({ id: key.dataset.key ?? "", rect: key.getBoundingClientRect() });
    }, delay);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: another model has other keys at the same place
  useEffect(() => {
    if (!enabled) hide();
    timed.current = null;
    return hide;
  }, [enabled, modelId, hide]);

  const onPointerOver = useStableCallback(({ pointerType, target }: PointerEvent) => {
    const key = keyAt(target);
    if (pointerType !== "mouse" || !key || key === timed.current || key === pressed.current) return;
    pressed.current = null;
    fetch();
    showAfter(key, hoverDelay);
  });
  const onPointerOut = useStableCallback(({ pointerType, target, relatedTarget }: PointerEvent) => {
    if (pointerType !== "mouse" || keyAt(relatedTarget) === keyAt(target)) return;
    timed.current = null;
    hide();
  });
  const onPointerDown = useStableCallback(({ pointerType, target }: PointerEvent) => {
    const key = keyAt(target);
    hide();
    pressed.current = key;
    if (!key || pointerType === "mouse" || repeatingKeys.has(key.dataset.key ?? "")) return;
    fetch();
    showAfter(key, holdDelay);
  });
  const onPointerUp = useStableCallback(({ pointerType }: PointerEvent) => {
    if (pointerType === "mouse") return;
    clearTimeout(timer.current);
    timer.current = setTimeout(hide, staysAfterTouch);
  });
  const onFocus = useStableCallback(({ target }: FocusEvent) => {
    const key = keyAt(target);
    if (!key?.matches(":focus-visible")) return;
    fetch();
    showAfter(key, focusDelay);
  });

  const [handlers] = useState<KeypadHandlers>(() => ({
    onPointerOver,
    onPointerOut,
    onPointerDown,
    onPointerUp,
    onPointerCancel: hide,
    onFocus,
    onBlur: hide,
  }));
  return { tip, keypadProps: enabled ? handlers : undefined };
}
