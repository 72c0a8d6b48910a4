/*
 * Draws the presenter's main column from a received state and a layout worked out by the caller:
 * header, screen and a strip below it. The waiting view takes its place while there is no state
 * yet.
 */
import type { ReactNode } from "react";
import { Display } from "../../ui/display/index.ts";
import { AppLogo } from "../../ui/icons/index.ts";
import { translate } from "../../ui/services/texts.ts";
import { getSkin } from "../../ui/skins/index.ts";
import type { PresenterState } from "./presenterBus.ts";
import type { PresenterLayout } from "./presenterLayout.ts";

/**
 * Kept outside the component, so Display gets the same object on every render.
 */
const displayOptions = { pixelGraph: false, stackView: true } as const;

export interface PresenterScreenProps {
  readonly state: PresenterState;
  /**
   * Sets the pixel heights of header and strip as well as the screen's size; nothing is measured
   * here.
   */
  readonly layout: PresenterLayout;
  /** What stands in the height that is kept below the screen. */
  readonly children?: ReactNode;
}

/** The model's name and its display, which is only looked at. */
export function PresenterScreen({ state, layout, children }: PresenterScreenProps) {
  const { screenSpec, screen, skin } = state;
  // The frame and the Display inside it share this size, so they have to change together.
  const { w, h } = layout.screen;
  return (
    <div className="presenter-main">
      <h1 className="presenter-header" style={{ height: layout.header }}>
        <AppLogo size={Math.round(layout.header * 0.6)} />
        {state.modelName}
      </h1>
      <div className="presenter-stage">
        <div className={`lcd lcd-${screenSpec.kind}`} dir="ltr" style={{ width: w, height: h }}>
          <Display
            screen={screen}
            spec={screenSpec}
            lcd={getSkin(skin).lcd}
            width={w}
            height={h}
            opts={displayOptions}
          />
        </div>
      </div>
      <div className="presenter-strip" style={{ height: layout.keyStrip }}>
        {children}
      </div>
    </div>
  );
}

/** Stands in until the calculator has been heard of. */
export function PresenterWaiting() {
  // Without a state there is no layout to follow, so the logo sizes are fixed, unlike the header
  // logo above, which takes 0.6 of the header's height.
  return (
    <div className="presenter-waiting">
      <h1 className="presenter-header">
        <AppLogo size={28} />
        {translate("app.name")}
      </h1>
      <AppLogo size={72} />
      <p>{translate("presenter.waiting")}</p>
    </div>
  );
}
