import { type HTMLAttributes, useEffect, useRef, useState } from "react";
import { useStableCallback } from "../../ui/stable.ts";
import type { KeypadEvent, KeyTips, ShownTip } from "./keyTips.ts";

export type KeypadHandlers = Pick<
  HTMLAttributes<HTMLDivElement>,
  | "onPointerMove"
  | "onPointerOut"
  | "onPointerDown"
  | "onPointerUp"
  | "onPointerCancel"
  | "onFocus"
  | "onBlur"
>;

/** Explains the key under a resting mouse, a holding finger or the keyboard's focus. What decides is fetched by the first of them. */
export function useKeyTooltip(enabled: boolean, modelId: string) {
  const [tip, setTip] = useState<ShownTip | null>(null);
  const tips = useRef<Promise<KeyTips>>(undefined);
  const isEnabled = useStableCallback(() => enabled);
  const hear = useStableCallback((event: KeypadEvent) => {
    tips.current ??= import("./keyTips.ts").then(({ KeyTips }) => new KeyTips(isEnabled, setTip));
    tips.current.then(
      (heard) => heard.hear(event),
      () => {
        tips.current = undefined;
      },
    );
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: another model has other keys at the same place
  useEffect(() => () => void tips.current?.then(({ hide }) => hide()), [enabled, modelId]);

  const [keypadProps] = useState<KeypadHandlers>(() => ({
    // Not the pointer's arrival: a key that a closing dialog uncovers comes to a mouse that nobody has moved.
    onPointerMove: hear,
    onPointerOut: hear,
    onPointerDown: hear,
    onPointerUp: hear,
    onPointerCancel: hear,
    onFocus: hear,
    onBlur: hear,
  }));
  return { tip, keypadProps };
}
