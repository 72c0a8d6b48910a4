import type { ReactNode } from "react";
import type { Size } from "../../../display/index.ts";
import { modelName } from "../../../services/modelNames.ts";
import { useShownCalculator } from "../../page.ts";
import { displayShape } from "../../stage/displayShape.ts";
import { Lcd } from "../../stage/Lcd.tsx";
import { fitLcd } from "../spread/spreadMetrics.ts";

const options = { pixelGraph: false, stackView: true };

export interface FarCalculatorProps extends Size {
  /** Shown beside the display, which then takes at most half the width. */
  readonly side?: ReactNode;
}

/** The calculator's display, as large as the box allows. */
export function FarCalculator({ w, h, side }: FarCalculatorProps) {
  const { pack, screen, modelId } = useShownCalculator();
  if (!pack || !screen) return null;
  const header = Math.max(34, Math.round(0.09 * h));
  const lcd = fitLcd(w * (side ? 0.5 : 0.92), 0.9 * h - header, displayShape(pack, options));
  return (
    <div className="far-calculator">
      <div className="far-screen">
        <strong style={{ height: header }}>{modelName(modelId)}</strong>
        <Lcd pack={pack} screen={screen} options={options} {...lcd} />
      </div>
      {side && <div className="far-side">{side}</div>}
    </div>
  );
}
