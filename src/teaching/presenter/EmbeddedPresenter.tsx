/*
 * Shows the calculator's latest state inside its own page, sized by the caller. States arrive
 * through the local subscription, pass through receiveState into the view, and are drawn from
 * view.shown, beside either the caller's side content or the key history.
 */
import { type ReactNode, useEffect, useState } from "react";
import type { Size } from "../../ui/display/index.ts";
import { getSkin, skinCssVars } from "../../ui/skins/index.ts";
import { KeyHistory } from "./KeyHistory.tsx";
import { PresenterScreen } from "./PresenterScreen.tsx";
import { subscribePresenterLocal } from "./presenterBus.ts";
import { presenterLayout } from "./presenterLayout.ts";
import { clearLog, emptyView, receiveState } from "./presenterView.ts";
import "./presenter.css";

export interface EmbeddedPresenterProps extends Size {
  /** Shown beside the screen in place of the key history. */
  readonly side?: ReactNode;
}

/** The presenter on one half of a dual-screen device, in the calculator's own page. */
export function EmbeddedPresenter({ w, h, side }: EmbeddedPresenterProps) {
  const [view, setView] = useState(emptyView);
  // Subscribes once per mount, and the function returned by the subscription serves as the
  // cleanup. The updater form matters: the callback outlives the first render and would otherwise
  // keep building on the empty view.
  useEffect(() => subscribePresenterLocal((state) => setView((current) => receiveState(current, state))), []);
  const { shown } = view;
  // Nothing is drawn before the first state, as the skin and layout are derived from it.
  if (!shown) return null;
  const parts = { isEmbedded: true, hasSide: Boolean(side), hasLog: true };
  return (
    <div
      className="presenter presenter-embedded"
      style={{ ...skinCssVars(getSkin(shown.skin), shown.family), width: w, height: h }}
    >
      <PresenterScreen state={shown} layout={presenterLayout({ w, h }, parts, shown)} />
      {side ? (
        <div className="presenter-side">{side}</div>
      ) : (
        <KeyHistory log={view.log} onClear={() => setView((current) => clearLog(current))} />
      )}
    </div>
  );
}
