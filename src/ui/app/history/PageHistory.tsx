import { usePage, useShownCalculator } from "../page.ts";
import { HistoryPanel } from "./HistoryPanel.tsx";

/** The history of the machine in use, wherever the page shows it. */
export function PageHistory({ docked }: { readonly docked?: boolean }) {
  const { exam, reuse, showSteps } = usePage();
  const { history, machine } = useShownCalculator();
  return (
    <HistoryPanel
      entries={history}
      canReuse={machine?.input !== undefined}
      onReuse={reuse}
      docked={docked}
      onSteps={exam ? undefined : showSteps}
    />
  );
}
