import { componentOnDemand, Loading } from "../../page/index.ts";
import { useHistory, usePage, useShownCalculator } from "../page.ts";
import type { HistoryPanelProps } from "./HistoryPanel.tsx";

/** Beside the calculator the frame stands from the start, and the entries appear in it. */
function WaitingHistory({ docked }: HistoryPanelProps) {
  return docked ? <div className="history docked" /> : <Loading />;
}

/** Fetched on demand, with what draws math: a phone shows the history only when asked. */
export const HistoryPanelOnDemand = componentOnDemand<HistoryPanelProps>(
  async () => (await import("./HistoryPanel.tsx")).HistoryPanel,
  WaitingHistory,
);

/** The history of the machine in use, wherever the page shows it. */
export function PageHistory({ docked }: { readonly docked?: boolean }) {
  const { exam, reuse, showSteps } = usePage();
  const { machine, modelId, pack } = useShownCalculator();
  const history = useHistory();
  return (
    // Another model's history starts at its own end, without an entry that is open for copying.
    <HistoryPanelOnDemand
      key={modelId}
      entries={history}
      canReuse={machine?.input !== undefined}
      powersFromRight={!pack?.powersFromLeft}
      onReuse={reuse}
      docked={docked}
      onSteps={exam ? undefined : showSteps}
    />
  );
}
