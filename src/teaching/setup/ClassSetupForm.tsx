/*
 * Lets a teacher fill in a class setup and shows the matching link at once. One `SetupForm` object
 * in `ClassSetupForm` holds what is typed and chosen; the fields get it together with `onForm` and
 * hand back a changed copy. At each render `setupOfForm` turns that object into a `ClassSetup` and
 * `fitsLink` measures it, which decides between `SetupLink` and an alert. Handlers spread the form
 * of the last render, so two `onForm` calls in one handler would lose the first change.
 */
import { useState } from "react";
import { modelRegistry } from "../../packs/registry.ts";
import { fieldDirection } from "../../ui/services/direction.ts";
import { modelName, modelStatus } from "../../ui/services/modelNames.ts";
import { getLanguage, type MessageKey, translate } from "../../ui/services/texts.ts";
import { TimerChoice } from "../exam/ExamSetup.tsx";
import {
  type ExamPreset,
  type ExamRules,
  examPresetIds,
  examRuleKeys,
  examRulesFor,
  modelsHiddenBy,
} from "../exam/rules.ts";
import { LONGEST_TITLE, setupGraphModels } from "./classSetup.ts";
import { buildSetupLink, fitsLink } from "./packSetup.ts";
import { type SetupFieldsProps, SetupGraphFields } from "./SetupGraphFields.tsx";
import { SetupLink } from "./SetupLink.tsx";
import { emptySetupForm, type SetupForm, setupOfForm } from "./setupForm.ts";
import "../exam/examSetup.css";
import "./classSetup.css";

/**
 * A model whose status is "soon" can't be chosen. A change replaces the model alone: graph entries
 * stay in the form even if the new model takes no graph, and `setupOfForm` leaves them out of the
 * link.
 */
function ModelChoice({ form, onForm }: SetupFieldsProps) {
  return (
    <label className="row">
      <span className="row-words">{translate("teacher.setup.model")}</span>
      <select
        className="field"
        value={form.model}
        onChange={({ target }) => onForm({ ...form, model: target.value })}
      >
        {modelRegistry
          .filter((entry) => modelStatus(entry) !== "soon")
          .map(({ id }) => (
            <option key={id} value={id}>
              {modelName(id)}
            </option>
          ))}
      </select>
    </label>
  );
}

/** The texts that name what a rule hides. */
const hiddenParts: Partial<Readonly<Record<keyof ExamRules, readonly MessageKey[]>>> = {
  noLibrary: ["library.title", "topbar.graph", "topbar.notebook"],
  noGraphExamples: ["graphEx.title"],
  noHistory: ["history.title"],
};

/** What the class won't have, and whether the chosen model is part of it. */
function HiddenByExam({ preset, model }: { readonly preset: ExamPreset; readonly model: string }) {
  const rules = examRulesFor(preset);
  const models = modelsHiddenBy(rules);
  // A rule that is on adds its texts, and one without an entry in `hiddenParts` adds nothing. With
  // `noLibrary` and `noHistory` on, this gives three texts and then one, four in all.
  const parts = examRuleKeys.flatMap((rule) => (rules[rule] ? (hiddenParts[rule] ?? []) : []));
  const things = [...models.map(modelName), ...parts.map((part) => translate(part))];
  return (
    <>
      {models.includes(model) && (
        <p className="setup-failure" role="alert">
          {translate("exam.modelHidden", { model: modelName(model) })}
        </p>
      )}
      <p className="setup-note">
        {translate("teacher.setup.examHides", { things: new Intl.ListFormat(getLanguage()).format(things) })}
      </p>
    </>
  );
}

/**
 * "none" belongs to the form and is no preset, so the check against it also narrows the type for
 * `HiddenByExam`. The cast holds as long as the options are "none" and `examPresetIds`. Choosing
 * "none" leaves the timer in the form, ready for the next preset.
 */
function ExamChoice({ form, onForm }: SetupFieldsProps) {
  return (
    <>
      <label className="row">
        <span className="row-words">{translate("teacher.setup.exam")}</span>
        <select
          className="field"
          value={form.exam}
          onChange={({ target }) => onForm({ ...form, exam: target.value as SetupForm["exam"] })}
        >
          <option value="none">{translate("teacher.setup.examNone")}</option>
          {examPresetIds.map((preset) => (
            <option key={preset} value={preset}>
              {translate(`exam.preset.${preset}`)}
            </option>
          ))}
        </select>
      </label>
      {form.exam !== "none" && (
        <>
          <HiddenByExam preset={form.exam} model={form.model} />
          <TimerChoice timer={form.timer} onTimer={(timer) => onForm({ ...form, timer })} />
        </>
      )}
    </>
  );
}

/** Builds the link that opens a class's calculators alike. It follows every change. */
export function ClassSetupForm() {
  const [form, setForm] = useState(emptySetupForm);
  // Derived at each render and not kept as state, so the link can't lag behind the fields.
  const setup = setupOfForm(form);
  return (
    <div className="setup-form">
      <ModelChoice form={form} onForm={setForm} />
      <label className="row">
        <span className="row-words">{translate("teacher.setup.name")}</span>
        <input
          className="field"
          dir={fieldDirection(form.name)}
          maxLength={LONGEST_TITLE}
          placeholder={translate("teacher.setup.namePh")}
          value={form.name}
          onChange={({ target }) => setForm({ ...form, name: target.value })}
        />
      </label>
      {setupGraphModels.includes(form.model) && <SetupGraphFields form={form} onForm={setForm} />}
      <ExamChoice form={form} onForm={setForm} />
      {fitsLink(setup) ? (
        <SetupLink link={buildSetupLink(setup)} model={form.model} title={setup.title} />
      ) : (
        <p className="setup-failure" role="alert">
          {translate("teacher.setup.tooLong")}
        </p>
      )}
    </div>
  );
}
