export interface Language {
  readonly code: string;
  /** The language's name in that language. */
  readonly name: string;
  readonly rtl?: true;
  /** Blanks stand before colons and inside quotation marks; a line never breaks there. */
  readonly spacedMarks?: true;
  /** What the page writes behind a label or a heading, where it isn't ": " or ".". */
  readonly colon?: string;
  readonly fullStop?: string;
  /** Between a thing and what comes of it, where it isn't " → ". */
  readonly arrow?: string;
}

/** In menu order. */
export const languages: readonly Language[] = [
  { code: "en", name: "English" },
  { code: "es", name: "Español" },
  { code: "fr", name: "Français", spacedMarks: true, colon: "\u00a0: " },
  { code: "de", name: "Deutsch" },
  { code: "pt", name: "Português" },
  { code: "it", name: "Italiano" },
  { code: "zh", name: "简体中文", colon: "：", fullStop: "。" },
  { code: "zh-Hant", name: "繁體中文", colon: "：", fullStop: "。" },
  { code: "ja", name: "日本語", colon: "：", fullStop: "。" },
  { code: "ko", name: "한국어" },
  { code: "hi", name: "हिन्दी", fullStop: "।" },
  { code: "id", name: "Bahasa Indonesia" },
  { code: "vi", name: "Tiếng Việt" },
  { code: "tr", name: "Türkçe" },
  { code: "ar", name: "العربية", rtl: true, arrow: " ← " },
];
