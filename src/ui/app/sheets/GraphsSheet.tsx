/*
 * Connects the gallery of example graphs to the calculator. Picking an example draws it, on
 * another model if the machine in use can't, and playing one runs its method key by key. The 3D
 * graphs are left out when the exam state doesn't allow the "library" feature.
 */
import { useState } from "react";
import type { GraphSpec } from "../../../machines/contract.ts";
import { Graphs3D } from "../../../reference/index.ts";
import { isFeatureAllowed } from "../../../teaching/index.ts";
import { isCompactLayout } from "../../display/index.ts";
import { componentOnDemand } from "../../page/index.ts";
import { translate } from "../../services/translation.ts";
import { Sheet } from "../../sheet/index.ts";
import { useKeys, usePage } from "../page.ts";

const PlayableGraphs = componentOnDemand(
  async () => (await import("../../../teaching/examples/PlayableGraphs.tsx")).PlayableGraphs,
);

/** The gallery of example graphs. It remembers the open lesson for the next time. */
export function GraphsSheet() {
  const { sheet, closeSheet, graphsTab, openGraphs, exam, kind, settings, showGraph, showToast } = usePage();
  const { calculator, tryMethod } = useKeys();
  // Held here and not in the gallery, because `PageSheets` keeps this component mounted while the
  // sheet is closed.
  const [lesson, setLesson] = useState<string | null>(null);
  const pick = (spec: GraphSpec) => {
    closeSheet();
    // A machine without `loadGraph` draws no graphs, so the example goes to "ti84". The message
    // about the switch appears only if `showGraph` accepted that model.
    if (calculator.machine?.loadGraph) showGraph(spec, settings.model);
    else if (showGraph(spec, "ti84")) showToast(translate("graphEx.switched"));
  };
  return (
    <Sheet
      open={sheet === "graphs"}
      onClose={closeSheet}
      title={translate("graphs.title")}
      variant={isCompactLayout(kind) ? "full" : "sheet"}
      wide
    >
      <PlayableGraphs
        Graphs3D={isFeatureAllowed("library", exam) ? Graphs3D : undefined}
        tab={graphsTab}
        onTab={openGraphs}
        lesson={lesson}
        onLesson={setLesson}
        onPick={pick}
        model={settings.model}
        onPlay={(method) => {
          closeSheet();
          tryMethod(method, { v: "graphs" });
        }}
      />
    </Sheet>
  );
}
