import { modelDescription, modelName } from "../../ui/services/modelNames.ts";
import { askedPart, searchWithWordings } from "../../ui/services/questions.ts";
import { type Described, rankedSearch } from "../../ui/services/ranking.ts";
import { getLanguage } from "../../ui/services/texts.ts";
import { courseBlurb, courseTitle, guideSummary, guideTitle, guideWords } from "../guideTexts.ts";
import { courses } from "./courses.ts";
import { formulaGuides } from "./formulaGuides.ts";
import { guidesById } from "./guides.ts";
import { type HelpSearchEntry, helpSearchEntries, searchHelp } from "./searchHelp.ts";
import { unitGuides } from "./unitGuides.ts";

/** What the page says about a guide or a model, in its language. */
function describe(item: HelpSearchEntry): Described<HelpSearchEntry> {
  const id = item.key.slice(2);
  const guide = guidesById.get(id);
  if (!guide) return { item, title: modelName(id), subject: modelDescription(id) };
  const course = courses.find((entry) => entry.id === guide.course);
  return {
    item,
    title: guideTitle(guide),
    words: guideWords(guide),
    summary: guideSummary(guide),
    subject: course && `${courseTitle(course)}, ${courseBlurb(course)}`,
  };
}

const searchTexts = rankedSearch(1 / 3, () => helpSearchEntries().map(describe));

/**
 * On an English page, guides that hold every word come first. Elsewhere they follow, for those who ask in English or
 * mix it with their language: "percentage kaise nikale".
 */
export function searchInPageLanguage(question: string): readonly HelpSearchEntry[] {
  const own = searchTexts(question);
  const found =
    getLanguage() === "en"
      ? [...searchHelp(askedPart(question)), ...own]
      : [...own, ...searchWithWordings(question, (wording) => searchHelp(wording))];
  const entriesOf = (guides: readonly string[]) =>
    guides.flatMap((id) => helpSearchEntries().filter(({ key }) => key === `g:${id}`));
  const { guides, areFirst } = unitGuides(askedPart(question));
  const best = [...entriesOf(formulaGuides(askedPart(question))), ...(areFirst ? [] : found.slice(0, 1))];
  return [...new Set([...best, ...entriesOf(guides), ...found])].slice(0, 40);
}
