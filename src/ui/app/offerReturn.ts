import type { ShowToast } from "../page/index.ts";
import type { Calculator } from "./host/useCalculator.ts";

/** Says what has been replaced and offers the machine as it was before, until somebody uses the calculator. */
export function offerReturn(
  { live, goBackTo }: Pick<Calculator, "live" | "goBackTo">,
  before: string,
  text: string,
  showToast: ShowToast,
): void {
  const { actions } = live.current();
  const hide = showToast(text, () => goBackTo(before));
  const stop = live.subscribe(() => {
    if (live.current().actions === actions) return;
    stop();
    hide();
  });
}
