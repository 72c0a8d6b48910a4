export { keyHint, keyHintRows } from "../../keypad/index.ts";
export { courseColors, familyColors, glyphStroke, graphingModels } from "../art/colors.ts";
export { modelRefs } from "../modelRefs.ts";
export { courses } from "./courses.ts";
export { allGuides, guidesById } from "./guides.ts";
export { type HelpSearchEntry, helpSearchEntries, searchHelp } from "./searchHelp.ts";
export { normalizeSearchText, scoreTokens, searchWords, splitWords } from "./searchText.ts";
