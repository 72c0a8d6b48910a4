import { KeySequence } from "../keypad/index.ts";
import { componentOnDemand } from "../ui/page/index.ts";
import { splitManualText, texToPlain } from "./manualText.ts";

/** The typesetter is large, and most texts hold no formula. */
export const Formula = componentOnDemand(
  async () => (await import("../ui/math/TexMath.tsx")).TexMath,
  ({ latex }) => texToPlain(latex),
);

export interface ManualRichTextProps {
  readonly model: string;
  readonly text: string;
}

/** Keeps a line from beginning with the comma that follows a key. */
const wordJoiner = "\u2060";

/** A text of a manual with its keys and formulas. */
export function ManualRichText({ model, text }: ManualRichTextProps) {
  return (
    <span lang="en">
      {splitManualText(text).map((span, index) => {
        if ("text" in span)
          return index > 0 && /^[.,:;!?)]/.test(span.text) ? wordJoiner + span.text : span.text;
        if ("keys" in span) return <KeySequence key={index} model={model} keys={span.keys} />;
        return <Formula key={index} latex={span.math} className="hm-tex" />;
      })}
    </span>
  );
}
