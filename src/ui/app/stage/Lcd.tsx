/*
 * Wraps Display in a box of the given size and hands it the screen, the pack's display spec and
 * the colours of the current skin, which come from the page's settings and not from a prop.
 */
import type { CSSProperties } from "react";
import type { Screen } from "../../../machines/screen.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import { Display, type DisplayOptions, type Size } from "../../display/index.ts";
import { getSkin } from "../../skins/index.ts";
import { usePage } from "../page.ts";

export interface LcdProps extends Size {
  readonly pack: ModelPack;
  readonly screen: Screen;
  readonly options: DisplayOptions;
  /**
   * Spread before width and height in the style, so w and h win over a size given here.
   */
  readonly place?: CSSProperties;
}

/** The box of a model's display, and the screen drawn in it in the skin's colours. */
export function Lcd({ pack, screen, options, w, h, place }: LcdProps) {
  const { skin } = usePage().settings;
  return (
    <div className={`lcd lcd-${pack.screen.kind}`} dir="ltr" style={{ ...place, width: w, height: h }}>
      <Display
        screen={screen}
        spec={pack.screen}
        lcd={getSkin(skin).lcd}
        width={w}
        height={h}
        opts={options}
      />
    </div>
  );
}
