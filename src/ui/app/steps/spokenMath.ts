/*
 * Turns a formula into speech that leaves no doubt about where its parts end. inWords rebuilds the
 * tree with words put in as text, calling itself for the parts, and withBounds and lowered handle
 * what has something written below it. The new tree then goes to mathNodeSpeech, which says the
 * nodes that were kept.
 */
import { type BoundedSign, boundedSign, type MathNode } from "../../../base/mathNode.ts";
import { nodeText } from "../../../cas/steps/index.ts";
import { mathNodeSpeech } from "../../math/index.ts";

const row = (...c: readonly MathNode[]): MathNode => ({ t: "row", c });

/** One number or letter, which needs no words for where it ends. */
const isSingle = (node: MathNode): boolean => /^-?[\p{L}\p{N}.]*$/u.test(nodeText(node));

function withBounds({ sign, lower, upper }: BoundedSign): MathNode {
  const range = row(" from ", inWords(lower), " to ", inWords(upper));
  // An integral from 0 to 3 becomes "integral from 0 to 3 of"; another sign is said first,
  // followed by its range.
  return sign === "∫" ? row(" integral", range, " of ") : row(inWords(sign), range, " ");
}

function lowered(base: MathNode, below: MathNode): MathNode {
  if (base === "log") return row(" log base ", inWords(below), " of ");
  // A row that ends with a bar is a value taken at a place: the bar is dropped and "at" is said
  // instead. Other bases stay ordinary subscripts.
  if (typeof base === "string" || base.t !== "row" || base.c.at(-1) !== "|")
    return { t: "sub", b: inWords(base), s: inWords(below) };
  return row(...base.c.slice(0, -1).map(inWords), " at ", inWords(below));
}

/** Says where a fraction, a root or an exponent ends: (x+1)/(x−1) isn't x + 1/x − 1. */
function inWords(node: MathNode): MathNode {
  if (typeof node === "string") return node.replace("∫", " integral of ").replace("→", " approaches ");
  switch (node.t) {
    case "row":
      return row(...node.c.map(inWords));
    case "frac": {
      const [n, d] = [inWords(node.n), inWords(node.d)];
      // The test looks at the original parts, because words already put in would make a part seem
      // long. So 6/8 stays a plain fraction, but (x+1)/2 gets its start and end.
      return isSingle(node.n) && isSingle(node.d)
        ? { t: "frac", n, d }
        : row(" start fraction ", n, " over ", d, " end fraction ");
    }
    case "sup": {
      const [b, e] = [inWords(node.b), inWords(node.e)];
      return isSingle(node.e) ? { t: "sup", b, e } : row(b, " to the power of ", e, " end power ");
    }
    case "sqrt": {
      const c = inWords(node.c);
      return isSingle(node.c) ? { t: "sqrt", c } : row(" square root of ", c, " end root ");
    }
    case "sub": {
      const bounded = boundedSign(node);
      if (bounded) return withBounds(bounded);
      // In the limit of x→3 the part below already reads "x approaches 3", as inWords replaces the
      // arrow.
      return node.b === "lim" ? row(" limit as ", inWords(node.s), " of ") : lowered(node.b, node.s);
    }
    case "abs":
      return { t: "abs", c: inWords(node.c) };
    default:
      return node;
  }
}

/** A displayed line as a screen reader says it. */
export const spokenMath = (node: MathNode): string => mathNodeSpeech(inWords(node));
