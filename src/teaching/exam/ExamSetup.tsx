/*
 * Draws the form for the next exam practice: preset, rules, timer and the buttons to cancel or
 * start. The form holds no wishes of its own: each control builds a new wishes object from the
 * current one and hands it up, and the parent passes it back down to be shown. The one local state
 * is whether the minutes field is empty at the moment.
 */
import { useId, useState } from "react";
import { ChoiceGroup, Row, ToggleRow } from "../../ui/controls/index.ts";
import { translate } from "../../ui/services/texts.ts";
import { clampExamMinutes, type ExamTimer } from "./clock.ts";
import { type ExamPreset, type ExamRules, examPresetIds, examPresets, examRuleKeys } from "./rules.ts";

/** What the user has chosen for the next practice. */
export interface ExamWishes {
  readonly preset: ExamPreset;
  /**
   * Kept while another preset is chosen, so going back to the custom one brings the user's own
   * rules back.
   */
  readonly custom: ExamRules;
  readonly timer: ExamTimer;
}

interface WishesProps {
  readonly wishes: ExamWishes;
  /**
   * Gets the complete wishes, not just the part that changed.
   */
  readonly onWishes: (wishes: ExamWishes) => void;
}

function PresetChoice({ wishes, onWishes }: WishesProps) {
  const title = useId();
  return (
    <>
      <h4 id={title}>{translate("exam.preset")}</h4>
      <ChoiceGroup
        className="exam-presets"
        labelledBy={title}
        values={examPresetIds}
        chosen={wishes.preset}
        onChoose={(preset) => onWishes({ ...wishes, preset })}
      >
        {(preset) => (
          <span className="row-words">
            {translate(`exam.preset.${preset}`)}
            <small>{translate(`exam.preset.${preset}.desc`)}</small>
          </span>
        )}
      </ChoiceGroup>
    </>
  );
}

/**
 * Only the custom preset has switches. The others show their fixed rules as on or off, read from
 * the preset table, and leave the custom rules untouched.
 */
function RuleList({ wishes, onWishes }: WishesProps) {
  const { preset, custom } = wishes;
  const title = useId();
  return (
    <>
      <h4 id={title}>{translate("exam.rules")}</h4>
      <ul aria-labelledby={title}>
        {examRuleKeys.map((rule) => {
          const label = translate(`exam.rule.${rule}`);
          return (
            <li key={rule}>
              {preset === "custom" ? (
                <ToggleRow
                  label={label}
                  checked={custom[rule]}
                  onChange={(checked) => onWishes({ ...wishes, custom: { ...custom, [rule]: checked } })}
                />
              ) : (
                <Row label={label}>{translate(examPresets[preset][rule] ? "exam.on" : "exam.off")}</Row>
              )}
            </li>
          );
        })}
      </ul>
    </>
  );
}

function MinutesField({ minutes, onMinutes }: { minutes: number; onMinutes: (minutes: number) => void }) {
  // An emptied field stays empty until the next digit; a 1 put there at once would turn 45 into 145.
  const [isEmpty, setEmpty] = useState(false);
  return (
    <label className="exam-minutes">
      <input
        type="number"
        className="field"
        min={1}
        max={600}
        step={1}
        value={isEmpty ? "" : minutes}
        onChange={({ target }) => {
          setEmpty(target.value === "");
          // The parent gets a valid number at each keystroke: 601 becomes 600, and an emptied
          // field counts as 0 and so becomes 1. That 1 shows once the field loses the focus.
          onMinutes(clampExamMinutes(target.value));
        }}
        onBlur={() => setEmpty(false)}
      />
      {translate("exam.minutes")}
    </label>
  );
}

export interface TimerChoiceProps {
  readonly timer: ExamTimer;
  readonly onTimer: (timer: ExamTimer) => void;
}

/**
 * Both kinds carry the minutes, though only counting down shows them: 45 minutes are still there
 * after a switch to counting up and back.
 */
export function TimerChoice({ timer, onTimer }: TimerChoiceProps) {
  const title = useId();
  return (
    <>
      <h4 id={title}>{translate("exam.timer")}</h4>
      <ChoiceGroup
        className="segments"
        labelledBy={title}
        values={["up", "down"]}
        chosen={timer.kind}
        onChoose={(kind) => onTimer({ ...timer, kind })}
      >
        {(kind) => translate(`exam.timer.${kind}`)}
      </ChoiceGroup>
      {timer.kind === "down" && (
        <MinutesField minutes={timer.minutes} onMinutes={(minutes) => onTimer({ ...timer, minutes })} />
      )}
    </>
  );
}

/**
 * Neither callback carries the wishes, since the parent already holds them.
 */
export interface ExamSetupProps extends WishesProps {
  readonly onCancel: () => void;
  readonly onStart: () => void;
}

/** Preset, restrictions and timer of the next exam practice. */
export function ExamSetup({ wishes, onWishes, onCancel, onStart }: ExamSetupProps) {
  return (
    <div className="exam-setup">
      <PresetChoice wishes={wishes} onWishes={onWishes} />
      <RuleList wishes={wishes} onWishes={onWishes} />
      <TimerChoice timer={wishes.timer} onTimer={(timer) => onWishes({ ...wishes, timer })} />
      <p>{translate("exam.disclaimer")}</p>
      <div className="exam-buttons">
        <button type="button" className="btn" onClick={onCancel}>
          {translate("exam.cancel")}
        </button>
        <button type="button" className="btn primary" onClick={onStart}>
          {translate("exam.start")}
        </button>
      </div>
    </div>
  );
}
