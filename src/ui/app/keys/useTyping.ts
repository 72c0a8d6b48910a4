import { useEffect, useRef } from "react";
import { fetchAhead, onDemand } from "../../page/index.ts";
import { useStableCallback } from "../../stable.ts";
import type { Typing, TypingPage } from "../typing/index.ts";
import type { TypedKey } from "./computerKeys.ts";

const typing = onDemand(() => import("../typing/index.ts"));

/** What reads typed signs together, as names and numbers. It comes after the first picture and the first key. */
export function useTyping(page: TypingPage) {
  const reader = useRef<Typing>(undefined);
  useEffect(() => fetchAhead([typing]), []);

  const read = (key: TypedKey, isTaken?: boolean) => {
    if (typing.ready) reader.current ??= new typing.ready.Typing(page);
    reader.current?.take(key, isTaken);
  };
  /** Typed before the reader was there. Only the first one has been pressed. */
  const waiting = useRef<TypedKey[]>([]);
  const type = useStableCallback((key: TypedKey) => {
    const { current: keys } = waiting;
    if (typing.ready && keys.length === 0) return read(key);
    if (keys.push(key) > 1) return;
    page.press(key);
    typing.fetch().then(
      () => {
        for (const [place, next] of keys.splice(0).entries()) read(next, place === 0);
      },
      () => keys.splice(0).slice(1).forEach(page.press),
    );
  });
  const leave = useStableCallback((id?: string) => reader.current?.leave(id));
  return { type, leave };
}
