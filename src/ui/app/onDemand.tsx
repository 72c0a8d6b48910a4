import { type ComponentType, useEffect, useState } from "react";
import { Loading } from "./Loading.tsx";

/**
 * A component whose code is fetched when it is first drawn. A failed fetch leaves the rest of the page as it is
 * and is tried again the next time.
 */
export function onDemand<P extends object>(load: () => Promise<ComponentType<P>>): ComponentType<P> {
  let fetched: ComponentType<P> | null = null;
  // biome-ignore lint/correctness/noComponentHookFactories: made once, when a module loads
  return function OnDemand(props: P) {
    const [Part, setPart] = useState(() => fetched);
    useEffect(() => {
      if (Part) return;
      let isGone = false;
      load().then(
        (part) => {
          fetched = part;
          if (!isGone) setPart(() => part);
        },
        () => {},
      );
      return () => {
        isGone = true;
      };
    }, [Part]);
    return Part ? <Part {...props} /> : <Loading />;
  };
}
