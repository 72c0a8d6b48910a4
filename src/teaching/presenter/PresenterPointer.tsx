/*
 * Draws a ring at the mouse and a short-lived pulse for each press. Window listeners feed the two
 * states, and each pulse is removed by its own timer after 900 ms.
 */
import { useEffect, useRef, useState } from "react";

const pulseTime = 900;

interface Pulse {
  readonly id: number;
  readonly x: number;
  readonly y: number;
}

const place = ({ x, y }: { x: number; y: number }) => ({ translate: `${x}px ${y}px` });

/** A ring that follows the mouse where a laser pointer would point, with a pulse for each press. */
export function PresenterPointer() {
  const [ring, setRing] = useState<Omit<Pulse, "id"> | null>(null);
  const [pulses, setPulses] = useState<readonly Pulse[]>([]);
  // Timers still waiting, kept in a ref because changing them needs no render.
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>());

  useEffect(() => {
    const watching = new AbortController();
    const { signal } = watching;
    // The event's time stamp becomes the pulse's id, which serves as its React key and finds it
    // again for removal.
    const onPress = ({ clientX: x, clientY: y, target, timeStamp: id }: PointerEvent) => {
      // Presses on the toolbar or key history operate them and get no pulse.
      if (target instanceof Element && target.closest(".presenter-tools, .presenter-log")) return;
      setPulses((all) => [...all, { id, x, y }]);
      const timer = setTimeout(() => {
        timers.current.delete(timer);
        setPulses((all) => all.filter((pulse) => pulse.id !== id));
      }, pulseTime);
      timers.current.add(timer);
    };
    window.addEventListener("pointermove", ({ clientX: x, clientY: y }) => setRing({ x, y }), { signal });
    window.addEventListener("pointerdown", onPress, { signal });
    document.documentElement.addEventListener("pointerleave", () => setRing(null), { signal });
    // One abort removes all three listeners; the remaining timers are then cleared so that none
    // sets state after unmount.
    return () => {
      watching.abort();
      for (const timer of timers.current) clearTimeout(timer);
    };
  }, []);

  return (
    <div className="presenter-pointer" aria-hidden="true">
      {pulses.map((pulse) => (
        <span key={pulse.id} className="presenter-pulse" style={place(pulse)} />
      ))}
      {ring && <span className="presenter-ring" style={place(ring)} />}
    </div>
  );
}
