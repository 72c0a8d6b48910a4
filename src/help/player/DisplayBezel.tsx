import { useRef } from "react";
import type { Screen } from "../../machines/screen.ts";
import type { ModelPack } from "../../packs/pack.ts";
import { Display, displayShape, useElementSize } from "../../ui/display/index.ts";
import { getSkin, type Skin } from "../../ui/skins/index.ts";
import "./displayBezel.css";

/** Left and right of the display together. */
const frameWidth = 16;

/** Of a calculator that is only looked at. */
const displayOptions = { pixelGraph: false, stackView: true } as const;

/** The skin that the page is drawn in. */
export function shownSkin(): Skin {
  return getSkin(document.documentElement.dataset.skin);
}

export function bezelAspect(pack: ModelPack | undefined): number {
  return pack ? displayShape(pack, displayOptions).aspect : 2;
}

export interface DisplayBezelProps {
  /** Empty until there is one; the box has its size at once. */
  readonly screen?: Screen;
  readonly pack: ModelPack | undefined;
  /** The largest width of the display, in pixels. */
  readonly max?: number;
}

/** A model's display in its frame. */
export function DisplayBezel({ screen, pack, max = 340 }: DisplayBezelProps) {
  const box = useRef<HTMLDivElement>(null);
  const room = useElementSize(box).w;
  const width = room > 0 ? Math.min(max, room - frameWidth) : max;
  const height = Math.round(width / bezelAspect(pack));
  return (
    <div ref={box} className="hm-bezel-room">
      <div className="bezel hm-bezel" style={{ width: width + frameWidth }}>
        <div className={`lcd lcd-${pack?.screen.kind ?? "pixel"}`} dir="ltr" style={{ width, height }}>
          {screen && pack && width > 0 && (
            <Display
              screen={screen}
              spec={pack.screen}
              lcd={shownSkin().lcd}
              width={width}
              height={height}
              opts={displayOptions}
            />
          )}
        </div>
      </div>
    </div>
  );
}
