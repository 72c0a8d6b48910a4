import { Fragment, type ReactNode } from "react";
import { FractionView, OperatorView, RadicalView, ScriptView } from "./MathNodeView.tsx";
import { dropSpaces, type MathToken, matrixRows, type OperandToken, tokenizeMath } from "./mathTokens.ts";

/** More fractions, scripts or brackets in each other are written in one line: a browser gives up on hundreds of boxes. */
const deepestNesting = 24;

/** Lays out an inner text, one level deeper. */
type Render = (text: string) => ReactNode;
type Piece = Extract<MathToken, { k: "operand" | "el" }>;

function isPiece(token: MathToken | undefined): token is Piece {
  return token?.k === "operand" || token?.k === "el";
}

function MatrixView({
  rows,
  render,
}: {
  readonly rows: readonly (readonly string[])[];
  readonly render: Render;
}) {
  return (
    <span className="mmatrix">
      <span className="mmatrix-cells" style={{ gridTemplateColumns: `repeat(${rows[0]?.length}, auto)` }}>
        {rows.flat().map((cell, index) => (
          <span key={index}>{render(cell)}</span>
        ))}
      </span>
    </span>
  );
}

function drawMatrix(operand: OperandToken, render: Render): ReactNode {
  const rows = operand.open === "[" ? matrixRows(operand.src) : null;
  return rows && MatrixView({ rows, render });
}

/** With its brackets, as a base, a numerator or on its own. */
function drawWhole(piece: Piece, render: Render): ReactNode {
  if (piece.k === "el") return piece.el;
  if (!piece.group) return piece.src;
  return (
    drawMatrix(piece, render) ?? (
      <span className="mgroup">
        {piece.open}
        {render(piece.src)}
        {piece.close}
      </span>
    )
  );
}

/** Without its brackets, as an exponent or under a radical. */
function drawInner(piece: Piece, render: Render): ReactNode {
  if (piece.k === "el") return piece.el;
  if (!piece.group) return piece.src;
  return drawMatrix(piece, render) ?? render(piece.src);
}

/** A number or a name with its marks, which a root ends behind: √3π is π times the root of 3. */
const leadingRadicand = /^[-−]?(?:[\d.,]+(?:ᴇ[-−⁻]?\d+)?|[π∞]|(?:(?!π)[\p{L}\p{M}\d])+)(?:⁻¹|[²³!%°])*/u;

function applyRadicals(tokens: readonly MathToken[], render: Render): MathToken[] {
  const result: MathToken[] = [];
  for (let index = 0; index < tokens.length; index += 1) {
    const token = tokens[index] as MathToken;
    const next = tokens[index + 1];
    if (token.k === "sqrt" && next?.k === "operand") {
      const radicand = (!next.group && leadingRadicand.exec(next.src)?.[0]) || next.src;
      result.push({ k: "el", el: <RadicalView body={drawInner({ ...next, src: radicand }, render)} /> });
      if (radicand !== next.src) result.push({ k: "operand", src: next.src.slice(radicand.length) });
      index += 1;
    } else {
      result.push(token);
    }
  }
  return result;
}

/** A signed number or name at the start of an exponent: in x^2y only the 2 is raised. */
const leadingAtom = /^[-−]?(?:\d+(?:,\d{3})*(?:\.\d+)?|\.\d+|(?:[A-Za-z∞]|\p{Script=Greek})[A-Za-z]*\d*)/u;

interface Exponent {
  readonly drawn: ReactNode;
  /** How many tokens it takes. */
  readonly length: number;
  readonly rest?: MathToken;
}

function readExponent(piece: Piece, next: MathToken | undefined, render: Render): Exponent {
  const src = piece.k === "operand" && !piece.group ? piece.src : undefined;
  const atom = src && leadingAtom.exec(src)?.[0];
  if (!src || !atom) return { drawn: drawInner(piece, render), length: 1 };
  if (atom.length < src.length) {
    return { drawn: atom, length: 1, rest: { k: "operand", src: src.slice(atom.length) } };
  }
  if (/\p{L}$/u.test(atom) && next?.k === "operand" && next.open === "(") {
    const drawn = (
      <>
        {atom}
        {drawWhole(next, render)}
      </>
    );
    return { drawn, length: 2 };
  }
  return { drawn: atom, length: 1 };
}

/** The end of a name: in m_1·x only the 1 is lowered. */
const leadingIndex = /^[\p{L}\p{M}\p{Nd}]+(?:\.\d+)?/u;

/** The base with its subscript, then what follows in the same run. */
function lower(base: Piece, script: Piece, render: Render): MathToken[] {
  const src = script.k === "operand" && !script.group ? script.src : "";
  const index = leadingIndex.exec(src)?.[0] ?? src;
  const el = <ScriptView base={drawWhole(base, render)} sub={index || drawInner(script, render)} />;
  const rest: MathToken[] = index === src ? [] : [{ k: "operand", src: src.slice(index.length) }];
  return [{ k: "el", el }, ...rest];
}

/** In x_1^2 the exponent belongs to x_1, not to the 1. */
function closeSubscript(result: MathToken[], render: Render): void {
  const [base, under, script] = result.slice(-3);
  if (!isPiece(base) || under?.k !== "under" || !isPiece(script)) return;
  result.splice(-3, 3, ...lower(base, script, render));
}

function applyScripts(tokens: readonly MathToken[], sign: "caret" | "under", render: Render): MathToken[] {
  const result: MathToken[] = [];
  for (let index = 0; index < tokens.length; index += 1) {
    const token = tokens[index] as MathToken;
    if (token.k === "caret") closeSubscript(result, render);
    const base = result.at(-1);
    const script = tokens[index + 1];
    if (token.k !== sign || !isPiece(base) || !isPiece(script)) {
      result.push(token);
      continue;
    }
    if (sign === "under") {
      result.splice(-1, 1, ...lower(base, script, render));
      index += 1;
    } else {
      const exponent = readExponent(script, tokens[index + 2], render);
      const el = <ScriptView base={drawWhole(base, render)} sup={exponent.drawn} />;
      result.splice(-1, 1, { k: "el", el });
      if (exponent.rest) result.push(exponent.rest);
      index += exponent.length;
    }
  }
  return result;
}

function drawRun(run: readonly Piece[], render: Render): ReactNode {
  return run.map((piece, index) => <Fragment key={index}>{drawWhole(piece, render)}</Fragment>);
}

function applyFractions(tokens: readonly MathToken[], render: Render): MathToken[] {
  const result: MathToken[] = [];
  for (let index = 0; index < tokens.length; index += 1) {
    const token = tokens[index] as MathToken;
    if (token.k !== "slash" || !isPiece(result.at(-1)) || !isPiece(tokens[index + 1])) {
      result.push(token);
      continue;
    }
    const numerator: Piece[] = [];
    for (let last = result.at(-1); isPiece(last); last = result.at(-1)) {
      numerator.unshift(last);
      result.pop();
    }
    const denominator: Piece[] = [];
    for (let next = tokens[index + 1]; isPiece(next); next = tokens[index + 1]) {
      denominator.push(next);
      index += 1;
    }
    const el = <FractionView num={drawRun(numerator, render)} den={drawRun(denominator, render)} />;
    result.push({ k: "el", el });
  }
  return result;
}

const plainSigns = { slash: "/", caret: "^", under: "_", sqrt: "√", space: " " } as const;

function drawToken(token: MathToken, render: Render): ReactNode {
  if (isPiece(token)) return drawWhole(token, render);
  if (token.k === "op") return <OperatorView sign={token.v} />;
  if (token.k === "comma") return <span className="mcomma">,</span>;
  return plainSigns[token.k];
}

/** How many fractions and scripts stand in each other, or brackets where those are too many. */
function nesting(text: string, brackets = 0): number {
  if (brackets > deepestNesting) return brackets;
  let deepest = 0;
  let signs = 0;
  let inside = 0;
  for (const token of dropSpaces(tokenizeMath(text))) {
    if (token.k === "op" || token.k === "space" || token.k === "comma") signs = inside = 0;
    // In a/b/c each fraction stands inside the next.
    else if (token.k === "slash" || token.k === "caret" || token.k === "under") signs += 1;
    else if (token.k === "operand" && token.group)
      inside = Math.max(inside, nesting(token.src, brackets + 1));
    deepest = Math.max(deepest, signs + inside);
  }
  return deepest;
}

function layOut(text: string): ReactNode {
  let tokens = dropSpaces(tokenizeMath(text));
  tokens = applyRadicals(tokens, layOut);
  tokens = applyScripts(tokens, "caret", layOut);
  tokens = applyScripts(tokens, "under", layOut);
  tokens = applyFractions(tokens, layOut);
  return tokens.map((token, index) => <Fragment key={index}>{drawToken(token, layOut)}</Fragment>);
}

/** Lays out a text such as (a+b)/2 in textbook style; what it can't lay out stays as it is. */
export function prettifyMath(text: string): ReactNode {
  return typeof text === "string" && nesting(text) <= deepestNesting ? layOut(text) : text;
}

/** Whether a text holds math that gains from being laid out. */
export function looksLikeMath(value: unknown): value is string {
  return (
    typeof value === "string" &&
    (/[=×÷√^±≤≥≠≈→⁰¹²³⁴-⁹₀-₉]/.test(value) || /[\d)\]]\s*\/\s*[\p{L}\d([]/u.test(value))
  );
}
