/*
 * Shows the exam practice group of the settings in one of three states: a button that opens the
 * setup, the setup itself, or a note that a practice is running. The wishes live here and not in
 * the setup, so they survive closing and reopening it. Starting hands them to the page-wide exam,
 * whose change comes back through the hook.
 */
import { useId, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { Row } from "../../ui/controls/index.ts";
import { translate } from "../../ui/services/texts.ts";
import { DEFAULT_EXAM_TIMER } from "./clock.ts";
import { startExam } from "./currentExam.ts";
import { ExamSetup, type ExamWishes } from "./ExamSetup.tsx";
import { useExam } from "./examHooks.ts";
import { examPresets } from "./rules.ts";
import "./examSetup.css";

const firstWishes: ExamWishes = {
  preset: "apcalc",
  custom: examPresets.custom,
  timer: DEFAULT_EXAM_TIMER,
};

export interface ExamSectionProps {
  /** The model in use, to which the page returns when the practice ends. */
  readonly model: string;
  readonly onStarted?: () => void;
}

/** The exam practice group of the settings. */
export function ExamSection({ model, onStarted }: ExamSectionProps) {
  const exam = useExam();
  const [isOpen, setOpen] = useState(false);
  const [wishes, setWishes] = useState(firstWishes);
  const section = useRef<HTMLElement>(null);
  const title = useId();

  /** Opening, closing and starting replace the pressed button, so the focus needs a new place. */
  const change = (action: () => void) => {
    // The new controls must be in the document before the search below, which a normal, later
    // update wouldn't guarantee.
    flushSync(action);
    // The first match in document order wins. While a practice runs this section offers no button
    // of its own, so the section itself takes the focus; its tabIndex of -1 allows that.
    const target = section.current?.querySelector<HTMLElement>('[aria-checked="true"], .btn');
    (target ?? section.current)?.focus();
  };
  const start = () => {
    const { preset, custom, timer } = wishes;
    change(() => {
      startExam({
        preset,
        custom: preset === "custom" ? custom : undefined,
        timer,
        currentModel: model,
      });
      setOpen(false);
    });
    // Called after the focus has moved, so a caller that moves it elsewhere has the last word.
    onStarted?.();
  };

  // Without an exam this is empty and the label falls back to the title.
  const running = exam && translate("exam.running", { preset: translate(`exam.preset.${exam.preset}`) });
  return (
    <section ref={section} className="exam-section" aria-labelledby={title} tabIndex={-1}>
      <h3 id={title}>{translate("exam.title")}</h3>
      <Row
        label={running ?? translate("exam.title")}
        hint={translate(exam ? "exam.runningHint" : "exam.hint")}
      >
        {!exam && !isOpen && (
          <button
            type="button"
            className="btn"
            aria-label={translate("a11y.examSetUp")}
            onClick={() => change(() => setOpen(true))}
          >
            {translate("exam.setUp")}
          </button>
        )}
      </Row>
      {!exam && isOpen && (
        <ExamSetup
          wishes={wishes}
          onWishes={setWishes}
          onCancel={() => change(() => setOpen(false))}
          onStart={start}
        />
      )}
    </section>
  );
}
