import { useId, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { translate } from "../../ui/services/texts.ts";
import { endExam } from "./currentExam.ts";
import { examClock, formatClock, useNow } from "./runningClock.ts";
import type { ExamState } from "./savedExam.ts";
import "./examBanner.css";

function ExamTime({ exam }: { exam: ExamState }) {
  const { ms, over } = examClock(exam, useNow(true));
  const time = formatClock(ms);
  const name = translate(exam.timer.kind === "down" ? "exam.timeLeft" : "exam.elapsed", { time });
  const text = over ? translate("exam.timeUp") : time;
  return (
    <>
      <span
        className={over ? "exam-time exam-time-up" : "exam-time"}
        role="timer"
        aria-live="off"
        aria-label={over ? text : name}
      >
        {text}
      </span>
      {/* Every second in a spoken voice would drown the calculator; the end must be heard. */}
      <span className="visually-hidden" aria-live="polite">
        {over && text}
      </span>
    </>
  );
}

function EndControl({ onEnded }: Pick<ExamBannerProps, "onEnded">) {
  const [asking, setAsking] = useState(false);
  const question = useId();
  const button = useRef<HTMLButtonElement>(null);
  // The pressed button goes away; without a new place for the focus a keyboard user would start over.
  const ask = (open: boolean) => {
    flushSync(() => setAsking(open));
    button.current?.focus();
  };
  const end = () => {
    endExam();
    onEnded?.();
  };
  if (!asking) {
    return (
      <button ref={button} type="button" className="btn" onClick={() => ask(true)}>
        {translate("exam.end")}
      </button>
    );
  }
  return (
    <span className="exam-confirm">
      <span id={question}>{translate("exam.endQ")}</span>
      <span className="exam-answers">
        <button type="button" className="btn danger" onClick={end}>
          {translate("exam.endYes")}
        </button>
        <button
          ref={button}
          type="button"
          className="btn"
          aria-describedby={question}
          onClick={() => ask(false)}
        >
          {translate("exam.endNo")}
        </button>
      </span>
    </span>
  );
}

export interface ExamBannerProps {
  readonly exam: ExamState;
  /** The banner goes with the practice, so the focus needs a new place. */
  readonly onEnded?: () => void;
}

/** Stands above the calculator while an exam practice runs. */
export function ExamBanner({ exam, onEnded }: ExamBannerProps) {
  return (
    <section className="exam-banner" aria-label={translate("exam.bannerAria")}>
      <span className="exam-dot" aria-hidden="true" />
      <span className="exam-words">
        <strong>{translate("exam.banner")}</strong>{" "}
        <span className="exam-preset">{translate(`exam.preset.${exam.preset}`)}</span>
      </span>
      <ExamTime exam={exam} />
      <EndControl onEnded={onEnded} />
    </section>
  );
}
