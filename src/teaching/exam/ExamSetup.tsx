import { useId, useState } from "react";
import { translate } from "../../ui/services/translation.ts";
import { clampExamMinutes, type ExamTimer } from "./clock.ts";
import { type ExamPreset, type ExamRules, examPresetIds, examPresets, examRuleKeys } from "./rules.ts";

/** What the user has chosen for the next practice. */
export interface ExamWishes {
  readonly preset: ExamPreset;
  readonly custom: ExamRules;
  readonly timer: ExamTimer;
}

interface WishesProps {
  readonly wishes: ExamWishes;
  readonly onWishes: (wishes: ExamWishes) => void;
}

function PresetChoice({ wishes, onWishes }: WishesProps) {
  const name = useId();
  return (
    <fieldset className="exam-group">
      <legend>{translate("exam.preset")}</legend>
      {examPresetIds.map((preset) => (
        <label key={preset} className="exam-row">
          <input
            type="radio"
            name={name}
            checked={preset === wishes.preset}
            onChange={() => onWishes({ ...wishes, preset })}
          />
          <span className="exam-words">
            {translate(`exam.preset.${preset}`)}
            <small>{translate(`exam.preset.${preset}.desc`)}</small>
          </span>
        </label>
      ))}
    </fieldset>
  );
}

function RuleList({ wishes, onWishes }: WishesProps) {
  const { preset, custom } = wishes;
  const title = useId();
  return (
    <div className="exam-group">
      <h4 id={title}>{translate("exam.rules")}</h4>
      <ul aria-labelledby={title}>
        {examRuleKeys.map((rule) => {
          const label = <span className="exam-words">{translate(`exam.rule.${rule}`)}</span>;
          return (
            <li key={rule}>
              {preset === "custom" ? (
                <label className="exam-row">
                  {label}
                  <input
                    type="checkbox"
                    role="switch"
                    className="switch"
                    aria-checked={custom[rule]}
                    checked={custom[rule]}
                    onChange={(event) =>
                      onWishes({ ...wishes, custom: { ...custom, [rule]: event.target.checked } })
                    }
                  />
                </label>
              ) : (
                <span className="exam-row">
                  {label}
                  <span>{translate(examPresets[preset][rule] ? "exam.on" : "exam.off")}</span>
                </span>
              )}
            </li>
          );
        })}
      </ul>
    </div>
  );
}

function MinutesField({ minutes, onMinutes }: { minutes: number; onMinutes: (minutes: number) => void }) {
  // An emptied field stays empty until the next digit; a 1 put there at once would turn 45 into 145.
  const [isEmpty, setEmpty] = useState(false);
  return (
    <label>
      <input
        type="number"
        min={1}
        max={600}
        step={1}
        value={isEmpty ? "" : minutes}
        onChange={({ target }) => {
          setEmpty(target.value === "");
          onMinutes(clampExamMinutes(target.value));
        }}
        onBlur={() => setEmpty(false)}
      />{" "}
      {translate("exam.minutes")}
    </label>
  );
}

function TimerChoice({ wishes, onWishes }: WishesProps) {
  const { timer } = wishes;
  const name = useId();
  const change = (part: Partial<ExamTimer>) => onWishes({ ...wishes, timer: { ...timer, ...part } });
  return (
    <fieldset className="exam-group exam-timer">
      <legend>{translate("exam.timer")}</legend>
      {(["up", "down"] as const).map((kind) => (
        <label key={kind}>
          <input type="radio" name={name} checked={kind === timer.kind} onChange={() => change({ kind })} />{" "}
          {translate(`exam.timer.${kind}`)}
        </label>
      ))}
      {timer.kind === "down" && (
        <MinutesField minutes={timer.minutes} onMinutes={(minutes) => change({ minutes })} />
      )}
    </fieldset>
  );
}

export interface ExamSetupProps extends WishesProps {
  readonly onCancel: () => void;
  readonly onStart: () => void;
}

/** Preset, restrictions and timer of the next exam practice. */
export function ExamSetup({ wishes, onWishes, onCancel, onStart }: ExamSetupProps) {
  return (
    <div className="exam-set-up-panel">
      <PresetChoice wishes={wishes} onWishes={onWishes} />
      <RuleList wishes={wishes} onWishes={onWishes} />
      <TimerChoice wishes={wishes} onWishes={onWishes} />
      <p>{translate("exam.disclaimer")}</p>
      <div className="exam-buttons">
        <button type="button" className="exam-button" onClick={onCancel}>
          {translate("exam.cancel")}
        </button>
        <button type="button" className="exam-button exam-primary" onClick={onStart}>
          {translate("exam.start")}
        </button>
      </div>
    </div>
  );
}
