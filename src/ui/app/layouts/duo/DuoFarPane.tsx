import type { HistoryEntry } from "../../../../machines/contract.ts";
import { translate, useLanguage } from "../../../services/texts.ts";
import { StepsPanelOnDemand } from "../../steps/StepsPanelOnDemand.ts";
import { useStepsModule } from "../../steps/stepsEngineOnDemand.ts";
import { AutoShrink } from "./AutoShrink.tsx";
import { FarCalculator } from "./FarCalculator.tsx";
import "./duo.css";

export interface DuoFarPaneProps {
  readonly width: number;
  /** The fold's distance from the top of the window. */
  readonly foldY: number;
  readonly entries: readonly HistoryEntry[];
  /** False during exam practice. */
  readonly allowSteps: boolean;
}

/** The half of a flat device that faces the other person: the display, and the latest answer explained. */
export function DuoFarPane({ width, foldY, entries, allowSteps }: DuoFarPaneProps) {
  useLanguage();
  const steps = useStepsModule(allowSteps && entries.length > 0);
  const newestFirst = allowSteps && steps ? [...entries].reverse() : [];
  const explained = newestFirst.find((entry) => steps?.canExplain(entry.input, entry.result));
  return (
    <aside className="duo-far" aria-label={translate("duo.tutorFar")} style={{ width, height: foldY }}>
      <FarCalculator
        w={width}
        h={foldY}
        side={
          explained && (
            <AutoShrink>
              <StepsPanelOnDemand input={explained.input} expanded />
            </AutoShrink>
          )
        }
      />
    </aside>
  );
}
