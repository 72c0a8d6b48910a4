/*
 * Draws a tree of math nodes as nested spans that the style sheet lays out. MathNodeView first
 * derives the spoken sentence, then renderMathNode walks down the tree and passes finished parts
 * to the views for fractions, radicals, scripts and bounds. Those views take any React content and
 * know nothing of nodes. Empty operands become slots, and a tree that is nested too deep is shown
 * as plain text.
 */
import type { ReactNode } from "react";
import { boundedSign, type MathNode } from "../../base/mathNode.ts";
import { mathNodeSpeech } from "./mathNodeSpeech.ts";
import { mathNodeText } from "./mathNodeText.ts";
import { isNestedTooDeep } from "./nesting.ts";
import "./math.css";

export interface FractionViewProps {
  readonly num: ReactNode;
  readonly den: ReactNode;
}

export function FractionView({ num, den }: FractionViewProps) {
  return (
    <span className="mfrac">
      <span className="mfrac-num">{num}</span>
      <span className="mfrac-den">{den}</span>
    </span>
  );
}

export interface RadicalViewProps {
  readonly body: ReactNode;
  readonly index?: ReactNode;
}

/**
 * The sign is an SVG without a fixed aspect ratio, so it can stretch to the height of its body
 * while the body sets the size.
 */
export function RadicalView({ body, index }: RadicalViewProps) {
  return (
    <span className="msqrt">
      {index !== undefined && <span className="msqrt-index">{index}</span>}
      <span className="msqrt-sign" aria-hidden="true">
        <svg viewBox="0 0.3 14 15.7" preserveAspectRatio="none" aria-hidden="true">
          <polyline points="0.7,9.5 4,15 7.2,0.3" />
        </svg>
      </span>
      <span className="msqrt-body">{body}</span>
    </span>
  );
}

/** A base with a small raised or lowered part. */
export function ScriptView({ base, sup, sub }: { base: ReactNode; sup?: ReactNode; sub?: ReactNode }) {
  // Tests for undefined and not for truth, so a raised 0 is still drawn.
  return (
    <span className="mscript">
      {base}
      {sup !== undefined && <span className="msup">{sup}</span>}
      {sub !== undefined && <span className="msub">{sub}</span>}
    </span>
  );
}

/** A big sign with its limits: those of a sum stand above and below it, those of an integral behind it. */
export function BoundedView({ sign, upper, lower }: Record<"sign" | "upper" | "lower", ReactNode>) {
  // Compares with a bare string. This works because drawText returns text without operators
  // unchanged; if it wrapped the sign in an element, a sum would be laid out like an integral.
  if (sign === "Σ" || sign === "Π") {
    return (
      <span className="mseries">
        <span className="mbound">{upper}</span>
        <span className="mseries-sign">{sign}</span>
        <span className="mbound">{lower}</span>
      </span>
    );
  }
  return (
    <span className="mscript">
      {sign}
      <span className="mbounds">
        <span className="mbound">{upper}</span>
        <span className="mbound">{lower}</span>
      </span>
    </span>
  );
}

export function OperatorView({ sign }: { readonly sign: string }) {
  return <span className="mop">{sign}</span>;
}

/**
 * The group makes split keep the operators: "x:=2" gives "x", ":=" and "2". The optional colon
 * comes first so that ":=" stays one sign. Without the g flag, test keeps no position between
 * calls.
 */
const operators = /(:?=|[×÷±≤≥≠≈→])/;

function drawText(text: string): ReactNode {
  const runs = text.split(operators);
  if (runs.length === 1) return text;
  return runs.map((run, index) => (operators.test(run) ? <OperatorView key={index} sign={run} /> : run));
}

/**
 * A row is empty when all its parts are, which includes a row without parts. A cursor does not
 * count as empty, so an operand that holds only the cursor shows it instead of a slot.
 */
function isEmpty(node: MathNode): boolean {
  if (typeof node === "string") return node === "";
  return node.t === "row" && node.c.every(isEmpty);
}

/**
 * Used for operands, where an empty one would otherwise leave nothing to see.
 */
function drawOrSlot(node: MathNode): ReactNode {
  return isEmpty(node) ? <span className="mslot" aria-hidden="true" /> : renderMathNode(node);
}

/** The cursor stays the same element while someone types before it: replacing it would lay out more of the line. */
function drawRow(children: readonly MathNode[]): ReactNode[] {
  const cursor = children.findIndex((child) => typeof child === "object" && child.t === "cursor");
  return children.map((child, index) => {
    // Parts behind the cursor are numbered as if it were not there. In a, cursor, b the keys are
    // 0, "cursor", 1; after an x is typed before it they are 0, 1, "cursor", 2. Moving the cursor
    // therefore leaves the keys of the other parts as they were.
    const place = cursor >= 0 && index > cursor ? index - 1 : index;
    return <span key={index === cursor ? "cursor" : place}>{renderMathNode(child)}</span>;
  });
}

/**
 * Calls itself once for each level of the tree, so its caller checks the depth first.
 */
function renderMathNode(node: MathNode): ReactNode {
  if (typeof node === "string") return drawText(node);
  switch (node.t) {
    case "row":
      return <span className="mrow">{drawRow(node.c)}</span>;
    case "frac":
      return <FractionView num={drawOrSlot(node.n)} den={drawOrSlot(node.d)} />;
    case "sup":
      return <ScriptView base={drawOrSlot(node.b)} sup={drawOrSlot(node.e)} />;
    case "sub": {
      // A subscript node may stand for a big sign with two limits; only when it does not is it
      // drawn as an ordinary subscript.
      const bounded = boundedSign(node);
      if (bounded) {
        const { sign, lower, upper } = bounded;
        return <BoundedView sign={drawOrSlot(sign)} upper={drawOrSlot(upper)} lower={drawOrSlot(lower)} />;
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
      return <span className="mcursor" aria-hidden="true" />;
    // Has no drawing of its own; inside a row its span stays empty.
    case "hl":
      return null;
  }
}

export interface MathNodeViewProps {
  readonly node: MathNode;
  readonly className?: string;
}

/** Draws laid-out math in the surrounding font; screen readers hear it as one sentence. */
export function MathNodeView({ node, className = "" }: MathNodeViewProps) {
  // The speech is made from the whole node before the depth is checked, so a tree shown as plain
  // text still gets its spoken name.
  const speech = mathNodeSpeech(node);
  // A picture without a name would be announced as just that.
  const access = speech
    ? ({ role: "img", "aria-label": speech, lang: "en" } as const)
    : ({ "aria-hidden": true } as const);
  // The role of an image makes the label replace the nested spans, which would otherwise be read
  // piece by piece.
  return (
    <span className={`math-node ${className}`.trim()} {...access}>
      {isNestedTooDeep(node) ? mathNodeText(node) : renderMathNode(node)}
    </span>
  );
}
