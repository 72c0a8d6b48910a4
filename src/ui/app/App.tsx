import { useCallback } from "react";
import { registryEntry } from "../../packs/registry.ts";
import { pickLayoutKind } from "../display/deviceLayout.ts";
import { useViewportSize } from "../display/elementSize.ts";
import { modelName } from "../services/modelNames.ts";
import { translate, useLanguage } from "../services/translation.ts";
import { useDocumentTheme } from "./documentTheme.ts";
import { useCalculator } from "./host/useCalculator.ts";
import { useKeyRoad } from "./keys/useKeyRoad.ts";
import { Stage } from "./Stage.tsx";
import { type Prefs, useStoredSettings } from "./settings.ts";
import "../device.css";
import "./app.css";

/** The calculator page. */
export default function App() {
  useLanguage();
  const settings = useStoredSettings();
  const { model, setModel, prefs, setPrefs, skin, appearance } = settings;
  const calculator = useCalculator(model);
  useDocumentTheme(skin, calculator.pack?.family ?? registryEntry(model).family, appearance);
  const { pressKey, flash, announcement } = useKeyRoad(calculator, false);
  const viewport = useViewportSize();
  const kind = pickLayoutKind(viewport.w, viewport.h, { posture: "flat", faceoff: false, foldY: 0 });
  const changePrefs = useCallback(
    (change: Partial<Prefs>) => setPrefs((current) => ({ ...current, ...change })),
    [setPrefs],
  );
  return (
    <div className={`app layout-${kind}${prefs.bigKeys ? " big-keys" : ""}`}>
      <Stage
        calculator={calculator}
        model={model}
        kind={kind}
        skin={skin}
        prefs={prefs}
        onPrefs={changePrefs}
        flash={flash}
        announcement={announcement}
        onPress={pressKey}
        onChooseModel={() => {}}
        onUseDefault={() => setModel("ti84")}
      />
    </div>
  );
}
