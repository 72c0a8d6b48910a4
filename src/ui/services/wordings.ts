import { tellingWords } from "./littleWords.ts";

/** The rest has a vowel, or it is no ending: "string". */
const ing = /([aeiouy]\p{L}*)ing(?!\p{L})/gu;

/** Letters that are only doubled before an ending: "plotting", but "adding". */
const doubledLetter = /([bgmnprt])\1$/;

/** A question as it is, and how to ask it again where nothing is found: "plotting a graph", "plot a graph", "plot graph". */
export function wordingsOf(question: string): readonly string[] {
  const plain = question.toLowerCase().replace(ing, (_, rest: string) => rest.replace(doubledLetter, "$1"));
  return [...new Set([question, plain, tellingWords(plain).join(" ")])];
}

/** What the first wording finds that finds anything. */
export function searchWithWordings<T>(
  question: string,
  search: (wording: string) => readonly T[],
): readonly T[] {
  for (const wording of wordingsOf(question)) {
    const found = search(wording);
    if (found.length > 0) return found;
  }
  return [];
}
