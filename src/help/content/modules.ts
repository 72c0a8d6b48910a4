import type { Guide, GuideTranslationTable, Manual, ModelRef } from "../records.ts";

/* Every piece of content, each loaded only by the test that looks at it: a half-written one fails no other. */

type Modules<Content> = Readonly<Record<string, () => Promise<Content>>>;

export const guides: Modules<readonly Guide[]> = import.meta.glob<readonly Guide[]>("../guides/*/index.ts", {
  import: "default",
});

export const manuals: Modules<Manual> = import.meta.glob<Manual>("../manual/*/index.ts", {
  import: "default",
});

export const references: Modules<ModelRef> = import.meta.glob<ModelRef>("../models/*.ts", {
  import: "default",
});

export const translations: Modules<GuideTranslationTable> = import.meta.glob<GuideTranslationTable>(
  "./i18n/*.json",
  { import: "default" },
);

/** "../manual/ba2/index.ts" → "ba2". */
export const nameOf = (path: string): string => path.replace(/(\/index)?\.\w+$/, "").replace(/^.*\//, "");

export const loadAll = <Content>(modules: Modules<Content>): Promise<Content[]> =>
  Promise.all(Object.values(modules).map((load) => load()));
