/*
 * Turns an explanation into plain text: ruleText gives the sentence of one step, and
 * explanationText joins all of them with the problem and the answer for copying. Sentences get
 * textbook signs such as ² and ∛, while the formulas on lines of their own keep the engine's
 * notation, so x^2 stays x^2 there.
 */
import type { Expr } from "../../../cas/index.ts";
import { type Explanation, type Step, stepText } from "../../../cas/steps/index.ts";
import { type MessageKey, punctuation, translate } from "../../services/texts.ts";
import { solutionSentence } from "./StepMath.tsx";

/**
 * The two strings are matched by position, so they need the same order and length. There is no q
 * in either, and the pattern for exponents leaves it out too.
 */
const raised = new Map(
  [..."0123456789abcdefghijklmnoprstuvwxyz"].map((char, i) => [
    char,
    [..."⁰¹²³⁴⁵⁶⁷⁸⁹ᵃᵇᶜᵈᵉᶠᵍʰⁱʲᵏˡᵐⁿᵒᵖʳˢᵗᵘᵛʷˣʸᶻ"][i]!,
  ]),
);

/** The engine's text in the signs of a textbook. */
const inSentence = (text: string): string =>
  text
    .replace(/root\((\w+),3\)/g, "∛$1")
    .replace(/root\(([^(),]+),3\)/g, "∛($1)")
    .replaceAll("-", "−");

/** x^2 as x², like the formulas in the sentences. */
const withRaisedExponents = (text: string): string =>
  text.replace(/\^(\d+|[a-pr-z])(?![\w(])/g, (_, exponent: string) =>
    [...exponent].map((char) => raised.get(char)).join(""),
  );

/** What a step does, in words. */
export function ruleText({ ruleKey, vars = {} }: Step): string {
  const shown = Object.entries(vars).map(([name, text]) => [name, inSentence(text)]);
  // Exponents are raised last, so that those in the translated sentence and those in the inserted
  // values are both caught. An exponent in brackets stays as it is.
  return withRaisedExponents(translate(`steps.rule.${ruleKey}` as MessageKey, Object.fromEntries(shown)));
}

const plainText = (state: Expr): string =>
  state.k === "bool"
    ? solutionSentence(state.v)
    : stepText(state).replaceAll(" or ", ` ${translate("steps.or")} `);

/** The whole explanation as it is copied. */
export function explanationText({ category, problem, steps, result, noteKey }: Explanation): string {
  const { colon } = punctuation();
  return [
    `${translate(`steps.category.${category}`)}${colon}${plainText(problem)}`,
    ...steps.flatMap((step, index) => [
      `${translate("steps.stepN", { n: index + 1 })}. ${ruleText(step)}`,
      ...(step.work ? [`   ${plainText(step.work)}`] : []),
      `   ${plainText(step.after)}`,
    ]),
    `${translate("steps.answer")}${colon}${plainText(result)}`,
    ...(noteKey ? [translate(noteKey as MessageKey)] : []),
  ].join("\n");
}
