/*
 * Draws a computed value: a matrix as a grid, a list in braces, anything else as a single piece of
 * maths. Cells and items go through PlainValue too.
 */
import { Fragment } from "react";
import { type Expr, toMathNode } from "../../cas/index.ts";
import { MathNodeView } from "../../ui/math/index.ts";
import { tidyMathNode } from "./latex.ts";
import { inOwnWords } from "./ownWords.ts";

function PlainValue({ e }: { readonly e: Expr }) {
  // The words are translated last, so tidying never touches a translated text.
  return <MathNodeView node={inOwnWords(tidyMathNode(toMathNode(e)))} />;
}

/** A computed value; a matrix and a list get brackets that grow with them. */
export function ValueView({ e }: { readonly e: Expr }) {
  if (e.k === "mat") {
    // A matrix without rows counts as one column, because repeat() in CSS needs at least 1.
    const columns = e.rows[0]?.length ?? 1;
    return (
      <span className="mmatrix nb-value">
        <span className="mmatrix-cells" style={{ gridTemplateColumns: `repeat(${columns}, auto)` }}>
          {e.rows.flat().map((cell, index) => (
            <PlainValue key={index} e={cell} />
          ))}
        </span>
      </span>
    );
  }
  if (e.k !== "list")
    return (
      <span className="nb-value">
        <PlainValue e={e} />
      </span>
    );
  return (
    <span className="nb-value nb-list">
      {"{"}
      {e.a.map((item, index) => (
        <Fragment key={index}>
          {index > 0 && ", "}
          <PlainValue e={item} />
        </Fragment>
      ))}
      {"}"}
    </span>
  );
}
