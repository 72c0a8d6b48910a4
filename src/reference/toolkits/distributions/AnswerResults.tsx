/*
 * Renders an answer as either its error note or its one result row with an optional hint;
 * returning early on an error is what lets the rest read row and hint.
 */
import { labText } from "../../strings/labText.ts";
import { ErrorNote, FormulaResults, type OnCalculate } from "../../widgets/index.ts";
import type { Answer } from "./answers.ts";

export interface AnswerResultsProps {
  readonly answer: Answer;
  readonly onCalculate?: OnCalculate;
}

export function AnswerResults({ answer, onCalculate }: AnswerResultsProps) {
  if ("error" in answer) return <ErrorNote>{labText(answer.error)}</ErrorNote>;
  const { row, hint } = answer;
  return (
    <>
      <FormulaResults items={[row]} onCalculate={onCalculate} />
      {hint && <p className="lab-note">{labText(hint)}</p>}
    </>
  );
}
