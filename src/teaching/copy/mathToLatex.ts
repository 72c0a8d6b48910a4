import { boundedSign, type MathNode } from "../../base/mathNode.ts";
import { rootLatex, symbolsToLatex } from "./latexSymbols.ts";

export function isBlankMath(node: MathNode): boolean {
  if (typeof node === "string") return node === "";
  return node.t === "cursor" || (node.t === "row" && node.c.every(isBlankMath));
}

/** Signs whose limits LaTeX sets above and below them. */
const seriesSigns: Readonly<Record<string, string>> = { Σ: "\\sum", Π: "\\prod" };

const signLatex = (sign: MathNode): string =>
  (typeof sign === "string" && seriesSigns[sign]) || mathToLatex(sign);

const content = (node: MathNode): string => (isBlankMath(node) ? "" : mathToLatex(node));
const braced = (node: MathNode): string => `{${content(node)}}`;

const inRow = (node: MathNode): readonly MathNode[] =>
  typeof node === "object" && node.t === "row" ? node.c.flatMap(inRow) : [node];

/** The parts of a row; a name or a number such as 3ᴇ5 that was typed sign by sign is one of them. */
function partsOf(node: MathNode): readonly MathNode[] {
  const parts: MathNode[] = [];
  for (const part of inRow(node)) {
    const before = parts.at(-1);
    const isSign = typeof part === "string" && /^(?:.|\d+)$/u.test(part);
    const goesOn = isSign && typeof before === "string" && /(?:[a-z][a-z(]|\dᴇ|ᴇ-?\d*)$/.test(before + part);
    if (goesOn) parts[parts.length - 1] = `${before}${part}`;
    else parts.push(part);
  }
  return parts;
}

const opensGroup = (node: MathNode | undefined): boolean =>
  typeof node === "object" && node.t === "sup" && inRow(node.b)[0] === "(";

/** In cos(x)² the power holds the parentheses, without which cos would be three letters. */
const partLatex = (part: MathNode, i: number, parts: readonly MathNode[]): string =>
  typeof part === "string" && opensGroup(parts[i + 1])
    ? symbolsToLatex(`${part}(`).slice(0, -1)
    : mathToLatex(part);

/** LaTeX of laid-out math; callers tidy its white space. */
export function mathToLatex(node: MathNode): string {
  if (typeof node === "string") return symbolsToLatex(node);
  switch (node.t) {
    case "row":
      return partsOf(node).map(partLatex).join("");
    case "frac":
      return `\\frac${braced(node.n)}${braced(node.d)}`;
    case "sup":
      return `${braced(node.b)}^${braced(node.e)}`;
    case "sub": {
      const bounded = boundedSign(node);
      if (bounded) return `${signLatex(bounded.sign)}_${braced(bounded.lower)}^${braced(bounded.upper)}`;
      return `${braced(node.b)}_${braced(node.s)}`;
    }
    case "sqrt":
      return `\\sqrt${braced(node.c)}`;
    case "root":
      return rootLatex(mathToLatex(node.i), content(node.c));
    case "abs":
      return `\\left|${mathToLatex(node.c)}\\right|`;
    case "hl":
      return mathToLatex(node.c);
    case "cursor":
      return "";
  }
}
