import type { ReactNode } from "react";
import { Display, type Size, screenAspect } from "../../../display/index.ts";
import { modelName } from "../../../services/modelNames.ts";
import { getSkin } from "../../../skins/index.ts";
import { usePage, useShownCalculator } from "../../page.ts";
import { fitLcd } from "../spread/spreadMetrics.ts";

const options = { pixelGraph: false, stackView: true };

export interface FarCalculatorProps extends Size {
  /** Shown beside the display, which then takes at most half the width. */
  readonly side?: ReactNode;
}

/** The calculator's display, as large as the box allows. */
export function FarCalculator({ w, h, side }: FarCalculatorProps) {
  const { settings } = usePage();
  const { pack, screen, modelId } = useShownCalculator();
  if (!pack || !screen) return null;
  const header = Math.max(34, Math.round(0.09 * h));
  const lcd = fitLcd(w * (side ? 0.5 : 0.92), 0.9 * h - header, screenAspect(pack.screen, options));
  return (
    <div className="far-calculator">
      <div className="far-screen">
        <strong style={{ height: header }}>{modelName(modelId)}</strong>
        <div className={`lcd lcd-${pack.screen.kind}`} dir="ltr" style={{ width: lcd.w, height: lcd.h }}>
          <Display
            screen={screen}
            spec={pack.screen}
            lcd={getSkin(settings.skin).lcd}
            width={lcd.w}
            height={lcd.h}
            opts={options}
          />
        </div>
      </div>
      {side && <div className="far-side">{side}</div>}
    </div>
  );
}
