/*
 * Draws a calculator's stack as columns, one for each key pressed, with arrows between them and
 * marks on the levels that changed. The whole figure counts as one image, so its label puts the
 * steps into words. Stacks are stored from the lowest level up but drawn from the highest down.
 */
import { Fragment } from "react";
import { ManualRichText } from "../ManualRichText.tsx";
import { manualPlainText } from "../manualText.ts";
import type { StackDiagram as StackRecord } from "../records.ts";

/** The stack-language model counts its levels, the others name them. */
const levelNames = (model: string): readonly string[] =>
  model === "hp48" ? ["1", "2", "3", "4"] : ["X", "Y", "Z", "T"];

/**
 * Indexes into both the names and a stack, so that X or 1, at index 0, stands at the bottom.
 */
const topToBottom = [3, 2, 1, 0];

export interface StackDiagramProps {
  readonly model: string;
  readonly diagram: StackRecord;
}

/**
 * Speaks the lowest two levels of each step. For hp15c, ENTER after 3 becomes "ENTER: X=3, Y=3",
 * and an empty level is read as a dash.
 */
function spoken(model: string, { steps }: StackRecord): string {
  const [first, second] = levelNames(model);
  const written = (text: string | undefined) => (text ? manualPlainText(model, text) : "–");
  return steps
    .map(
      ({ key, stack }) =>
        `${manualPlainText(model, key)}: ${first}=${written(stack[0])}, ${second}=${written(stack[1])}`,
    )
    .join("; ");
}

/** The stack after each key, side by side. */
export function StackDiagram({ model, diagram }: StackDiagramProps) {
  const names = levelNames(model);
  const { steps } = diagram;
  return (
    <div className="hm-stack" role="img" aria-label={spoken(model, diagram)}>
      <div>
        <span className="hm-stack-key" />
        {topToBottom.map((level) => (
          <span key={level} className="hm-stack-name">
            {names[level]}
          </span>
        ))}
      </div>
      {steps.map(({ key, stack }, index) => {
        // Undefined for the first step, which therefore gets no arrow and no change marks.
        const before = steps[index - 1]?.stack;
        return (
          <Fragment key={index}>
            {before && <span aria-hidden="true">→</span>}
            <div>
              <span className="hm-stack-key">
                <ManualRichText model={model} text={key} />
              </span>
              {topToBottom.map((level) => {
                const text = stack[level] ?? "";
                // A missing level equals an empty one. When ENTER turns 3 and empty into 3 and 3,
                // only the second level is marked.
                const isChanged = before !== undefined && (before[level] ?? "") !== text;
                const look = [level === 0 && "x", isChanged && "chg"].filter(Boolean).join(" ");
                return (
                  <span key={level} className={look || undefined}>
                    {text === "" ? "\u00a0" : <ManualRichText model={model} text={text} />}
                  </span>
                );
              })}
            </div>
          </Fragment>
        );
      })}
    </div>
  );
}
