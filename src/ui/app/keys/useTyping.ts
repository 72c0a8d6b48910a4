import { useEffect, useRef } from "react";
import { fetchAhead, onDemand } from "../../page/index.ts";
import { translate } from "../../services/translation.ts";
import { useStableCallback } from "../../stable.ts";
import type { PressedKey, Typing, TypingPage } from "../typing/index.ts";
import type { TypedKey } from "./computerKeys.ts";

const typing = onDemand(() => import("../typing/index.ts"));

/** What reads typed signs together, as names and numbers. It comes after the first picture and the first key. */
export function useTyping(page: TypingPage) {
  const reader = useRef<Typing>(undefined);
  useEffect(() => fetchAhead([typing]), []);

  const read = (key: TypedKey, pressed?: PressedKey) => {
    if (typing.ready) reader.current ??= new typing.ready.Typing(page);
    if (reader.current) return reader.current.take(key, pressed);
    if (!pressed) page.press(key);
    if (!key.ids) page.showToast(translate("error.loadPart"));
  };
  /** What has followed the first typed key, in order, until the reader is there or can't be fetched. */
  const waiting = useRef<(() => void)[]>([]);
  const inTurn = (act: () => void) => {
    if (waiting.current.length > 0) waiting.current.push(act);
    else act();
  };
  const goOn = () => {
    for (const act of waiting.current.splice(0)) act();
  };
  const type = useStableCallback((key: TypedKey) => {
    if (typing.ready || waiting.current.length > 0) return inTurn(() => read(key));
    // The key may turn out to begin a name.
    const { machine, screen } = page.live.current();
    const restore = machine?.snapshot?.();
    const takeBackKeys = page.markKeys();
    const undo = () => {
      restore?.();
      takeBackKeys();
    };
    page.press(key);
    waiting.current.push(() => read(key, key.ids && { screen, undo: restore && undo }));
    typing.fetch().then(goOn, goOn);
  });
  const leave = useStableCallback((id?: string) => inTurn(() => reader.current?.leave(id)));
  return { type, leave, inTurn };
}
