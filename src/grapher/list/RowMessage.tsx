/*
 * Puts the findings of a line's analysis into words below it. Errors come first and end the
 * matter; then a fit is shown with its numbers, and last a plain value. For names that nothing
 * defines, it offers buttons that pass them to the caller, which creates the sliders.
 */
import { translate } from "../../ui/services/texts.ts";
import type { ItemAnalysis } from "../analysis/index.ts";
import { formatGraphNumber, formatValue } from "../describe/index.ts";
import { MathExpr } from "../math/MathExpr.tsx";
import { typedName } from "../page/edits.ts";
import type { RegressionResult } from "../regression/index.ts";
import { errorText } from "./errorText.ts";

interface RowMessageProps {
  readonly analysis: ItemAnalysis;
  readonly onAddSliders: (names: readonly string[]) => void;
}

/**
 * One precision for the fitted numbers, R² and the letters taken from other lines, as they stand
 * side by side.
 */
const DIGITS = 6;

function MissingNames({
  names,
  onAdd,
}: {
  names: readonly string[];
  onAdd: RowMessageProps["onAddSliders"];
}) {
  // Each button hands over a list, of one name or of all. The button for all appears from two
  // names on: for a and b there are three buttons, for a alone just one.
  return (
    <span className="gc-chips">
      <span>{translate("grapher.addSlider")}</span>
      {names.map((name) => (
        <button key={name} type="button" className="gc-chip" onClick={() => onAdd([name])}>
          <MathExpr text={typedName(name)} />
        </button>
      ))}
      {names.length > 1 && (
        <button type="button" className="gc-chip" onClick={() => onAdd(names)}>
          {translate("grapher.addAll")}
        </button>
      )}
    </span>
  );
}

/** Letters that a fit leaves as they are, since another line gives them. */
function TakenLetters({ taken = [] }: Pick<ItemAnalysis, "taken">) {
  // Without taken letters the default empty list renders nothing, so a caller may pass undefined.
  return taken.map(({ name, value, line }) => (
    <span key={name} dir="ltr">
      <MathExpr text={typedName(name)} /> ={" "}
      {translate("grapher.reg.taken", { value: formatGraphNumber(value, DIGITS), n: line })}
    </span>
  ));
}

function BestFit({ params, r2, taken }: RegressionResult & Pick<ItemAnalysis, "taken">) {
  // R² is left out when it isn't a finite number, while the parameters are still shown.
  return (
    <div className="gc-fit">
      <span className="gc-fit-title">{translate("grapher.reg.params")}</span>
      {params.map(([name, value]) => (
        <span key={name} dir="ltr">
          <MathExpr text={typedName(name)} /> = {formatGraphNumber(value, DIGITS)}
        </span>
      ))}
      <TakenLetters taken={taken} />
      {Number.isFinite(r2) && <span dir="ltr">R² = {formatGraphNumber(r2, DIGITS)}</span>}
    </div>
  );
}

/** What the analysis found in a line: a problem with its way out, a value, or the numbers of a fit. */
export function RowMessage({ analysis, onAddSliders }: RowMessageProps) {
  // Missing names default to an empty list, but taken stays undefined so that its wrapper below is
  // left out altogether.
  const { kind, error, missing = [], value, slider, regression, taken } = analysis;
  if (kind === "error") {
    return (
      <div className="gc-error">
        {error && <span>{errorText(error)}</span>}
        {taken && (
          <div className="gc-taken">
            <TakenLetters taken={taken} />
          </div>
        )}
        {missing.length > 0 && <MissingNames names={missing} onAdd={onAddSliders} />}
      </div>
    );
  }
  if (regression) return <BestFit {...regression} taken={taken} />;
  // A definition with a slider has its value in the slider row already, so it isn't repeated here.
  const isShown = kind === "value" || (kind === "define" && !slider);
  // The test is for undefined, so a value of 0 is still shown.
  if (!isShown || value === undefined) return null;
  return (
    <div className="gc-value" dir="ltr">
      = {formatValue(value)}
    </div>
  );
}
