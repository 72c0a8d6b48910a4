/*
 * Two independent panels share this tab, each with its own text state. The typed number goes
 * through countSigFigs to CountedNumber, and the typed expression through sigFigArithmetic to
 * ComputedExpression. Both are parsed afresh on each render, and a null from the parser puts an
 * error note in place of the results, so the components above the tab receive parsed data only.
 * Small helpers turn places, digit marks and the limiting term into words and class names.
 */
import { type ReactNode, useState } from "react";
import type { EntryProps } from "../../../library/entries.tsx";
import { type LabKeyPart, labText } from "../../../strings/labText.ts";
import {
  ErrorNote,
  ExampleChips,
  type FormulaResult,
  FormulaResults,
  NumberField,
  StatReadout,
} from "../../../widgets/index.ts";
import { countSigFigs, type SigFigInfo } from "./measuredNumber.ts";
import { toScientific } from "./rounding.ts";
import { type SigFigResult, sigFigArithmetic } from "./sigFigArithmetic.ts";
import "./significantFigures.css";

/**
 * "pow" is left out because its text takes the exponent as a parameter, while the other keys end
 * in the place itself.
 */
type NamedPlace = Exclude<LabKeyPart<"tk.sig.place.">, "pow">;

/**
 * Places from −6 to 6 have a text of their own, and 7 falls back to the power of ten with n = 7.
 * The cast hides the key from the compiler, so a wider limit needs new texts first.
 */
function placeName(place: number): string {
  return Math.abs(place) <= 6
    ? labText(`tk.sig.place.${place}` as `tk.sig.place.${NamedPlace}`)
    : labText("tk.sig.place.pow", { n: place });
}

/**
 * "1200" has 2 sure figures and at most 4, which gives "2–4"; "0.00450" gives plain "3".
 */
export const figuresText = ({ count, maxCount }: SigFigInfo): string =>
  maxCount > count ? `${count}–${maxCount}` : String(count);

/**
 * "maybe" is a truthy string, so it has to be compared before sig is used as a condition.
 */
const markClass = (sig: boolean | "maybe"): string | undefined =>
  sig === "maybe" ? "is-uncertain" : sig ? "is-significant" : undefined;

function CountedNumber({ info }: { readonly info: SigFigInfo }) {
  const { digits, exponent, ambiguous, count, maxCount } = info;
  return (
    <>
      <div className="sigfigs-digits" dir="ltr" aria-hidden="true">
        {digits.map(({ character, sig }, place) => (
          <span key={place} className={markClass(sig)}>
            {character}
          </span>
        ))}
        {exponent !== 0 && ` × 10^${exponent}`}
      </div>
      <div className="lab-stats">
        <StatReadout label={labText("tk.sig.sigfigs")} value={figuresText(info)} />
        <StatReadout label={labText("tk.sci.sci")} value={toScientific(info.value, count)} />
      </div>
      <p className="lab-note">
        {ambiguous ? labText("tk.sig.ambiguous", { n: count, m: maxCount }) : labText("tk.sig.rules")}
      </p>
    </>
  );
}

/**
 * For a sum, place equals the last significant place of the limiting term. A mixed result names no
 * term, since its place may come from a whole product.
 */
function reasonText({ rule, terms, limiting, place }: SigFigResult): string {
  const { text, info } = terms[limiting]!;
  switch (rule) {
    case "mul":
      return labText("tk.sig.reasonMul", { term: text, n: info.count });
    case "add":
      return labText("tk.sig.reasonAdd", { term: text, place: placeName(place) });
    case "mixed":
      return labText("tk.sig.reasonMixed", { place: placeName(place) });
  }
}

function resultOf({ plain, sci, expr, exact }: SigFigResult): FormulaResult {
  // toScientific writes no "×" when the exponent is 0 or the value is zero. So 1.23 − 1.23 shows
  // only "0.00", while 31.1 also shows 3.11 × 10¹.
  const hasBoth = sci !== plain && sci.includes("×");
  const value: ReactNode = hasBoth ? (
    <span dir="ltr">
      {plain}&ensp;({sci})
    </span>
  ) : (
    plain
  );
  return {
    id: "r",
    label: labText("tk.sig.result"),
    value,
    expr,
    hint: labText("tk.sig.calcHint", { exact: exact.toString() }),
  };
}

/**
 * A sum is limited by decimal places, so its terms show their last place; the other rules show
 * counts of figures.
 */
function ComputedExpression({ result, onCalculate }: EntryProps & { readonly result: SigFigResult }) {
  const { terms, limiting, rule } = result;
  return (
    <>
      <ul className="sigfigs-terms">
        {terms.map(({ text, info }, place) => (
          <li key={place} className={place === limiting ? "is-limiting" : undefined}>
            <strong dir="ltr">{text}</strong>
            <small>
              {rule === "add"
                ? labText("tk.sig.termPlace", { place: placeName(info.lsd) })
                : labText("tk.sig.termSig", { n: info.count })}
            </small>
          </li>
        ))}
      </ul>
      <p>{reasonText(result)}</p>
      <FormulaResults items={[resultOf(result)]} onCalculate={onCalculate} />
    </>
  );
}

/**
 * The first one is also the initial expression. Between them they reach the rules "add", "mul" and
 * "mixed".
 */
const examples = ["12.11 + 18.0 + 1.013", "4.56 × 1.4", "100.0 ÷ 3.0", "2.5 × 3.42 + 1.234"];

/** Counts significant figures, and computes by their rules. */
export function SigFigsTab({ onCalculate }: EntryProps) {
  const [number, setNumber] = useState("0.00450");
  const [expression, setExpression] = useState(examples[0]!);
  const info = countSigFigs(number);
  const result = sigFigArithmetic(expression);
  return (
    <div className="lab-columns">
      <section className="lab-flow" aria-label={labText("tk.sig.count")}>
        <h3>{labText("tk.sig.count")}</h3>
        <NumberField text wide label={labText("tk.sig.number")} value={number} onChange={setNumber} />
        {info ? <CountedNumber info={info} /> : <ErrorNote>{labText("tk.sig.bad")}</ErrorNote>}
      </section>
      <section className="lab-flow" aria-label={labText("tk.sig.arith")}>
        <h3>{labText("tk.sig.arith")}</h3>
        <NumberField
          text
          wide
          label={labText("tk.sig.expr")}
          hint={labText("tk.sig.exprHint")}
          value={expression}
          onChange={setExpression}
        />
        <ExampleChips label={labText("tk.examples")} examples={examples} onChoose={setExpression} />
        {result ? (
          <ComputedExpression result={result} onCalculate={onCalculate} />
        ) : (
          <ErrorNote>{labText("tk.sig.badExpr")}</ErrorNote>
        )}
      </section>
    </div>
  );
}
