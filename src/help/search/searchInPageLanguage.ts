import { searchableText } from "../../ui/services/languageTables.ts";
import { getLanguage } from "../../ui/services/texts.ts";
import { guideSummary, guideTitle } from "../guideTexts.ts";
import { guidesById } from "./guides.ts";
import { type HelpSearchEntry, helpSearchEntries, searchHelp } from "./searchHelp.ts";
import { bestMatches, splitWords } from "./searchText.ts";

/** Without the accents of letters, and with a blank for a hyphen or a question mark: "ecart type?" is "écart-type". */
const plainText = (text: string): string =>
  searchableText(text)
    .normalize("NFD")
    .replace(/[\u0300-\u036f]/g, "")
    .replace(/\p{P}+/gu, " ");

/**
 * Guides whose translated texts hold every word, those with all of them in the title first, then what the English
 * texts offer. Slips aren't forgiven in a translation: in short words of other scripts too much would be alike.
 */
export function searchInPageLanguage(query: string): HelpSearchEntry[] {
  const found = searchHelp(query);
  const words = splitWords(plainText(query));
  if (getLanguage() === "en" || words.length === 0) return found;
  const holds = (text: string) => {
    const searched = plainText(text);
    return words.every((word) => searched.includes(word));
  };
  const score = ({ key }: HelpSearchEntry) => {
    const guide = guidesById.get(key.slice(2));
    if (!guide) return 0;
    const title = guideTitle(guide);
    if (holds(title)) return 2;
    return holds(`${title} ${guideSummary(guide)}`) ? 1 : 0;
  };
  return [...new Set([...bestMatches(helpSearchEntries(), score, 40), ...found])];
}
