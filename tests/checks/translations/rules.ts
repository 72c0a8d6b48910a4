/** What the three tables of a language keep to: how its texts quote and end, and what reads as in English. */
export interface LanguageRules {
  readonly quotes: readonly [open: string, close: string];
  readonly fullStop: string;
  /** Words and whole texts that the language writes as English does. Anything else that equals English was forgotten. */
  readonly sameAsEnglish: readonly string[];
}

const latin = { quotes: ["“", "”"], fullStop: ".", sameAsEnglish: [] } as const;

export const languageRules: Readonly<Record<string, LanguageRules>> = {
  es: { ...latin, quotes: ["«", "»"] },
  fr: { ...latin, quotes: ["« ", " »"] },
  de: { ...latin, quotes: ["„", "“"] },
  pt: latin,
  it: { ...latin, quotes: ["«", "»"] },
  zh: { ...latin, fullStop: "。" },
  "zh-Hant": { ...latin, quotes: ["「", "」"], fullStop: "。" },
  ja: { ...latin, quotes: ["「", "」"], fullStop: "。" },
  ko: latin,
  hi: { ...latin, fullStop: "।" },
  id: latin,
  vi: latin,
  tr: latin,
  ar: { ...latin, quotes: ["«", "»"] },
};
