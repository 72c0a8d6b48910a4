import { withoutDirections } from "./direction.ts";

/* What people type into a search. */

/** The dot that "İ" leaves behind in lower case, and the vowel signs that hardly anybody types in Arabic. */
const untypedMarks = /[\u0307\u064b-\u0652]/g;

/** A text as a person would type it into a search, without the marks that keep its formulas whole. */
export function searchableText(text: string): string {
  return withoutDirections(text)
    .replaceAll("\u00a0", " ")
    .toLowerCase()
    .replace(untypedMarks, "")
    .replaceAll("ı", "i");
}

/**
 * "Volume of a cylinder" asks for two things: the articles and prepositions of several languages say nothing. Nor do
 * the words for finding and calculating, which everything here is about.
 */
const littleWords: ReadonlySet<string> = new Set(
  [
    "a an in of the to calculate calculating find finding",
    "der die das des ein eine eines einer von ausrechnen berechnen bestimmen finden",
    "de du des la le les un une calculer trouver",
    "del el una calcular encontrar hallar",
    "di della un una uno calcolare trovare",
    "do da um uma achar",
    "का की के",
    "của",
  ].flatMap((words) => words.split(" ")),
);

/** East Asian languages join theirs to the word before, others to the next: 圆的面积, 円の面積, 원의 넓이, l'aire, dell'area. */
const betweenWords = /\s+|[的の]|의(?=\s)|(?<!\p{L})(?:[ld]|dell|all|nell|sull|dall)['’]/u;

/** What somebody looks for, word by word in a question in lower case. */
export function tellingWords(question: string): readonly string[] {
  const words = question.split(betweenWords).filter((word) => word !== "");
  const telling = words.filter((word) => !littleWords.has(word));
  return telling.length > 0 ? telling : words;
}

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
