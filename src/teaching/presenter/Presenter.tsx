/*
 * Runs the projector page. States from subscribePresenter are folded into the view by
 * receiveState, and the screen, theme and key chips are drawn from view.shown. The three tools are
 * described once in a list that feeds both the toolbar buttons and the keyboard table, so a click
 * and its key run the same toggle. The log and pointer switches live beside the view, while
 * freezing is part of the view itself.
 */
import { useEffect, useState } from "react";
import { useViewportSize } from "../../ui/display/index.ts";
import { readAppearance, readSkin, useDocumentTheme } from "../../ui/page/index.ts";
import { translate, useLanguage } from "../../ui/services/texts.ts";
import { KeyChip, KeyHistory } from "./KeyHistory.tsx";
import { PresenterPointer } from "./PresenterPointer.tsx";
import { PresenterScreen, PresenterWaiting } from "./PresenterScreen.tsx";
import { type PresenterTool, PresenterToolbar } from "./PresenterToolbar.tsx";
import { usePresenterKeys } from "./presenterKeys.ts";
import { presenterLayout } from "./presenterLayout.ts";
import { subscribePresenter } from "./presenterReceiver.ts";
import { clearLog, emptyView, receiveState, toggleFreeze } from "./presenterView.ts";
import "../../ui/device.css";
import "./presenter.css";

const hintTime = 6000;

function FullScreenHint() {
  const [isShown, setShown] = useState(true);
  // Hides the hint for good after six seconds; the cleanup stops the timer if the page goes first.
  useEffect(() => {
    const timer = setTimeout(() => setShown(false), hintTime);
    return () => clearTimeout(timer);
  }, []);
  return isShown && <p>{translate("presenter.hint")}</p>;
}

/** The page for a projector: the live calculator, large, with the keys just pressed. */
export default function Presenter() {
  useLanguage();
  const viewport = useViewportSize();
  const [view, setView] = useState(emptyView);
  const [hasLog, setLog] = useState(false);
  const [hasPointer, setPointer] = useState(false);
  const { shown, frozen } = view;
  // Frozen wins over away, so only one message is announced. With neither, the value is false or
  // undefined and the status paragraph stays empty but present.
  const status = frozen ? "presenter.frozen" : shown?.isAway && "presenter.away";

  // One subscription lasts for the whole mount, so each state is applied to the current view
  // through the updater, not to the view of the first render.
  useEffect(() => subscribePresenter((state) => setView((current) => receiveState(current, state))), []);
  useDocumentTheme({
    skin: shown?.skin ?? readSkin(),
    family: shown?.family ?? "ti",
    appearance: readAppearance(),
  });
  useEffect(() => {
    const { dataset } = document.documentElement;
    // Marks the root element, outside React's tree, so it has to be taken off by hand on unmount.
    dataset.presenter = "1";
    return () => {
      delete dataset.presenter;
    };
  }, []);

  const tools: readonly PresenterTool[] = [
    { label: "presenter.keys", keyCap: "K", pressed: hasLog, toggle: () => setLog((on) => !on) },
    {
      label: "presenter.freeze",
      keyCap: "␣",
      title: "Space",
      pressed: frozen,
      // Passed as the updater itself, so it receives the current view.
      toggle: () => setView(toggleFreeze),
    },
    { label: "presenter.pointer", keyCap: "L", pressed: hasPointer, toggle: () => setPointer((on) => !on) },
  ];
  // Taken by position: reordering the list above without this line would bind the keys to the
  // wrong tools.
  const [log, freeze, pointer] = tools;
  // Freezing answers to Z as well as Space, though its button names only Space. A key that isn't
  // listed yields undefined, hence no toggle.
  const toolsByKey: Readonly<Record<string, PresenterTool | undefined>> = {
    k: log,
    " ": freeze,
    z: freeze,
    l: pointer,
  };
  usePresenterKeys((key) => toolsByKey[key]?.toggle);

  return (
    <main className="presenter">
      <div className={shown?.isAway ? "presenter-column is-away" : "presenter-column"}>
        {shown ? (
          <PresenterScreen
            state={shown}
            layout={presenterLayout(viewport, { isEmbedded: false, hasSide: false, hasLog }, shown)}
          >
            <div className="presenter-keys" dir="ltr" aria-hidden="true">
              {shown.lastKeys.map(
                (entry) => !entry.isTakenBack && <KeyChip key={`${entry.at} ${entry.id}`} {...entry} />,
              )}
            </div>
          </PresenterScreen>
        ) : (
          <PresenterWaiting />
        )}
        <div className="presenter-notes">
          <p role="status">{status && translate(status)}</p>
          <FullScreenHint />
        </div>
        <PresenterToolbar tools={tools} />
      </div>
      {hasLog && <KeyHistory log={view.log} onClear={() => setView((current) => clearLog(current))} />}
      {hasPointer && <PresenterPointer />}
    </main>
  );
}
