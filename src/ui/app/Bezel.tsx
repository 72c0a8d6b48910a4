/*
 * Draws the frame around the calculator's display, with a strip above it for the model's name and
 * the display switches. Stage computes the rectangles and passes them in; the component holds no
 * state, and a press on a switch only reports the changed preference through onPrefs. The two
 * switches depend on different things: the pixel switch on the screen shown at the moment, the
 * stack switch on the kind of display the model has.
 */
import type { Screen } from "../../machines/screen.ts";
import { Display, type DisplayOptions } from "../display/Display.tsx";
import type { LayoutRect } from "../display/deviceLayout.ts";
import { ChevronDownIcon, LayersIcon, PixelGridIcon } from "../icons/index.ts";
import { modelName } from "../services/modelNames.ts";
import { translate } from "../services/translation.ts";
import { getSkin } from "../skins/skins.ts";
import type { Calculator } from "./host/useCalculator.ts";
import type { Prefs } from "./settings.ts";

/**
 * Rectangles and lengths are in CSS pixels.
 */
export interface BezelProps {
  readonly calculator: Calculator;
  /** The host's screen, or that screen while its curves are being drawn. */
  readonly screen: Screen;
  /**
   * Relative to the stage, unlike the display's rectangle below.
   */
  readonly rect: LayoutRect;
  /** Relative to the bezel. */
  readonly lcd: LayoutRect;
  readonly labelHeight: number;
  /**
   * Used at the sides of the label strip and, times 0.6, as its top margin: a padding of 10 gives
   * a margin of 6.
   */
  readonly padding: number;
  /**
   * Used here only to pick the colours of the display.
   */
  readonly skin: string;
  readonly options: DisplayOptions;
  /**
   * Gets just the preference that changed, so the receiver has to merge it with the others.
   */
  readonly onPrefs: (change: Partial<Prefs>) => void;
  readonly onChooseModel: () => void;
}

/** The framed display with its label strip: the model's name and the switches of what it shows. */
export function Bezel(props: BezelProps) {
  const { calculator, screen, rect, lcd, labelHeight, padding, options, onPrefs } = props;
  // The name on the strip comes from the calculator, not from the model that is wanted, so it fits
  // the machine on show while another one loads.
  const { pack, modelId, preview } = calculator;
  // Without a pack the kind of display isn't known, so nothing is drawn.
  if (!pack) return null;
  return (
    <div className="bezel" style={{ left: rect.x, top: rect.y, width: rect.w, height: rect.h }}>
      <div
        className="bezel-label"
        style={{ height: labelHeight, padding: `0 ${padding}px`, marginTop: padding * 0.6 }}
      >
        <button
          type="button"
          className="model-btn"
          aria-haspopup="dialog"
          aria-label={translate("topbar.chooseModel", { model: modelName(modelId) })}
          onClick={props.onChooseModel}
        >
          {modelName(modelId)}
          <ChevronDownIcon size={14} />
        </button>
        {preview && <span className="badge">{translate("badge.preview")}</span>}
        <span className="spacer" />
        {screen.kind === "graph" && (
          <button
            type="button"
            className="bezel-btn"
            aria-pressed={options.pixelGraph}
            aria-label={translate("settings.pixelGraph")}
            title={translate("settings.pixelGraph")}
            onClick={() => onPrefs({ pixelGraph: !options.pixelGraph })}
          >
            <PixelGridIcon size={15} />
          </button>
        )}
        {pack.screen.kind === "segment" && (
          <button
            type="button"
            className="bezel-btn"
            aria-pressed={options.stackView}
            aria-label={translate("settings.stackView")}
            title={translate("settings.stackView")}
            onClick={() => onPrefs({ stackView: !options.stackView })}
          >
            <LayersIcon size={15} />
          </button>
        )}
      </div>
      <div
        className={`lcd lcd-${pack.screen.kind}`}
        dir="ltr"
        style={{ left: lcd.x, top: lcd.y, width: lcd.w, height: lcd.h }}
      >
        <Display
          screen={screen}
          spec={pack.screen}
          lcd={getSkin(props.skin).lcd}
          width={lcd.w}
          height={lcd.h}
          opts={options}
        />
      </div>
    </div>
  );
}
