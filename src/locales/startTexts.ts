import { classroom } from "./english/classroom.ts";
import { layout } from "./english/layout.ts";
import { shell } from "./english/shell.ts";
import { spokenNames } from "./english/spokenNames.ts";

/**
 * The English texts of the calculator page, which come with the start script. `ui/services/translation.ts` takes only
 * these; a part that says more imports `ui/services/texts.ts`, which brings all texts with it.
 */
export const startTexts = { ...shell, ...spokenNames, ...classroom, ...layout } as const;
