import { english, type MessageKey } from "../../locales/en.ts";
import type { MessageParams } from "./languageTables.ts";
import { completeEnglish, translate as translateAnyKey } from "./translation.ts";

/*
 * What `translation.ts` offers, for every text. A part that imports this can't load without its texts. The calculator
 * page starts before they are there: it imports `translation.ts`, which takes only the keys of `startTexts`.
 */

completeEnglish(english);

export * from "./translation.ts";
export type { MessageKey };

export const translate = translateAnyKey as (key: MessageKey, params?: MessageParams) => string;
