/*
 * Shows a manual's text with its keys drawn as keys and its formulas typeset. The text is split
 * into spans of plain text, keys or math, each rendered in its own way. Punctuation right after a
 * key or formula is moved into that span's wrapper, so the two branches below must agree on which
 * marks have moved.
 */
import { KeySequence } from "../keypad/index.ts";
import { WholeFormulas } from "../ui/math/WholeFormulas.tsx";
import { componentOnDemand } from "../ui/page/index.ts";
import { splitManualText, texToPlain } from "./manualText.ts";
import "./manualRichText.css";

/** The typesetter is large, and most texts hold no formula. */
export const Formula = componentOnDemand(
  async () => (await import("../ui/math/TexMath.tsx")).TexMath,
  ({ latex }) => texToPlain(latex),
);

export interface ManualRichTextProps {
  readonly model: string;
  readonly text: string;
}

const closingMarks = /^[.,:;!?)]+/;

/** A text of a manual with its keys and formulas. */
export function ManualRichText({ model, text }: ManualRichTextProps) {
  const spans = splitManualText(text);
  return (
    <span lang="en">
      {spans.map((span, index) => {
        // Marks at the start of a later text were already shown with the span before it, so they
        // are cut here. The first text has no span before it and keeps its own.
        if ("text" in span)
          return (
            <WholeFormulas key={index}>
              {index > 0 ? span.text.replace(closingMarks, "") : span.text}
            </WholeFormulas>
          );
        const next = spans[index + 1];
        // Looks ahead for those marks. If a key is followed by "), then", the key's wrapper takes
        // ")," and the text goes on with " then". At the end of the text, or before another key,
        // there are none.
        const marks = next && "text" in next ? closingMarks.exec(next.text)?.[0] : undefined;
        return (
          <span key={index} className="hm-with-marks">
            {"keys" in span ? <KeySequence model={model} keys={span.keys} /> : <Formula latex={span.math} />}
            {marks}
          </span>
        );
      })}
    </span>
  );
}
