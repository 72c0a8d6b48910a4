import { memo } from "react";
import { useLanguage } from "../../ui/services/texts.ts";
import { readLine } from "../analysis/index.ts";
import { MathNodeHtml } from "./MathNodeHtml.tsx";
import "./mathExpr.css";

const none: ReadonlySet<string> = new Set();

export interface MathExprProps {
  readonly text: string;
  /** The document's own functions, so that f(x) isn't read as a product. */
  readonly userFns?: ReadonlySet<string>;
  readonly className?: string;
}

/** A line of the list as typeset mathematics; a text that can't be read, as it was typed. */
export const MathExpr = memo(function MathExpr({ text, userFns = none, className }: MathExprProps) {
  useLanguage();
  const { node } = readLine(text, userFns);
  return (
    <span className={className ? `gm ${className}` : "gm"} dir="ltr">
      {node ? <MathNodeHtml node={node} /> : <span className="gm-raw">{text}</span>}
    </span>
  );
});
