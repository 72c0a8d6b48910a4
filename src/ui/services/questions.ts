import { withoutDirections } from "./direction.ts";
import { getLanguage } from "./texts.ts";

/* What people type into a search. */

/** Nobody asks in more letters. A page that was pasted by mistake would keep the search busy. */
export const askedPart = (typed: string): string => typed.slice(0, 100);

/** Letters that people write in two ways, once they are in lower case and without their marks. */
const sameLetters: Readonly<Record<string, string>> = {
  ß: "ss",
  œ: "oe",
  æ: "ae",
  ı: "i",
  đ: "d",
  ة: "ه",
  ى: "ي",
  "٪": "%",
};

/** Accents, the vowel signs and hamzas of Arabic with the stroke that lengthens its words, the dot below Hindi letters. */
const untypedMarks = /[\u0300-\u036f\u0640\u064b-\u0655\u0670\u093c]/g;

/** A text in the letters that everybody types, without the marks that keep its formulas whole. */
export function searchableText(text: string): string {
  return withoutDirections(text)
    .toLowerCase()
    .normalize("NFKD")
    .replace(untypedMarks, "")
    .replace(/[ßœæıđةى٪]/g, (letter) => sameLetters[letter] ?? letter)
    .normalize("NFC"); // Or "파이" would be found in "파일", whose last syllable begins with the same two letters.
}

/**
 * "How do I find the volume of a cylinder" asks for two things: articles, prepositions and question words say nothing.
 * Nor do the words for finding, writing and calculating, which everything here is about. Each language has its own:
 * "can" is a root in Vietnamese.
 */
const littleWords: Readonly<Record<string, ReadonlySet<string>>> = Object.fromEntries(
  Object.entries({
    en: "a an and at calculate calculating can do does find finding for from get how i in is make my of on the to use type what where why with work out you",
    de: "der die das den dem des ein eine einen einer eines und im in mit von auf aus zu wie was ich man ist rechne rechnet ausrechnen berechne berechnen bestimmen finden",
    fr: "a au aux avec ce comment dans de des du en est et je la le les l d on ou quoi que quelle quel un une ecrire mettre calculer faire trouver",
    es: "a con como de del e el en es la las los lo que se un una y cual donde esta poner pongo calcular encontrar hallar hacer sacar",
    it: "a che con come da dei del dell della delle di e il in la le lo l i si un una uno cosa dove trovo scrivere calcola calcolare fare trovare",
    pt: "a ao as com como da das do dos e em eu fazer faz na no o os que qual um uma onde fica colocar achar calcular",
    tr: "bir bu ile mi nasil ne ve icin nerede hesaplama hesaplanir yapilir yazilir",
    vi: "cach cho cua la lam the nao tinh tim mot cac va",
    id: "apa itu dimana bagaimana cara dan dari di itu ke yang menghitung mencari",
    hi: "का की के को में से है और एक क्या कहाँ कैसे करें निकालें निकाले निकालते निकालना हैं लिखें kaise nikale nikalen nikalna kare karen ka ki ke kya",
    ar: "اين كيف اكتب احسب حساب ما هو هي من في علي الي عن و",
    ko: "하는 법 방법 어떻게 구하는 구하기 계산",
  }).map(([language, words]) => [language, new Set(searchableText(words).split(" "))]),
);

/** Whether a word says little in English or in the page's language. */
export const isLittleWord = (word: string): boolean =>
  [littleWords.en, littleWords[getLanguage()]].some((words) => words?.has(searchableText(word)));

/** Those of Chinese and Japanese are joined to the others: 圆的面积, 怎么算百分比, 方程式の解き方. */
const joinedLittleWords =
  /怎[么麼]样?[算求做]?|如何|(?:の)?(?:解き方|求め方|やり方|計算方法|計算|出し方|方法)|(?:计算|計算)?方法|什[么麼]是|是什[么麼]|[的の]|의(?=\s)/g;

/** Arabic writes "the" and its noun as one word. */
const arabicThe = /^ال(?=\p{L}{2})/u;

/**
 * The words of a text that tell what it is about, or all if none does. Formulas keep their signs: "a+b" is one word.
 * `language`: that of the text, else the page's.
 */
export function tellingWords(text: string, language = getLanguage()): readonly string[] {
  const words = searchableText(text)
    .replace(joinedLittleWords, " ")
    .replaceAll("%", " % ")
    .split(/(?:(?!%)[\p{P}\s])+/u)
    .filter((word) => word !== "")
    .map((word) => word.replace(arabicThe, ""));
  const telling = words.filter((word) => !littleWords[language]?.has(word));
  return telling.length > 0 ? telling : words;
}

/** The rest has a vowel, or it is no ending: "string". */
const ing = /([aeiouy]\p{L}*)ing(?!\p{L})/gu;

/** Letters that are only doubled before an ending: "plotting", but "adding". */
const doubledLetter = /([bgmnprt])\1$/;

/**
 * A question to English texts as it is, and how to ask it again where nothing is found: "plotting a graph", "plot a
 * graph", "plot graph". Its little words may be English or those of the page.
 */
export function wordingsOf(question: string): readonly string[] {
  const asked = askedPart(question);
  const plain = asked.toLowerCase().replace(ing, (_, rest: string) => rest.replace(doubledLetter, "$1"));
  const telling = tellingWords(tellingWords(plain, "en").join(" "));
  return [...new Set([asked, plain, telling.join(" ")])];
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
