import { useEffect, useState } from "react";

/** The module that explains answers. */
export type StepsModule = typeof import("../../../cas/steps/index.ts");

let loaded: StepsModule | null = null;
let loading: Promise<StepsModule> | null = null;

/** Loads once; a failed load stays failed. */
export function loadStepsModule(): StepsModule | Promise<StepsModule> {
  if (loaded) return loaded;
  loading ??= import("../../../cas/steps/index.ts").then((steps) => {
    loaded = steps;
    return steps;
  });
  return loading;
}

/** The module once it is there; until then, and after a failed load, the page offers no explanations. */
export function useStepsModule(enabled = true): StepsModule | null {
  const [steps, setSteps] = useState(loaded);
  useEffect(() => {
    if (!enabled || steps) return;
    let isGone = false;
    Promise.resolve(loadStepsModule()).then(
      (ready) => {
        if (!isGone) setSteps(ready);
      },
      () => {},
    );
    return () => {
      isGone = true;
    };
  }, [enabled, steps]);
  return steps;
}
