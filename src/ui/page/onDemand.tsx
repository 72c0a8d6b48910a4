import { type ComponentType, useEffect, useState } from "react";
import { fetchFilesAnew } from "../services/filesAnew.ts";
import { Loading, LoadingFailed } from "./Loading.tsx";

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

interface Fetching<T> {
  /** Null until it has been fetched. */
  readonly ready: T | null;
  readonly hasFailed: boolean;
  readonly tryAgain: () => void;
}

function useFetching<T>(part: Part<T>, isNeeded: boolean): Fetching<T> {
  const [attempt, setAttempt] = useState({ count: 0, hasFailed: false });
  const isMissing = isNeeded && part.ready === null;
  useEffect(() => {
    if (!isMissing) return;
    let isGone = false;
    const end = (hasFailed: boolean) => {
      if (!isGone) setAttempt(({ count }) => ({ count, hasFailed }));
    };
    const load = async () => {
      const hasFilesAnew = attempt.count > 0 && (await fetchFilesAnew());
      try {
        await part.fetch();
        end(false);
      } catch {
        // Only a reload makes Firefox forget a module that it couldn't fetch once.
        if (hasFilesAnew && !isGone) location.reload();
        else end(true);
      }
    };
    void load();
    return () => {
      isGone = true;
    };
  }, [part, isMissing, attempt.count]);
  return {
    ready: isNeeded ? part.ready : null,
    hasFailed: isMissing && attempt.hasFailed,
    tryAgain: () => setAttempt(({ count }) => ({ count: count + 1, hasFailed: false })),
  };
}

/** The part, or null until it is there. A failed fetch is tried again the next time the part is needed. */
export function usePart<T>(part: Part<T>, isNeeded = true): T | null {
  return useFetching(part, isNeeded).ready;
}

export type ComponentOnDemand<P> = ComponentType<P> & Pick<Part<unknown>, "fetch">;

/** A component that draws `Waiting` until its code is there, and offers another try when it can't be fetched. */
export function componentOnDemand<P extends object>(
  load: () => Promise<ComponentType<P>>,
  Waiting: ComponentType<P> = Loading,
  leave?: (props: P) => void,
): ComponentOnDemand<P> {
  const part = onDemand(load);
  const OnDemand = (props: P) => {
    const { ready, hasFailed, tryAgain } = useFetching(part, true);
    if (hasFailed) return <LoadingFailed onTryAgain={tryAgain} onClose={leave && (() => leave(props))} />;
    const Component = ready ?? Waiting;
    return <Component {...props} />;
  };
  return Object.assign(OnDemand, { fetch: part.fetch });
}

/** The same for what opens over the page. When it can't be fetched, it is closed like one that could. */
export function overlayOnDemand<P extends object>(
  load: () => Promise<ComponentType<P>>,
  close: (props: P) => void,
): ComponentOnDemand<P> {
  return componentOnDemand(load, () => null, close);
}

const quietTime = 500;

/** Fetches parts that the next press may ask for, so that they open at once. Answers how to call it off. */
export function fetchAhead(parts: readonly Pick<Part<unknown>, "fetch">[]): () => void {
  const timer = setTimeout(() => {
    for (const part of parts) part.fetch().catch(() => {});
  }, quietTime);
  return () => clearTimeout(timer);
}
