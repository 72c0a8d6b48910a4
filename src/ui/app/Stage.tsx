/*
 * Measures the space for the calculator and fills it with the device, an error message or a
 * loading message. The measured size goes to Device, which turns it, together with the shape of
 * the pack's keypad and screen, into one layout for the bezel and the keys. Key presses and
 * preference changes go up through the props; nothing is stored here. A hidden live region reads
 * out announcements in all three cases.
 */
import { useMemo, useRef } from "react";
import { keypadAspect, keypadGeometry } from "../../keypad/geometry.ts";
import { Keypad } from "../../keypad/Keypad.tsx";
import { computeLayout, type LayoutKind } from "../display/deviceLayout.ts";
import { useElementSize } from "../display/elementSize.ts";
import { screenAspect } from "../display/screenText.ts";
import { modelName } from "../services/modelNames.ts";
import { translate } from "../services/translation.ts";
import { Bezel } from "./Bezel.tsx";
import type { Calculator } from "./host/useCalculator.ts";
import type { FlashRequest } from "./keys/useKeyRoad.ts";
import type { Prefs } from "./settings.ts";

export interface StageProps {
  readonly calculator: Calculator;
  /** The wanted model, which may still be loading. */
  readonly model: string;
  /**
   * Passed to computeLayout, where it takes part in placing the screen and the keypad.
   */
  readonly kind: LayoutKind;
  readonly skin: string;
  readonly prefs: Prefs;
  readonly onPrefs: (change: Partial<Prefs>) => void;
  readonly flash: FlashRequest | null;
  /**
   * Put into the polite live region, so a changed text is read out without interrupting other
   * speech.
   */
  readonly announcement: string;
  readonly onPress: (key: string) => void;
  readonly onChooseModel: () => void;
  /**
   * Offered only with the error message, as the way out when a model can't be loaded.
   */
  readonly onUseDefault: () => void;
}

/** The part of the page that shows the calculator itself. */
export function Stage(props: StageProps) {
  const { calculator, kind, prefs } = props;
  const stage = useRef<HTMLElement>(null);
  // Until the width is above 0 the device isn't drawn, as there would be no room to lay it out in.
  const size = useElementSize(stage);
  // The first case that fits wins. A calculator that has a pack and a screen is drawn whatever its
  // status, so the error is shown only when there is no device to draw. The labels name the wanted
  // model, even while another is on show.
  return (
    <main
      ref={stage}
      className="stage"
      aria-label={translate("a11y.calculator", { model: modelName(props.model) })}
    >
      <h1 className="visually-hidden">{`${translate("app.name")}: ${modelName(props.model)}`}</h1>
      {calculator.pack && calculator.screen && size.w > 0 ? (
        <Device {...props} width={size.w} height={size.h} />
      ) : calculator.status === "error" ? (
        <div className="stage-message" role="alert">
          <p>{translate("error.loadModel")}</p>
          <button type="button" className="btn primary" onClick={props.onUseDefault}>
            {translate("error.useDefault")}
          </button>
        </div>
      ) : (
        <div className="stage-message" role="status">
          <span className="spinner" aria-hidden="true" />
          {translate("common.loading")}
        </div>
      )}
      <div className="visually-hidden" aria-live="polite" aria-atomic="true">
        {props.announcement}
      </div>
    </main>
  );
}

/**
 * Split from Stage so that the layout is computed only once there is a measured size.
 */
function Device(props: StageProps & { width: number; height: number }) {
  const { calculator, kind, prefs, width, height } = props;
  const { pack, screen } = calculator;
  // The same object is kept until one of the two preferences changes. A new one with each render
  // would make the layout below be computed again with every key.
  const options = useMemo(
    () => ({ pixelGraph: prefs.pixelGraph, stackView: prefs.stackView }),
    [prefs.pixelGraph, prefs.stackView],
  );
  // The screen's content isn't among the dependencies: a key press changes what is shown, not
  // where it stands. The stack view does matter, because the options go into the screen's aspect.
  const layout = useMemo(() => {
    if (!pack) return null;
    const aspect = keypadAspect(keypadGeometry(pack));
    return computeLayout(
      width,
      height,
      kind,
      aspect,
      screenAspect(pack.screen, options),
      false,
      undefined,
      prefs.bigKeys,
    );
  }, [pack, width, height, kind, options, prefs.bigKeys]);
  // Stands after the hooks, which must run in the same order with every render.
  if (!pack || !screen || !layout) return null;
  // Shift wins when both indicators are on; with neither, the keypad gets no layer.
  const layer = screen.ind.shift ? "shift" : screen.ind.alpha ? "alpha" : undefined;
  // The two bodies have fixed places in the array, so the index is a stable key. A layout without
  // one of them leaves that one out.
  return (
    <>
      {[layout.body, layout.keypadBody].map(
        (body, index) =>
          body && (
            <div
              key={index}
              className="device-body"
              aria-hidden="true"
              style={{ left: body.x, top: body.y, width: body.w, height: body.h }}
            />
          ),
      )}
      <Bezel
        calculator={calculator}
        screen={screen}
        rect={layout.screen}
        lcd={layout.lcd}
        labelHeight={layout.labelH}
        padding={layout.bezelPad}
        skin={props.skin}
        options={options}
        onPrefs={props.onPrefs}
        onChooseModel={props.onChooseModel}
      />
      <div
        className="keypad-place"
        style={{
          left: layout.keypad.x,
          top: layout.keypad.y,
          width: layout.keypad.w,
          height: layout.keypad.h,
        }}
      >
        <Keypad
          pack={pack}
          width={layout.keypad.w}
          height={layout.keypad.h}
          onPress={props.onPress}
          layer={layer}
          flash={props.flash}
          haptics={prefs.haptics}
        />
      </div>
    </>
  );
}
