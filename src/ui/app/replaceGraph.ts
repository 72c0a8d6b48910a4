import type { GraphSpec } from "../../machines/contract.ts";
import type { ShowToast } from "../page/index.ts";
import { translate } from "../services/translation.ts";
import type { Calculator } from "./host/useCalculator.ts";

/**
 * Draws a graph. Where it replaces functions, a message says so and offers them back, until somebody uses the
 * calculator. False when the machine draws no graphs.
 */
export function replaceGraph(
  { machine, live, loadGraph, goBackTo }: Pick<Calculator, "machine" | "live" | "loadGraph" | "goBackTo">,
  graph: GraphSpec,
  showToast: ShowToast,
): boolean {
  const before = machine?.hasFunctions?.(graph.mode) ? machine.serialize() : null;
  if (!loadGraph(graph)) return false;
  if (before === null) return true;
  const { actions } = live.current();
  const hide = showToast(translate("toast.functionsReplaced"), () => goBackTo(before));
  const stop = live.subscribe(() => {
    if (live.current().actions === actions) return;
    stop();
    hide();
  });
  return true;
}
