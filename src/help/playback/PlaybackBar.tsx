import type { ReactNode, RefObject } from "react";
import { CloseIcon } from "../../ui/icons/index.ts";
import { type MessageKey, translate, useLanguage } from "../../ui/services/texts.ts";
import { ManualRichText } from "../ManualRichText.tsx";
import type { HelpRoute } from "../route.ts";
import type { Playback, PlaybackProgress } from "./playback.ts";
import "../../keypad/keycap.css";

export interface PlaybackBarProps {
  readonly bar: RefObject<HTMLDivElement | null>;
  readonly progress: PlaybackProgress;
  readonly playback: Playback;
  readonly canUndo: boolean;
  readonly onBack: () => void;
}

function backLabel({ v }: HelpRoute): MessageKey {
  if (v === "manual") return "manual.back";
  return v === "graphs" ? "graphShow.back" : "help.backToGuide";
}

function outcome({ mode, done }: PlaybackProgress): MessageKey {
  if (done === "differs") return "help.differs";
  return mode === "guide" ? "help.guidedDone" : "help.matches";
}

interface BarButtonProps {
  readonly label: MessageKey;
  readonly primary?: boolean;
  readonly disabled?: boolean;
  readonly onClick: () => void;
}

function BarButton({ label, primary, disabled, onClick }: BarButtonProps) {
  return (
    <button type="button" className={`btn${primary ? " primary" : ""}`} disabled={disabled} onClick={onClick}>
      {translate(label)}
    </button>
  );
}

/** What the method says about the step in view. */
function StepText({ method, step }: Pick<PlaybackProgress, "method" | "step">) {
  const count = translate("help.playing", { n: Math.max(1, step), total: method.steps.length });
  const say = method.steps[step - 1]?.say;
  return (
    <span>
      <span className="help-play-count">{count}</span>
      {say && (
        <>
          {" · "}
          {/* English in every language: its full stop stays behind it between Arabic words. */}
          <bdi>
            <ManualRichText model={method.model} text={say} />
          </bdi>
        </>
      )}
    </span>
  );
}

function AskedKey({ keyName, isWrongKey, refused }: PlaybackProgress) {
  return (
    // A new element for each wrong key: the same words once more would not be heard.
    <strong key={refused} aria-atomic="true">
      {translate(isWrongKey ? "help.wrongKey" : "help.pressKey")} <kbd className="keycap">{keyName}</kbd>
    </strong>
  );
}

/** The words and the buttons of the playback's present state. */
function barContent(props: PlaybackBarProps): { words: ReactNode; buttons: ReactNode } {
  const { progress, playback, canUndo, onBack } = props;
  const { mode, method, step, done, isLent } = progress;
  const isGuided = mode === "guide";
  const watchAgain = <BarButton label="help.watchAgain" onClick={() => playback.repeat("show")} />;
  // It stands there from the start, or the other buttons would move under the person's finger.
  const undo = isGuided && (
    <BarButton label="grapher.undo" disabled={!canUndo} onClick={() => playback.undo()} />
  );
  if (done) {
    return {
      words: (
        <>
          {translate(outcome(progress))} {isLent && done === "ok" && translate("help.ownComesBack")}
        </>
      ),
      buttons: (
        <>
          {undo}
          {/* Far from where the last key was pressed for the person: one click too many mustn't leave the lesson. */}
          <BarButton label={backLabel(progress.back)} onClick={onBack} />
          <BarButton
            label={isGuided ? "help.again" : "help.nowYou"}
            primary
            onClick={() => playback.repeat("guide")}
          />
          {watchAgain}
        </>
      ),
    };
  }
  if (!isGuided) {
    return {
      words: <StepText method={method} step={step} />,
      buttons: <BarButton label="help.stop" onClick={() => playback.end()} />,
    };
  }
  return {
    words: (
      <>
        {progress.keyName && <AskedKey {...progress} />} <StepText method={method} step={step} />
      </>
    ),
    buttons: (
      <>
        {undo}
        {watchAgain}
        <BarButton label="help.doKey" onClick={() => playback.pressForPerson()} />
      </>
    ),
  };
}

/** Tells how far a method is and what to do next. */
export function PlaybackBar(props: PlaybackBarProps) {
  useLanguage();
  const { bar, progress, playback } = props;
  const { mode, done, isWrongKey } = progress;
  const { words, buttons } = barContent(props);
  const look = ["help-play", mode === "guide" && "guided", isWrongKey && "wrong", done && `done ${done}`];
  const closeLabel = translate(done ? "common.close" : "help.stop");
  return (
    <div ref={bar} className={look.filter(Boolean).join(" ")} role="status" aria-atomic={false}>
      {!done && <span className="help-play-dot" aria-hidden="true" />}
      <p>{words}</p>
      <div className="help-play-buttons">{buttons}</div>
      {!playback.isShowing && (
        <button
          type="button"
          className="btn help-play-close"
          aria-label={closeLabel}
          title={closeLabel}
          onClick={() => playback.end()}
        >
          <CloseIcon size={18} />
        </button>
      )}
    </div>
  );
}
