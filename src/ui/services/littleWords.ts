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
