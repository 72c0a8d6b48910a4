/*
 * Lays the calculator out as one device. The size of the stage, the shapes of keypad and display,
 * some prefs and the fold go into computeLayout, and DeviceStage puts the bezel, the keypad and
 * the optional bodies and history at the rectangles that come back.
 */
import { useLayoutEffect, useMemo, useState } from "react";
import { keypadAspect, keypadGeometry } from "../../../keypad/index.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import { isFeatureAllowed } from "../../../teaching/index.ts";
import { computeLayout, displayShape, type Size } from "../../display/index.ts";
import { usePosture } from "../../services/posture.ts";
import { PageHistory } from "../history/PageHistory.tsx";
import { PageKeypad } from "../keys/PageKeypad.tsx";
import { usePage } from "../page.ts";
import { Bezel, useDisplayOptions } from "./Bezel.tsx";
import { placed } from "./placed.ts";

/** What every layout of the calculator is given. */
export interface CalculatorStageProps extends Size {
  readonly pack: ModelPack;
  /**
   * A wish only: the history appears if the layout also gives it a rectangle and the exam allows
   * it.
   */
  readonly historyDock: boolean;
  readonly stage: React.RefObject<HTMLElement | null>;
}

/** The stage's distance from the top of the window, from where a device's fold is measured. */
function useStageTop(stage: CalculatorStageProps["stage"], size: Size): number {
  const [top, setTop] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: bars above the stage move it by changing its size
  useLayoutEffect(() => {
    // Measured in a layout effect, so a new value is drawn before the browser paints. Rounding
    // keeps shifts of a fraction of a pixel from changing the state and with it the layout.
    if (stage.current) setTop(Math.round(stage.current.getBoundingClientRect().top));
  }, [stage, size.w, size.h]);
  return top;
}

function useDeviceLayout({ pack, w, h, historyDock, stage }: CalculatorStageProps) {
  const { kind, settings } = usePage();
  const options = useDisplayOptions(settings.prefs);
  const { bigKeys } = settings.prefs;
  // Turns the fold from window into stage coordinates: a fold at 400 with the stage starting at 60
  // lies at 340.
  const fold = usePosture().foldY - useStageTop(stage, { w, h });
  // The dependencies name bigKeys and the options rather than the whole prefs, so a change to
  // haptics, for example, is no reason to compute the layout again.
  return useMemo(() => {
    const keysAspect = keypadAspect(keypadGeometry(pack));
    const shape = displayShape(pack, options);
    return computeLayout(w, h, kind, keysAspect, shape, historyDock, fold, bigKeys);
  }, [pack, w, h, kind, options, historyDock, fold, bigKeys]);
}

/** The calculator as a picture of the device: its display above or beside its keypad. */
export function DeviceStage(props: CalculatorStageProps) {
  const { exam } = usePage();
  const layout = useDeviceLayout(props);
  const { keypad } = layout;
  return (
    <>
      {layout.body && <div className="device-body" aria-hidden="true" style={placed(layout.body)} />}
      {layout.keypadBody && (
        <div className="device-body keypad-body" aria-hidden="true" style={placed(layout.keypadBody)} />
      )}
      <Bezel rect={layout.screen} lcd={layout.lcd} labelHeight={layout.labelH} padding={layout.bezelPad} />
      <div className="stage-piece" style={placed(keypad)}>
        <PageKeypad pack={props.pack} width={keypad.w} height={keypad.h} />
      </div>
      {layout.history && isFeatureAllowed("history", exam) && (
        <div className="stage-piece" style={placed(layout.history)}>
          <PageHistory docked />
        </div>
      )}
    </>
  );
}
