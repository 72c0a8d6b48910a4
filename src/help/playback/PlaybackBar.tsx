import { type ReactNode, type RefObject, useMemo, useState } from "react";
import { CloseIcon } from "../../ui/icons/index.ts";
import { componentOnDemand } from "../../ui/page/index.ts";
import { type MessageKey, translate, useLanguage } from "../../ui/services/texts.ts";
import { Sheet } from "../../ui/sheet/index.ts";
import { ManualRichText } from "../ManualRichText.tsx";
import type { HelpRoute } from "../route.ts";
import type { Playback, PlaybackProgress } from "./playback.ts";
import "../../keypad/keycap.css";

const ExamplePlayer = componentOnDemand(
  async () => (await import("../player/ExamplePlayer.tsx")).ExamplePlayer,
);

export interface PlaybackBarProps {
  readonly bar: RefObject<HTMLDivElement | null>;
  readonly progress: PlaybackProgress;
  readonly playback: Playback;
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
  readonly onClick: () => void;
}

function BarButton({ label, primary, onClick }: BarButtonProps) {
  return (
    <button type="button" className={`btn${primary ? " primary" : ""}`} onClick={onClick}>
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
          <ManualRichText model={method.model} text={say} />
        </>
      )}
    </span>
  );
}

function AskedKey({ keyName, isWrongKey }: Pick<PlaybackProgress, "keyName" | "isWrongKey">) {
  return (
    <strong>
      {translate(isWrongKey ? "help.wrongKey" : "help.pressKey")} <kbd className="keycap">{keyName}</kbd>
    </strong>
  );
}

/** The words and the buttons of the playback's present state. */
function barContent(
  { progress, playback, onBack }: PlaybackBarProps,
  watchAside: () => void,
): { words: ReactNode; buttons: ReactNode } {
  const { mode, method, step, asks, done } = progress;
  if (asks) {
    return {
      words: <StepText method={method} step={1} />,
      buttons: (
        <>
          <BarButton label="manual.watch" primary onClick={watchAside} />
          <BarButton
            label={mode === "guide" ? "help.tryYourself" : "help.showMe"}
            onClick={() => playback.agree()}
          />
        </>
      ),
    };
  }
  if (done) {
    return {
      words: translate(outcome(progress)),
      buttons: (
        <>
          <BarButton
            label={mode === "guide" ? "help.again" : "help.nowYou"}
            primary
            onClick={() => playback.repeat("guide")}
          />
          <BarButton label="help.watchAgain" onClick={() => playback.repeat("show")} />
          <BarButton label={backLabel(progress.back)} onClick={onBack} />
        </>
      ),
    };
  }
  if (mode === "show") {
    return {
      words: <StepText method={method} step={step} />,
      buttons: <BarButton label="help.stop" onClick={() => playback.end()} />,
    };
  }
  return {
    words: (
      <>
        <AskedKey {...progress} /> <StepText method={method} step={step} />
      </>
    ),
    buttons: (
      <>
        <BarButton label="help.watchAgain" onClick={() => playback.repeat("show")} />
        <BarButton label="help.doKey" onClick={() => playback.pressForPerson()} />
      </>
    ),
  };
}

/** Tells how far a method is and what to do next. */
export function PlaybackBar(props: PlaybackBarProps) {
  useLanguage();
  const { bar, progress, playback } = props;
  const { method, mode, asks, done, isWrongKey } = progress;
  const isShowing = mode === "show" && !asks && !done;
  const [isWatching, setWatching] = useState(false);
  // The player begins again with every new example, and the page draws the bar often.
  const example = useMemo(() => ({ title: method.label ?? "", ...method }), [method]);
  const { words, buttons } = barContent(props, () => setWatching(true));
  const look = ["help-play", mode === "guide" && "guided", isWrongKey && "wrong", done && `done ${done}`];
  const closeLabel = translate(done ? "common.close" : "help.stop");
  return (
    <>
      <div ref={bar} className={look.filter(Boolean).join(" ")} role="status" aria-atomic={false}>
        {!done && <span className="help-play-dot" aria-hidden="true" />}
        <p>{words}</p>
        <div className="help-play-buttons">{buttons}</div>
        {!isShowing && (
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
      <Sheet open={isWatching} onClose={() => setWatching(false)} title={translate("manual.watch")} wide>
        <ExamplePlayer model={method.model} ex={example} />
      </Sheet>
    </>
  );
}
