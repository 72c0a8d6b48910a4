/*
 * Draws the framed display: a label strip with the model button, the badge and the tools, and the
 * screen below it. Bezel does not read the screen itself; LiveLcd does, and joins it with the
 * pack, the prefs and the rectangle into an Lcd, either directly or inside GraphDrawing.
 */
import { useRef } from "react";
import type { Screen } from "../../../machines/screen.ts";
import {
  type DisplayOptions,
  GraphDrawing,
  type LayoutRect,
  prefersReducedMotion,
} from "../../display/index.ts";
import { DropdownIcon } from "../../icons/index.ts";
import { modelName } from "../../services/modelNames.ts";
import { translate } from "../../services/translation.ts";
import { useStableRecord } from "../../stable.ts";
import { usePage, useScreen, useShownCalculator } from "../page.ts";
import type { Prefs } from "../settings.ts";
import { bezelTools } from "./bezelTools.tsx";
import { Lcd } from "./Lcd.tsx";
import { PreviewBadge } from "./PreviewBadge.tsx";
import { placed } from "./placed.ts";
import "./bezel.css";

export interface BezelProps {
  readonly rect: LayoutRect;
  /** Relative to the bezel. */
  readonly lcd: LayoutRect;
  readonly labelHeight: number;
  /**
   * Used at the sides of the label strip in full and above it at 0.6 of its value, so 10 gives 6
   * pixels on top.
   */
  readonly padding: number;
  /** The model has letter keys that are shown only when asked for. */
  readonly hasLetters?: boolean;
}

/**
 * Narrows the prefs to the two that affect the drawing. The layout of the stage uses the result as
 * a memo dependency, so a new object in each render would make it compute again each time.
 */
export function useDisplayOptions({ pixelGraph, stackView }: Prefs): DisplayOptions {
  return useStableRecord({ pixelGraph, stackView });
}

/** The one part of the page that every key draws again. */
function LiveLcd(rect: LayoutRect) {
  const { prefs } = usePage().settings;
  const { pack, modelId } = useShownCalculator();
  const options = useDisplayOptions(prefs);
  const screen = useScreen();
  const hasDrawn = useRef(false);
  // Turns true at the first graph and stays true while this component is mounted. Leaving the
  // graph then keeps GraphDrawing in the tree; taking it away would change the parent element and
  // make React build the Lcd anew.
  hasDrawn.current ||= screen?.kind === "graph";
  if (!pack || !screen) return null;
  const draw = (shown: Screen) => (
    <Lcd pack={pack} screen={shown} options={options} w={rect.w} h={rect.h} place={placed(rect)} />
  );
  if (!hasDrawn.current) return draw(screen);
  return (
    <GraphDrawing screen={screen} model={modelId} animated={prefs.drawGraphs && !prefersReducedMotion()}>
      {draw}
    </GraphDrawing>
  );
}

/** The framed display with its label strip: the model's name and the switches of what it shows. */
export function Bezel({ rect, lcd, labelHeight, padding, hasLetters = false }: BezelProps) {
  // The spoken label of the model button uses the model in the settings, the visible name that of
  // the calculator shown.
  const { settings, openSheet } = usePage();
  const { modelId } = useShownCalculator();
  return (
    <div className="bezel" style={placed(rect)}>
      <div
        className="bezel-label"
        style={{ height: labelHeight, padding: `0 ${padding}px`, marginTop: padding * 0.6 }}
      >
        <button
          type="button"
          className="model-btn"
          aria-haspopup="dialog"
          aria-label={translate("topbar.chooseModel", { model: modelName(settings.model) })}
          onClick={() => openSheet("models")}
        >
          <span>{modelName(modelId)}</span>
          <DropdownIcon size={14} />
        </button>
        <PreviewBadge />
        <span className="spacer" />
        {bezelTools.map((Tool, place) => (
          <Tool key={place} hasLetters={hasLetters} />
        ))}
      </div>
      <LiveLcd {...lcd} />
    </div>
  );
}
