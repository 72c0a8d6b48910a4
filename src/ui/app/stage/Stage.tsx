import type { RefObject } from "react";
import { isFeatureAllowed } from "../../../teaching/index.ts";
import type { Size } from "../../display/index.ts";
import { modelName } from "../../services/modelNames.ts";
import { translate } from "../../services/translation.ts";
import { PageHistory } from "../history/PageHistory.tsx";
import { Loading } from "../Loading.tsx";
import { formFactorOf } from "../layoutControl.ts";
import { type DisplayPlace, SpreadStage } from "../layouts/SpreadStage.tsx";
import { usePage, useShownCalculator } from "../page.ts";
import { Bezel } from "./Bezel.tsx";
import { DeviceStage } from "./DeviceStage.tsx";
import "./stage.css";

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

const drawBezel = (place: DisplayPlace) => <Bezel {...place} />;

function StageContent({ stage, size }: StageProps) {
  const { layout, kind, exam, canDockHistory, settings } = usePage();
  const { pack, screen, status } = useShownCalculator();
  if (status === "error") return <LoadError />;
  if (!pack || !screen || size.w === 0) return <Loading />;
  const historyDock = canDockHistory && settings.prefs.historyDock && isFeatureAllowed("history", exam);
  if (layout.resolved === "spread") {
    return (
      <SpreadStage
        {...size}
        pack={pack}
        formFactor={formFactorOf(kind)}
        historyDock={historyDock}
        display={drawBezel}
        history={<PageHistory docked />}
      />
    );
  }
  return <DeviceStage pack={pack} {...size} historyDock={historyDock} stage={stage} />;
}

/** The part of the page that shows the calculator itself. */
export function Stage(props: StageProps) {
  const { model } = usePage().settings;
  return (
    <main
      ref={props.stage}
      className="stage"
      aria-label={translate("a11y.calculator", { model: modelName(model) })}
    >
      <StageContent {...props} />
      <div className="visually-hidden" aria-live="polite" aria-atomic="true">
        {props.announcement}
      </div>
    </main>
  );
}
