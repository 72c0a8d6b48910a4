import { modelDescription, modelName } from "../../ui/services/modelNames.ts";
import { searchableText, searchWithWordings, tellingWords } from "../../ui/services/questions.ts";
import { getLanguage } from "../../ui/services/texts.ts";
import { courseBlurb, courseTitle, guideSummary, guideTitle } from "../guideTexts.ts";
import { courses } from "./courses.ts";
import { guidesById } from "./guides.ts";
import { type HelpSearchEntry, helpSearchEntries, searchHelp } from "./searchHelp.ts";
import { bestMatches, splitWords } from "./searchText.ts";

/** Without the accents of letters, and with a blank for a hyphen or a question mark: "ecart type?" is "écart-type". */
const plainText = (text: string): string =>
  searchableText(text)
    .normalize("NFD")
    .replace(/[\u0300-\u036f]/g, "")
    .replace(/\p{P}+/gu, " ");

/** Languages in which a short word is no part of a longer one, as "TIR" in "convertire". Turkish "kök" is, in "karekök". */
const withWholeShortWords: ReadonlySet<string> = new Set(["es", "fr", "it", "pt"]);

/** Plurals that don't begin with the singular: "equações" and "equação", "ecuaciones" and "ecuación", "equazioni". */
const plurals: Readonly<Record<string, readonly [ending: RegExp, singular: string]>> = {
  es: [/iones\b/g, "ion"],
  it: [/ioni\b/g, "ione"],
  pt: [/oes\b/g, "ao"],
};

function inSingular(text: string): string {
  const [ending, singular] = plurals[getLanguage()] ?? [];
  return ending && singular ? plainText(text).replace(ending, singular) : plainText(text);
}

type ReadText = (text: string) => string;

/** Whether a text in the page's language holds every word of a question. */
function questionIn(query: string, read: ReadText): ((text: string) => boolean) | undefined {
  const words = splitWords(read(query));
  if (getLanguage() === "en" || words.length === 0) return undefined;
  const isWhole = withWholeShortWords.has(getLanguage());
  const wanted = words.map((word) => (isWhole && word.length <= 3 ? ` ${word}` : word));
  return (text) => {
    const searched = ` ${read(text)}`;
    return wanted.every((word) => searched.includes(word));
  };
}

/** Guides whose translated texts hold every word, those with all of them in the title first. */
function searchTranslations(query: string, read: ReadText): readonly HelpSearchEntry[] {
  const isIn = questionIn(query, read);
  if (!isIn) return [];
  const score = ({ key }: HelpSearchEntry) => {
    const guide = guidesById.get(key.slice(2));
    if (!guide) return 0;
    const title = guideTitle(guide);
    if (isIn(title)) return 2;
    return isIn(`${title} ${guideSummary(guide)}`) ? 1 : 0;
  };
  return bestMatches(helpSearchEntries(), score, 40);
}

/**
 * What the translations offer, then what the English texts do. Slips aren't forgiven in a translation: in short words
 * of other scripts too much would be alike.
 */
function searchGuides(query: string): readonly HelpSearchEntry[] {
  const readings = plurals[getLanguage()] ? [plainText, inSingular] : [plainText];
  const translated = readings.flatMap((read) => searchTranslations(query, read));
  return [...new Set([...translated, ...searchHelp(query)])];
}

/** What the page says about a guide's course, or about a model. */
function subjectOf({ key, course: id }: HelpSearchEntry): string {
  const course = courses.find((entry) => entry.id === id);
  if (course) return `${courseTitle(course)} ${courseBlurb(course)}`;
  const model = key.slice(2);
  return `${modelName(model)} ${modelDescription(model)}`;
}

/** All guides of the courses, and all models, that are described with every word. */
function searchSubjects(query: string): readonly HelpSearchEntry[] {
  const isIn = questionIn(query, inSingular);
  return isIn ? bestMatches(helpSearchEntries(), (entry) => (isIn(subjectOf(entry)) ? 1 : 0), 40) : [];
}

/**
 * Guides with some of the words: "sumar fracciones" where the guide is called "Suma fracciones". A word of a title
 * counts most, and one that stands everywhere hardly counts.
 */
function searchSomeWords(query: string): readonly HelpSearchEntry[] {
  const scores = new Map<HelpSearchEntry, number>();
  for (const word of tellingWords(plainText(query))) {
    const found = searchTranslations(word, plainText);
    for (const entry of found) {
      const guide = guidesById.get(entry.key.slice(2));
      const isInTitle = guide && plainText(guideTitle(guide)).includes(word);
      scores.set(entry, (scores.get(entry) ?? 0) + (isInTitle ? 10 : 1) / found.length);
    }
  }
  return bestMatches([...scores.keys()], (entry) => scores.get(entry)!, 10);
}

/** Subjects only count where nothing else is found: "Regression" would lead to every guide of a course that mentions it. */
export function searchInPageLanguage(query: string): readonly HelpSearchEntry[] {
  for (const search of [searchGuides, searchSubjects, searchSomeWords]) {
    const found = searchWithWordings(query, search);
    if (found.length > 0) return found;
  }
  return [];
}
