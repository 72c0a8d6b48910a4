import type { MathNode } from "../../base/mathNode.ts";
import { translate } from "../../ui/services/texts.ts";

type Word = "and" | "or";

const ownWord = (word: Word): string => translate(`steps.${word}`);

/** The words between conditions, as in x=3 and y=2, in the language of the page. */
export function inOwnWords(node: MathNode): MathNode {
  if (typeof node === "string") return node.replace(/^ (and|or) $/, (_, word: Word) => ` ${ownWord(word)} `);
  return node.t === "row" ? { ...node, c: node.c.map(inOwnWords) } : node;
}

/** The same for LaTeX, also that of the advanced engine. */
export const latexInOwnWords = (latex: string): string =>
  latex.replace(/\\text\{(and|or)\}/g, (_, word: Word) => `\\text{${ownWord(word)}}`);
