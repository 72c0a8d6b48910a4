import type { ComponentType, RefObject } from "react";
import { defaultModelId } from "../../../packs/registry.ts";
import { isFeatureAllowed } from "../../../teaching/index.ts";
import { isCompactLayout, type Size } from "../../display/index.ts";
import { Loading, onDemand, usePart } from "../../page/index.ts";
import { startAnew } from "../../services/filesAnew.ts";
import { modelName } from "../../services/modelNames.ts";
import { translate } from "../../services/translation.ts";
import { Announcement } from "../keys/Announcement.tsx";
import { usePage, useShownCalculator } from "../page.ts";
import { type CalculatorStageProps, DeviceStage } from "./DeviceStage.tsx";
import "./stage.css";

/** Phones do without it; where it can't be fetched, the picture of the device has all the keys too. */
const spreadStage = onDemand<ComponentType<CalculatorStageProps>>(() =>
  import("../layouts/SpreadStage.tsx").then(
    ({ SpreadStage }) => SpreadStage,
    () => DeviceStage,
  ),
);

export interface StageProps {
  readonly stage: RefObject<HTMLElement | null>;
  /** Of the stage; zero until it is measured. */
  readonly size: Size;
}

function LoadError() {
  const { setModel } = usePage().settings;
  // The default model is the way out for all others; when it fails itself, only a new page can help.
  const isDefault = useShownCalculator().modelId === defaultModelId;
  return (
    <div className="stage-message" role="alert">
      <p>{translate("error.loadModel")}</p>
      <button
        type="button"
        className="btn primary"
        onClick={() => (isDefault ? void startAnew() : setModel(defaultModelId))}
      >
        {translate(isDefault ? "error.tryAgain" : "error.useDefault")}
      </button>
    </div>
  );
}

function StageContent({ stage, size }: StageProps) {
  const { layout, kind, exam, canDockHistory, settings } = usePage();
  const { pack, status } = useShownCalculator();
  const isSpread = layout.resolved === "spread";
  // A display with a switch for it has it at hand.
  const SpreadStage = usePart(spreadStage, isSpread || !isCompactLayout(kind));
  const CalculatorStage = isSpread ? SpreadStage : DeviceStage;
  if (status === "error") return <LoadError />;
  if (!pack || size.w === 0 || !CalculatorStage) return <Loading />;
  const historyDock = canDockHistory && settings.prefs.historyDock && isFeatureAllowed("history", exam);
  return <CalculatorStage {...size} pack={pack} historyDock={historyDock} stage={stage} />;
}

/** The part of the page that shows the calculator itself. */
export function Stage(props: StageProps) {
  const { model } = usePage().settings;
  const { live } = useShownCalculator();
  return (
    <main
      ref={props.stage}
      className="stage"
      tabIndex={-1}
      aria-label={translate("a11y.calculator", { model: modelName(model) })}
    >
      <StageContent {...props} />
      <Announcement live={live} />
    </main>
  );
}
