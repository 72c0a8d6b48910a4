import type { MathNode } from "../../base/mathNode.ts";
import { translate } from "../../ui/services/texts.ts";

const words: Readonly<Record<string, "steps.and" | "steps.or">> = { and: "steps.and", or: "steps.or" };

/** What stands between two conditions, with its blanks. In x=3 y y=2, the Spanish word would be one more name. */
function betweenConditions(word: string, blank: string, wrap = (text: string) => text): string {
  const own = translate(words[word]!);
  return word === "and" && /^[a-z]$/i.test(own) ? `,${blank}` : `${blank}${wrap(own)}${blank}`;
}

/** The words between conditions, as in x=3 and y=2, in the language of the page. */
export function inOwnWords(node: MathNode): MathNode {
  if (typeof node === "string")
    return node.replace(/^ (and|or) $/, (_, word: string) => betweenConditions(word, " "));
  return node.t === "row" ? { ...node, c: node.c.map(inOwnWords) } : node;
}

/** The same for LaTeX, also that of the advanced engine. */
export const latexInOwnWords = (latex: string): string =>
  latex.replace(/\\ \\text\{(and|or)\}\\ /g, (_, word: string) =>
    betweenConditions(word, "\\ ", (own) => `\\text{${own}}`),
  );
