import { type RefObject, useEffect, useRef, useState } from "react";
import { pressKeys } from "../../machines/playing.ts";
import type { Screen } from "../../machines/screen.ts";
import { packsByModel } from "../../packs/allPacks.ts";
import { startMachine } from "../playback/run.ts";
import { DisplayBezel } from "../player/DisplayBezel.tsx";

/** A figure so near to the visible part of the page gets its calculator. */
const nearMargin = "300px";

/** True from the moment when the element comes near. */
function useIsNear(element: RefObject<HTMLElement | null>): boolean {
  const [isNear, setNear] = useState(() => !("IntersectionObserver" in globalThis));
  useEffect(() => {
    if (isNear || !element.current) return;
    const observer = new IntersectionObserver(
      (entries) => entries.some(({ isIntersecting }) => isIntersecting) && setNear(true),
      // The sheet scrolls inside of itself, which cuts off a margin around the window.
      { root: element.current.closest(".sheet-body"), rootMargin: nearMargin },
    );
    observer.observe(element.current);
    return () => observer.disconnect();
  }, [element, isNear]);
  return isNear;
}

export interface LiveScreenProps {
  readonly model: string;
  /** Pressed on a new calculator's main screen. */
  readonly keys: readonly string[];
  readonly max?: number;
}

/** The display of a calculator of its own after some keys. */
export function LiveScreen({ model, keys, max }: LiveScreenProps) {
  const box = useRef<HTMLDivElement>(null);
  const isNear = useIsNear(box);
  const [screen, setScreen] = useState<Screen>();
  const script = keys.join(" ");
  useEffect(() => {
    if (!isNear) return;
    let isCurrent = true;
    startMachine(model).then(
      (machine) => {
        if (!isCurrent) return;
        pressKeys(machine, script === "" ? [] : script.split(" "));
        setScreen(machine.screen());
      },
      // The frame stays empty; the texts around it say what to press.
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [model, script, isNear]);
  return (
    <div ref={box} className="hm-live">
      <DisplayBezel screen={screen} pack={packsByModel[model]} max={max} />
    </div>
  );
}
