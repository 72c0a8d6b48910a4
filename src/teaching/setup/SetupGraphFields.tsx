/*
 * Edits the graph part of a setup form: an example to start from, the kind of graph, the
 * functions, the window and the angle unit. The components keep no copy of the values; they read
 * `form` and pass a whole new form to `onForm`. Changes that touch several fields at once go
 * through the helpers of `setupForm.ts`, such as `withExample`, `withMode` and `withBound`. Texts
 * stay as they were typed, while `typedFunctions` and `refusedBounds` tell which of them deserve a
 * note or a mark.
 */
import { Fragment, useId, useRef } from "react";
import { flushSync } from "react-dom";
import { ChoiceGroup, Row, ToggleRow } from "../../ui/controls/index.ts";
import { CloseIcon } from "../../ui/icons/index.ts";
import { translate } from "../../ui/services/texts.ts";
import { graphExampleCategories, graphExamples } from "../examples/graphExamples.ts";
import { MOST_FUNCTIONS } from "./classSetup.ts";
import {
  boundNames,
  refusedBounds,
  type SetupForm,
  typedFunctions,
  withBound,
  withExample,
  withMode,
  withoutRange,
} from "./setupForm.ts";

export interface SetupFieldsProps {
  readonly form: SetupForm;
  readonly onForm: (form: SetupForm) => void;
}

/**
 * Stands before the row's number: the second row reads "Y2=", "XY2=" or "r2=". In `par` one row
 * holds both expressions of a curve.
 */
const rowLabels: Readonly<Record<SetupForm["mode"], string>> = { func: "Y", par: "XY", pol: "r" };

/**
 * The select's value is held at "", so it returns to its prompt after a choice and the same
 * example can be picked again to undo later edits.
 */
function ExampleChoice({ form, onForm }: SetupFieldsProps) {
  return (
    <label className="row">
      <span className="row-words">{translate("teacher.setup.example")}</span>
      <select
        className="field"
        value=""
        onChange={({ target }) => {
          // The prompt's own empty value matches no example, and the form then stays as it is.
          const example = graphExamples.find(({ id }) => id === target.value);
          if (example) onForm(withExample(form, example));
        }}
      >
        <option value="">{translate("teacher.setup.examplePick")}</option>
        {graphExampleCategories.map((category) => (
          <optgroup key={category} label={translate(`graphEx.cat.${category}`)}>
            {graphExamples
              .filter((example) => example.category === category)
              .map(({ id, titleKey }) => (
                <option key={id} value={id}>
                  {translate(titleKey)}
                </option>
              ))}
          </optgroup>
        ))}
      </select>
    </label>
  );
}

function FunctionRows({ form, onForm }: SetupFieldsProps) {
  const { fns, mode } = form;
  // Has a place for each row, so the row's index finds its result. An empty row gives undefined,
  // which is why the note below asks for `isDrawn === false`: an empty field isn't reported as a
  // function without a curve.
  const read = typedFunctions(form);
  const note = useId();
  const rows = useRef<HTMLDivElement>(null);
  /** The pressed button may be gone afterwards, so the focus moves to a field. */
  const change = (next: readonly string[], focused: number) => {
    // The rows have to be in the page before the next line looks for them. Without `flushSync`,
    // adding a second row would search for input 1 while just input 0 exists, and nothing would
    // get the focus.
    flushSync(() => onForm({ ...form, fns: next }));
    // The index is held to the last row that is left. Removing the last of three rows asks for 2,
    // and min(2, 1) puts the focus on the second row.
    rows.current?.querySelectorAll("input")[Math.min(focused, next.length - 1)]?.focus();
  };
  const remove = (index: number) => {
    const others = fns.filter((_, place) => place !== index);
    // The list never becomes empty: removing a single row leaves a blank one, so there is still a
    // field to type in and to focus.
    change(others.length === 0 ? [""] : others, index);
  };
  return (
    <div ref={rows}>
      {fns.map((expr, index) => (
        <Fragment key={index}>
          <div className="setup-function" dir="ltr">
            <span aria-hidden="true">{`${rowLabels[mode]}${index + 1}=`}</span>
            <input
              className="field"
              aria-label={translate("teacher.setup.fnAria", { n: index + 1 })}
              aria-describedby={`${note}${index}`}
              spellCheck={false}
              autoCapitalize="off"
              autoComplete="off"
              value={expr}
              onChange={({ target }) =>
                onForm({ ...form, fns: fns.map((text, place) => (place === index ? target.value : text)) })
              }
            />
            <button
              type="button"
              className="setup-remove"
              aria-label={translate("teacher.setup.remove", { n: index + 1 })}
              onClick={() => remove(index)}
            >
              <CloseIcon size={18} />
            </button>
          </div>
          <p id={`${note}${index}`} className="setup-note" role="status">
            {read[index]?.isDrawn === false && translate("teacher.setup.noCurve")}
          </p>
        </Fragment>
      ))}
      {fns.length < MOST_FUNCTIONS && (
        <button type="button" className="btn" onClick={() => change([...fns, ""], fns.length)}>
          {translate("teacher.setup.addFn")}
        </button>
      )}
    </div>
  );
}

function WindowFields({ form, onForm }: SetupFieldsProps) {
  const { bounds } = form;
  // A refused bound is marked but its text stays, so a half-typed number isn't lost.
  const refused = refusedBounds(form);
  return (
    <fieldset className="setup-window" dir="ltr">
      <legend>{translate("teacher.setup.window")}</legend>
      {boundNames.map((name) => (
        <label key={name}>
          {name}
          <input
            className="field"
            inputMode="decimal"
            value={bounds[name]}
            aria-invalid={refused.includes(name)}
            onChange={({ target }) => onForm(withBound(form, name, target.value))}
          />
        </label>
      ))}
    </fieldset>
  );
}

/** The graph that a class starts with. */
export function SetupGraphFields({ form, onForm }: SetupFieldsProps) {
  // `details` goes along when the angle unit changes: `withoutRange` takes the parameter's range
  // out, since a full turn is 360 in degrees but about 6.28 in radians. Switching the graph off
  // changes `hasGraph` alone, so the entries come back when it is switched on again.
  const { mode, angle, details } = form;
  return (
    <>
      <ToggleRow
        label={translate("teacher.setup.graph")}
        checked={form.hasGraph}
        onChange={(hasGraph) => onForm({ ...form, hasGraph })}
      />
      {form.hasGraph && (
        <div className="setup-graph">
          <ExampleChoice form={form} onForm={onForm} />
          <ChoiceGroup
            className="segments"
            label={translate("teacher.setup.graphMode")}
            values={["func", "par", "pol"]}
            chosen={mode}
            onChoose={(chosen) => onForm(withMode(form, chosen))}
          >
            {(value) => translate(`teacher.setup.mode.${value}`)}
          </ChoiceGroup>
          <FunctionRows form={form} onForm={onForm} />
          {mode === "par" && <p className="setup-note">{translate("teacher.setup.parHint")}</p>}
          <WindowFields form={form} onForm={onForm} />
          <Row label={translate("teacher.setup.angle")}>
            <ChoiceGroup
              className="segments"
              label={translate("teacher.setup.angle")}
              values={["RAD", "DEG"]}
              chosen={angle}
              onChoose={(chosen) => onForm({ ...form, angle: chosen, details: withoutRange(details) })}
            >
              {(value) => translate(`teacher.setup.angle.${value}`)}
            </ChoiceGroup>
          </Row>
        </div>
      )}
    </>
  );
}
