import { type ComponentType, useEffect, useReducer } from "react";
import { Loading } from "./Loading.tsx";

/** A part of the page whose code is fetched when it is first needed. */
export interface Part<T> {
  /** Null until it has been fetched. */
  readonly ready: T | null;
  readonly fetch: () => Promise<void>;
}

export function onDemand<T>(load: () => Promise<T>): Part<T> {
  let ready: T | null = null;
  return {
    get ready() {
      return ready;
    },
    fetch: async () => {
      ready ??= await load();
    },
  };
}

/** The part, or null until it is there. A failed fetch is tried again the next time the part is needed. */
export function usePart<T>(part: Part<T>, isNeeded = true): T | null {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const isMissing = isNeeded && part.ready === null;
  useEffect(() => {
    if (!isMissing) return;
    let isGone = false;
    part.fetch().then(
      () => {
        if (!isGone) redraw();
      },
      () => {},
    );
    return () => {
      isGone = true;
    };
  }, [part, isMissing]);
  return isNeeded ? part.ready : null;
}

export type ComponentOnDemand<P> = ComponentType<P> & Pick<Part<unknown>, "fetch">;

/** A component that draws `Waiting` until its code is there. */
export function componentOnDemand<P extends object>(
  load: () => Promise<ComponentType<P>>,
  Waiting: ComponentType<P> = Loading,
): ComponentOnDemand<P> {
  const part = onDemand(load);
  const OnDemand = (props: P) => {
    const Component = usePart(part) ?? Waiting;
    return <Component {...props} />;
  };
  return Object.assign(OnDemand, { fetch: part.fetch });
}

const quietTime = 500;

/** Fetches parts that the next press may ask for, so that they open at once. Answers how to call it off. */
export function fetchAhead(parts: readonly Pick<Part<unknown>, "fetch">[]): () => void {
  const timer = setTimeout(() => {
    for (const part of parts) part.fetch().catch(() => {});
  }, quietTime);
  return () => clearTimeout(timer);
}
