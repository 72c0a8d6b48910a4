import { memo } from "react";
import { useLanguage } from "../../ui/services/texts.ts";
import { readLine } from "../analysis/index.ts";
import { type GraphNode, partsOf } from "../language/index.ts";
import { MathNodeHtml } from "./MathNodeHtml.tsx";
import "./mathExpr.css";

const none: ReadonlySet<string> = new Set();

/**
 * Whether a line can only be written as it was typed: a browser breaks at hundreds of fractions or powers in each other.
 * Terms and factors in a row are nested as well, each in the one behind it.
 */
function isNestedTooDeep(node: GraphNode, boxes = 50, terms = 200): boolean {
  const inner = partsOf(node);
  if (inner.length === 0) return false;
  const isInRow = node.k === "bin" && "+-*".includes(node.op);
  const [boxesLeft, termsLeft] = isInRow ? [boxes, terms - 1] : [boxes - 1, terms];
  if (boxesLeft < 0 || termsLeft < 0) return true;
  return inner.some((part) => isNestedTooDeep(part, boxesLeft, termsLeft));
}

export interface MathExprProps {
  readonly text: string;
  /** The document's own functions, so that f(x) isn't read as a product. */
  readonly userFns?: ReadonlySet<string>;
  readonly className?: string;
}

/** A line of the list as typeset mathematics; as it was typed where it can't be read, or only in one line. */
export const MathExpr = memo(function MathExpr({ text, userFns = none, className }: MathExprProps) {
  useLanguage();
  const { node } = readLine(text, userFns);
  return (
    <span className={className ? `gm ${className}` : "gm"} dir="ltr">
      {node && !isNestedTooDeep(node) ? <MathNodeHtml node={node} /> : <span className="gm-raw">{text}</span>}
    </span>
  );
});
