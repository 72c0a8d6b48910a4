import { classroom } from "./english/classroom.ts";
import { layout } from "./english/layout.ts";
import { shell } from "./english/shell.ts";
import { spokenNames } from "./english/spokenNames.ts";

/**
 * The English texts of the calculator page, which come with the start script. The others follow half a second
 * after the first page; a sheet that can show them sooner waits for `loadLanguageTable("en")`.
 */
export const startTexts = { ...shell, ...spokenNames, ...classroom, ...layout } as const;
