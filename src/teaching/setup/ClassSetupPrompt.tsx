/*
 * Shows a student what a class setup would change and asks for a yes or no. `changesOf` turns the
 * setup into one sentence for each change, and the two buttons report the answer through the
 * callbacks. Nothing is applied here, so the caller has to act on the answer and take the prompt
 * away.
 */
import { useEffect, useRef } from "react";
import { WholeFormulas } from "../../ui/math/WholeFormulas.tsx";
import { modelName } from "../../ui/services/modelNames.ts";
import { punctuation, translate } from "../../ui/services/texts.ts";
import type { ClassSetup } from "./classSetup.ts";
import "./classSetup.css";

export interface ClassSetupPromptProps {
  readonly setup: ClassSetup;
  readonly onAccept: () => void;
  readonly onDismiss: () => void;
}

/** Everything that the setup would change, so that the person knows what they agree to. */
function changesOf({ model, graph, exam, pixelGraph }: ClassSetup): string[] {
  // A part that the setup lacks gets no line. `pixelGraph` is compared with undefined since false
  // is a change too: it gives the line that ends in "off". The texts also serve as the list's
  // keys, so no two may be alike.
  return [
    translate("teacher.apply.model", { model: modelName(model) }),
    ...(graph ? [translate("teacher.apply.graph", { n: graph.fns.length })] : []),
    ...(exam ? [translate("teacher.apply.exam", { preset: translate(`exam.preset.${exam.preset}`) })] : []),
    ...(pixelGraph === undefined
      ? []
      : [
          `${translate("settings.pixelGraph")}${punctuation().colon}${translate(pixelGraph ? "exam.on" : "exam.off")}`,
        ]),
  ];
}

/** Asks a student whether to take over what the teacher has prepared. */
export function ClassSetupPrompt({ setup, onAccept, onDismiss }: ClassSetupPromptProps) {
  const accept = useRef<HTMLButtonElement>(null);
  // Runs once, after the button is in the page, so a later render doesn't pull the focus back.
  useEffect(() => accept.current?.focus(), []);
  return (
    <div className="setup-prompt">
      {setup.title && (
        <strong dir="auto">
          <WholeFormulas>{setup.title}</WholeFormulas>
        </strong>
      )}
      <ul>
        {changesOf(setup).map((change) => (
          <li key={change}>{change}</li>
        ))}
      </ul>
      <p>{translate("teacher.apply.note")}</p>
      <div className="setup-buttons">
        <button type="button" className="btn" onClick={onDismiss}>
          {translate("teacher.apply.no")}
        </button>
        <button ref={accept} type="button" className="btn primary" onClick={onAccept}>
          {translate("teacher.apply.yes")}
        </button>
      </div>
    </div>
  );
}
