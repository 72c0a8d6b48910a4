/*
 * Turns the steps of a handheld plan into a worked example and plays it in the help's key walk.
 * Each step keeps its keys and gains a sentence that says what they do. The walk is shown only
 * while the button is on, and closing it from inside resets the same state, so the button's label
 * stays right.
 */
import { useMemo, useState } from "react";
import { HandheldWalk, type MethodStep } from "../../help/index.ts";
import type { GraphSpec } from "../../machines/contract.ts";
import { translate } from "../../ui/services/texts.ts";
import type { HandheldPlan, HandheldStep } from "../handheld/index.ts";

interface HandheldKeysProps {
  readonly steps: HandheldPlan["steps"];
  readonly mode: GraphSpec["mode"];
}

/**
 * Chooses the sentence by the kind of step. A mode step depends on the mode of the whole graph,
 * and a function step names its label and expression when it has both; with either missing it gets
 * the general sentence instead.
 */
function sayStep({ kind, label, expr }: HandheldStep, mode: GraphSpec["mode"]): string {
  if (kind === "mode") return translate(`grapher.hh.say.mode.${mode}`);
  if (kind !== "fn") return translate(`grapher.hh.say.${kind}`);
  if (label === undefined || expr === undefined) return translate("grapher.hh.say.yeq");
  // The sign that the handheld's own minus key types.
  return translate("grapher.hh.say.fn", { label, expr: expr.replaceAll("~", "−") });
}

/** Shows on request how the graph is keyed into the handheld. */
export function HandheldKeys({ steps, mode }: HandheldKeysProps) {
  const [isWatching, setWatching] = useState(false);
  // Showing or hiding the walk renders this component again. The memo keeps the example the same
  // object meanwhile, and it is rebuilt only for other steps or another mode.
  const example = useMemo(
    () => ({
      title: translate("grapher.hh.title"),
      steps: steps.map((step): MethodStep => ({ say: sayStep(step, mode), keys: step.keys })),
      expect: [],
    }),
    [steps, mode],
  );
  return (
    <>
      <button
        type="button"
        className="btn"
        aria-expanded={isWatching}
        onClick={() => setWatching(!isWatching)}
      >
        {translate(isWatching ? "grapher.hh.hideKeys" : "grapher.hh.watch")}
      </button>
      {isWatching && <HandheldWalk ex={example} onClose={() => setWatching(false)} />}
    </>
  );
}
