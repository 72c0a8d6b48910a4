import type { ComponentType, RefObject } from "react";
import { isFeatureAllowed } from "../../../teaching/index.ts";
import { isCompactLayout, type Size } from "../../display/index.ts";
import { modelName } from "../../services/modelNames.ts";
import { translate } from "../../services/translation.ts";
import { Loading } from "../Loading.tsx";
import { onDemand, usePart } from "../onDemand.tsx";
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
  readonly announcement: string;
}

function LoadError() {
  const { setModel } = usePage().settings;
  // The default model is the way out for all others; when it fails itself, only a new page can help.
  const isDefault = useShownCalculator().modelId === "ti84";
  return (
    <div className="stage-message" role="alert">
      <p>{translate("error.loadModel")}</p>
      <button
        type="button"
        className="btn primary"
        onClick={() => (isDefault ? location.reload() : setModel("ti84"))}
      >
        {translate("error.useDefault")}
      </button>
    </div>
  );
}

function StageContent({ stage, size }: StageProps) {
  const { layout, kind, exam, canDockHistory, settings } = usePage();
  const { pack, screen, status } = useShownCalculator();
  const isSpread = layout.resolved === "spread";
  // A display with a switch for it has it at hand.
  const SpreadStage = usePart(spreadStage, isSpread || !isCompactLayout(kind));
  const CalculatorStage = isSpread ? SpreadStage : DeviceStage;
  if (status === "error") return <LoadError />;
  if (!pack || !screen || size.w === 0 || !CalculatorStage) return <Loading />;
  const historyDock = canDockHistory && settings.prefs.historyDock && isFeatureAllowed("history", exam);
  return <CalculatorStage {...size} pack={pack} historyDock={historyDock} stage={stage} />;
}

/** The part of the page that shows the calculator itself. */
export function Stage(props: StageProps) {
  const { model } = usePage().settings;
  return (
    <main
      ref={props.stage}
      className="stage"
      tabIndex={-1}
      aria-label={translate("a11y.calculator", { model: modelName(model) })}
    >
      <StageContent {...props} />
      <div className="visually-hidden" aria-live="polite" aria-atomic="true">
        {props.announcement}
      </div>
    </main>
  );
}
