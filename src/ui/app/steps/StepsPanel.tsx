/*
 * Shows the explanation of an input, one step at a time or all at once, with its answer and a
 * button that copies it. StepsPanel gets the explanation from the input and the chosen method and
 * hands it to Derivation, which keeps the count of revealed steps. Answer appears only when that
 * count reaches the number of steps. What the calculator itself answered is looked up in the
 * history and used only for a note beside the answer.
 */
import { useEffect, useMemo, useRef, useState } from "react";
import {
  type Explanation,
  explain,
  isEstimate,
  type SolvingMethod,
  type Step,
  stepText,
} from "../../../cas/steps/index.ts";
import { ChoiceGroup } from "../../controls/index.ts";
import { CopyIcon } from "../../icons/index.ts";
import { copyText } from "../../services/clipboard.ts";
import { type MessageKey, translate, useLanguage } from "../../services/texts.ts";
import { useHistory } from "../page.ts";
import { explanationText, ruleText } from "./explanationText.ts";
import { StepMath } from "./StepMath.tsx";
import "./steps.css";

export { explanationText };

/** How many steps an explanation shows that is there to be looked at, not worked through. */
const expandedCount = 99;
const copiedTime = 1200;

function StepItem({ step, number }: { readonly step: Step; readonly number: number }) {
  // The rule is both shown and part of the item's label, so it is worked out once for the two.
  const rule = ruleText(step);
  const label = translate("steps.stepN", { n: number });
  return (
    <li className="step" aria-label={`${label}. ${rule}`}>
      <p className="step-rule">
        <span className="step-number">{number}</span>
        <span>{rule}</span>
      </p>
      {step.work && <StepMath expression={step.work} className="step-work" />}
      <StepMath expression={step.after} focus={step.focus} before={step.before} className="step-after" />
    </li>
  );
}

function CopyButton({ explanation }: { readonly explanation: Explanation }) {
  const [isCopied, setCopied] = useState(false);
  // The cleanup clears the timer when the button goes away. A second press while "copied" is shown
  // changes no state, so the time still runs from the first.
  useEffect(() => {
    if (!isCopied) return;
    const timer = setTimeout(() => setCopied(false), copiedTime);
    return () => clearTimeout(timer);
  }, [isCopied]);
  const copy = async () => {
    // If copying doesn't succeed, the label stays as it was.
    if (await copyText(explanationText(explanation))) setCopied(true);
  };
  return (
    <>
      <button type="button" className="btn link" onClick={copy}>
        <CopyIcon size={15} />
        {translate(isCopied ? "steps.copied" : "steps.copy")}
      </button>
      <span className="visually-hidden" aria-live="polite">
        {isCopied && translate("steps.copied")}
      </span>
    </>
  );
}

/** Why the calculator's own answer looks different, or null where it doesn't. */
function estimateNote({ category, result }: Explanation, shown: string | undefined): string | null {
  const isByStep = category === "derivative" || category === "integral";
  // The note is for derivatives and integrals only, and only when the history has an answer that
  // counts as an estimate of the exact result.
  if (!isByStep || shown === undefined || !isEstimate(result, shown)) return null;
  const exact = stepText(result).replaceAll("-", "−");
  // In the calculator's answer only a minus at the very start is replaced, in either of its two
  // forms; one further in stays as it was shown.
  return translate("steps.note.estimate", { shown: shown.replace(/^[-⁻]/, "−"), exact });
}

function Answer({ explanation, shown }: { readonly explanation: Explanation; readonly shown?: string }) {
  const { result, noteKey } = explanation;
  const estimate = estimateNote(explanation, shown);
  // The negative tabIndex keeps the answer out of the tab order but lets Derivation put the focus
  // on it.
  return (
    <section className="steps-answer" aria-label={translate("steps.answer")} tabIndex={-1}>
      <strong>{translate("steps.answer")}</strong>
      <StepMath expression={result} />
      {noteKey && <p className="step-note">{translate(noteKey as MessageKey)}</p>}
      {estimate && <p className="step-note">{estimate}</p>}
    </section>
  );
}

interface DerivationProps {
  readonly explanation: Explanation;
  readonly isExpanded: boolean;
  /** What the calculator answered. */
  readonly shown?: string;
}

function Derivation({ explanation, isExpanded, shown }: DerivationProps) {
  const { steps } = explanation;
  // This first value is read only on mounting. The key that StepsPanel sets from method, expanded
  // and input mounts a new Derivation when one of them changes, so a count from another
  // explanation isn't carried over.
  const [revealed, setRevealed] = useState(isExpanded ? expandedCount : 1);
  const body = useRef<HTMLDivElement>(null);
  const shownBefore = useRef(revealed);
  // With three steps, two presses bring the count from 1 to 3, and the answer comes together with
  // the third step. An explanation of one step, or none, is done from the start.
  const isDone = revealed >= steps.length;

  useEffect(() => {
    // The ref starts with the first count, so merely opening the panel neither scrolls nor takes
    // the focus. It also skips a run in which the count hasn't changed.
    if (shownBefore.current === revealed) return;
    shownBefore.current = revealed;
    const isStill = matchMedia("(prefers-reduced-motion: reduce)").matches;
    // Effects run after the new step is in the page, so the last item of the list is the one just
    // revealed.
    const newest = body.current?.querySelector<HTMLElement>(isDone ? ".steps-answer" : "li:last-child");
    newest?.scrollIntoView({ block: "nearest", behavior: isStill ? "auto" : "smooth" });
    // The pressed button is gone; without this the focus would fall back to the page behind.
    if (isDone) newest?.focus({ preventScroll: true });
  }, [revealed, isDone]);

  return (
    <div ref={body}>
      <ol className="steps-list" aria-live="polite">
        {steps.slice(0, revealed).map((step, index) => (
          <StepItem key={index} step={step} number={index + 1} />
        ))}
      </ol>
      {isDone && <Answer explanation={explanation} shown={shown} />}
      <div className="steps-actions">
        {!isDone && (
          <>
            <button type="button" className="btn primary" onClick={() => setRevealed(revealed + 1)}>
              {translate("steps.next")}
            </button>
            <button type="button" className="btn link" onClick={() => setRevealed(steps.length)}>
              {translate("steps.showAll")}
            </button>
          </>
        )}
        <CopyButton explanation={explanation} />
      </div>
    </div>
  );
}

export interface StepsPanelProps {
  readonly input: string;
  /** Shows every step at once. */
  readonly expanded?: boolean;
}

/** The worked derivation of a history entry, revealed step by step. */
export default function StepsPanel({ input, expanded = false }: StepsPanelProps) {
  useLanguage();
  // While this is undefined, explain picks the method, and the choice below shows the one it
  // picked.
  const [method, setMethod] = useState<SolvingMethod>();
  // The same input may have been entered more than once; the last match in the history counts.
  // Without a match there is no result, and so no note.
  const shown = useHistory()
    .filter((entry) => entry.input === input)
    .at(-1)?.result;
  // Revealing steps or other renders don't solve the problem again; only a new input or method
  // does.
  const explanation = useMemo(() => explain(input, { method }), [input, method]);
  // An input that can't be explained is no error: the panel says so and shows nothing else.
  if (!explanation) return <p className="steps-empty">{translate("steps.unsupported")}</p>;
  const { category, problem, methods = [] } = explanation;
  return (
    <div className="steps-panel">
      <div className="steps-head">
        <p className="steps-cat">{translate(`steps.category.${category}`)}</p>
        <StepMath expression={problem} className="steps-problem" />
        {methods.length > 1 && (
          <ChoiceGroup
            className="steps-methods"
            label={translate("steps.method")}
            values={methods}
            chosen={method ?? explanation.method ?? null}
            onChoose={setMethod}
          >
            {(name) => translate(`steps.method.${name}`)}
          </ChoiceGroup>
        )}
      </div>
      <Derivation
        key={`${method} ${expanded} ${input}`}
        explanation={explanation}
        isExpanded={expanded}
        shown={shown}
      />
    </div>
  );
}
