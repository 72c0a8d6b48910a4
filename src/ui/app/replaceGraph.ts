import type { GraphSpec } from "../../machines/contract.ts";
import type { ShowToast } from "../page/index.ts";
import { translate } from "../services/translation.ts";
import type { Calculator } from "./host/useCalculator.ts";
import { offerReturn } from "./offerReturn.ts";

/** Draws a graph. Where it replaces functions, a message offers them back. False when the machine draws no graphs. */
export function replaceGraph(
  calculator: Pick<Calculator, "machine" | "live" | "loadGraph" | "goBackTo">,
  graph: GraphSpec,
  showToast: ShowToast,
): boolean {
  const { machine, loadGraph } = calculator;
  const before = machine?.hasFunctions?.(graph.mode) ? machine.serialize() : null;
  if (!loadGraph(graph)) return false;
  if (before !== null) offerReturn(calculator, before, translate("toast.functionsReplaced"), showToast);
  return true;
}
