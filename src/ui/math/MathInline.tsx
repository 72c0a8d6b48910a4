import { memo, type ReactNode } from "react";
import { withSpokenMinus } from "../../base/spokenMinus.ts";
import { prettifyMath } from "./prettifyMath.tsx";
import "./math.css";

type MathText = string | number | null | undefined;

/** Plain text is always a sound drawing, whatever a stored or received text holds. */
function prettifySafely(text: string): ReactNode {
  try {
    return prettifyMath(text);
  } catch {
    return text;
  }
}

/** The drawing loses signs such as the slash of a fraction, so a listener hears the text as it was written. */
function listenersText(text: string) {
  const heard = withSpokenMinus(text);
  return heard !== text || /[/^_√]|\[\s*\[/.test(text) ? ({ role: "img", "aria-label": heard } as const) : {};
}

/** A text with its math laid out; it may wrap between operands. */
export const MathInline = memo(function MathInline({ children }: { readonly children?: MathText }) {
  const text = String(children ?? "");
  return (
    <span className="math-inline" {...listenersText(text)}>
      {prettifySafely(text)}
    </span>
  );
});

export interface MathDisplayProps {
  readonly children?: MathText;
  readonly className?: string;
}

/** The same as a block of its own, slightly larger. */
export const MathDisplay = memo(function MathDisplay({ children, className = "" }: MathDisplayProps) {
  const text = String(children ?? "");
  return (
    <div className={`math-display ${className}`.trim()} {...listenersText(text)}>
      {prettifySafely(text)}
    </div>
  );
});
