/*
 * Draws one state of a derivation as formulas and gives it a spoken label. The state is split into
 * lines, each line becomes a tree of nodes, and markedLines marks the changed part before anything
 * is drawn. draw then walks the tree: rows go through drawRow and drawItems, which see to
 * brackets, spacing and the places where a line may break, and text ends in drawText. A state that
 * is only true or false skips all this and becomes a sentence.
 */
import { Fragment, type ReactNode } from "react";
import { boundedSign, type MathNode } from "../../../base/mathNode.ts";
import type { Expr } from "../../../cas/index.ts";
import { markFocus, stepLines, stepMath } from "../../../cas/steps/index.ts";
import {
  BoundedView,
  FractionView,
  fitWidth,
  OperatorView,
  RadicalView,
  ScriptView,
} from "../../math/index.ts";
import { translate } from "../../services/texts.ts";
import { spokenMath } from "./spokenMath.ts";

const operators = new Set(["+", "-", "=", "±", "·", "≤", "≥", "≠", "<", ">"]);

/** True and false stand for solution sets. */
export function solutionSentence(value: boolean): string {
  return translate(value ? "steps.allSolutions" : "steps.noSolution");
}

function spokenText(state: Expr): string {
  if (state.k === "bool") return solutionSentence(state.v);
  return stepLines(state)
    .map((line) => spokenMath(stepMath(line)))
    .join("; ");
}

const withMinus = (text: string): string => text.replaceAll("-", "−");

function drawText(text: string, isSpaced: boolean): ReactNode {
  // The lookup comes before the minus is replaced, since the set holds the plain hyphen and
  // wouldn't know the typographic sign.
  if (operators.has(text)) {
    const sign = withMinus(text);
    return isSpaced && sign !== "·" ? <OperatorView sign={sign} /> : sign;
  }
  if (text === " or ") return <span className="steps-word">{translate("steps.or")}</span>;
  if (text === " and ") return <span className="steps-word">,</span>;
  // The group in the pattern makes split keep the signs, so they land at the odd places: "x→3"
  // becomes "x", "→", "3", and only the arrow is drawn as an operator.
  return text
    .split(/([=→])/)
    .map((run, index) =>
      index % 2 === 1 ? (
        <OperatorView key={index} sign={run} />
      ) : (
        <Fragment key={index}>{withMinus(run)}</Fragment>
      ),
    );
}

function isEmpty(node: MathNode): boolean {
  // A row counts as empty when all its parts do, so a row without parts is empty too.
  return typeof node === "string" ? node === "" : node.t === "row" && node.c.every(isEmpty);
}

/**
 * An empty part, such as a missing numerator, leaves a visible slot instead of collapsing.
 */
const drawOrSlot = (node: MathNode): ReactNode =>
  isEmpty(node) ? <span className="mslot" /> : <span className="steps-unbroken">{draw(node, false)}</span>;

const isBracket = (node: MathNode | undefined): boolean =>
  typeof node === "object" && node.t === "row" && node.c[0] === "(";

/**
 * A long line may go on below, but only before an operator, and before a dot only in front of a bracket. The x of
 * x = … keeps its equals sign.
 */
function mayBreakBefore(items: readonly MathNode[], place: number): boolean {
  const item = items[place]!;
  if (typeof item !== "string" || !operators.has(item)) return false;
  // In x = 4 the sign is at place 1 after a plain text, so the line holds together. After a
  // fraction, or further along as in 2·x = 4, it may break.
  if (item === "=") return place > 1 || typeof items[0] !== "string";
  return item !== "·" || isBracket(items[place + 1]);
}

/** Brackets grow with what is higher than a line. */
function isTall(node: MathNode): boolean {
  if (typeof node === "string") return false;
  if (node.t === "frac") return true;
  if (node.t === "row") return node.c.some(isTall);
  // Looks only at the content or the base. A fraction in an exponent or in the index of a root
  // doesn't make the brackets grow.
  return "c" in node ? isTall(node.c) : "b" in node && isTall(node.b);
}

function drawBracket(items: readonly MathNode[]): ReactNode {
  if (!items.some(isTall)) return <span className="steps-bracket">({drawItems(items)})</span>;
  return (
    <span className="steps-bracket is-tall">
      <span className="steps-paren" />
      <span className="steps-bracket-body">{drawItems(items)}</span>
      <span className="steps-paren is-closing" />
    </span>
  );
}

/** A row ends with its bracket: (x + 1), or ln(x). */
function drawRow(items: readonly MathNode[]): ReactNode {
  const open = items.indexOf("(");
  const inside = items.slice(open + 1, -1);
  // For ln(x), open is 1 and inside is just x: the name is drawn first, then the bracket. Without
  // a closing bracket at the end, or with a second opening one in the same row, as in (x+1)·(x-2),
  // the row is drawn flat, because the first and the last bracket may not belong together.
  if (open < 0 || items.at(-1) !== ")" || inside.includes("(")) return drawItems(items);
  return (
    <>
      {drawItems(items.slice(0, open))}
      {drawBracket(inside)}
    </>
  );
}

/** Each solution with the "or" before it: a line breaks there first. */
function drawAlternatives(items: readonly MathNode[]): ReactNode {
  // For x = 2 or x = 3 in one row of seven items the starts are 0 and 3, so the second part begins
  // with its "or". The parts are drawn item by item with draw: drawItems would find that "or"
  // again and come back here without end.
  const starts = items.flatMap((item, index) => (index === 0 || item === " or " ? [index] : []));
  return starts.map((start, index) => (
    <Fragment key={start}>
      {index > 0 && <wbr />}
      <span className="steps-alternative">
        {items.slice(start, starts[index + 1]).map((item, place) => (
          <Fragment key={place}>{draw(item, false)}</Fragment>
        ))}
      </span>
    </Fragment>
  ));
}

function drawItems(items: readonly MathNode[]): ReactNode {
  if (items.includes(" or ")) return drawAlternatives(items);
  return items.map((item, index) => {
    const before = items[index - 1];
    // A sign at the start, after an opening bracket or after a comma belongs to its number, as in
    // (-2). It gets no operator spacing, and no line breaks before it.
    const isSpaced = before !== undefined && before !== "(" && before !== ",";
    return (
      <Fragment key={index}>
        {isSpaced && mayBreakBefore(items, index) && <wbr />}
        {draw(item, isSpaced)}
      </Fragment>
    );
  });
}

function draw(node: MathNode, isSpaced: boolean): ReactNode {
  if (typeof node === "string") return drawText(node, isSpaced);
  switch (node.t) {
    case "row":
      return drawRow(node.c);
    case "hl":
      return <span className="steps-hl">{draw(node.c, isSpaced)}</span>;
    case "frac":
      return <FractionView num={drawOrSlot(node.n)} den={drawOrSlot(node.d)} />;
    case "sup":
      return <ScriptView base={drawOrSlot(node.b)} sup={drawOrSlot(node.e)} />;
    case "sub": {
      // Bounds written as subscript and superscript arrive as nested nodes. They have to be
      // recognized here, or a sign with its limits would be drawn like a letter with an index.
      const bounded = boundedSign(node);
      if (bounded) {
        const sign = typeof bounded.sign === "string" ? bounded.sign : draw(bounded.sign, false);
        return (
          <BoundedView sign={sign} upper={draw(bounded.upper, false)} lower={draw(bounded.lower, false)} />
        );
      }
      return <ScriptView base={drawOrSlot(node.b)} sub={drawOrSlot(node.s)} />;
    }
    case "sqrt":
      return <RadicalView body={drawOrSlot(node.c)} />;
    case "root":
      return <RadicalView index={drawOrSlot(node.i)} body={drawOrSlot(node.c)} />;
    case "abs":
      return <span className="mabs">{drawOrSlot(node.c)}</span>;
    case "cursor":
      // A cursor has no place in a finished derivation, so it leaves no trace.
      return null;
  }
}

export interface StepMathProps {
  readonly expression: Expr;
  /** The part that changed. */
  readonly focus?: Expr;
  /** The state that it changed from. */
  readonly before?: Expr;
  readonly className?: string;
}

/** The lines of a state with the changed part marked once, where it is found first. */
function markedLines({ expression, focus, before }: StepMathProps): readonly MathNode[] {
  const lines = stepLines(expression).map(stepMath);
  // True and false are shown as a sentence, so there is no formula to look for.
  const target = focus && focus.k !== "bool" ? stepMath(focus) : null;
  // A single character would be marked in a line that has nothing to do with the step.
  const isVague = lines.length > 1 && typeof target === "string" && target.length === 1;
  // With two equations a focus of just x marks nothing, but in a state of one line it is still
  // marked.
  if (target === null || isVague) return lines;
  const oldLines = before ? stepLines(before).map(stepMath) : [];
  for (const [index, line] of lines.entries()) {
    // Each line is compared with the old line at the same place, which is undefined if the earlier
    // state had fewer lines. The search ends at the first line that could be marked.
    const marked = markFocus(line, target, oldLines[index]);
    if (marked) return lines.map((other, i) => (i === index ? marked : other));
  }
  return lines;
}

/** One state of a derivation. */
export function StepMath(props: StepMathProps) {
  const { expression, className = "" } = props;
  if (expression.k === "bool")
    return <span className={`steps-math steps-bool ${className}`}>{solutionSentence(expression.v)}</span>;
  // The formula is one image to a screen reader: the label says it, and the drawn lines are hidden
  // so that they aren't read as loose characters. The label's words for mathematics are English,
  // whatever the language of the page.
  return (
    <span
      ref={fitWidth}
      className={`steps-math ${className}`}
      role="img"
      aria-label={spokenText(expression)}
      lang="en"
    >
      {markedLines(props).map((line, index) => (
        <span key={index} className="steps-line" aria-hidden="true">
          {draw(line, false)}
        </span>
      ))}
    </span>
  );
}
