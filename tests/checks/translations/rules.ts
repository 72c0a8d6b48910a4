/** What the three tables of a language keep to: how its texts quote and end, and what reads as in English. */
export interface LanguageRules {
  /**
   * Opening and closing mark as quoteFault looks for them: it cuts both out of the text and
   * reports any quote mark left over. German “Wort” fails that way, since “ is the closing mark
   * there but ” remains. A blank inside a mark counts as part of it, so in French «deux mots»
   * without inner blanks is reported for its «.
   */
  readonly quotes: readonly [open: string, close: string];
  /**
   * Compared in both directions: a text has to end with this sign when the English ends with "."
   * and must not when it doesn't. English that ends in ? or !, and the keys in openEnded, are
   * exempt.
   */
  readonly fullStop: string;
  /** Words that the language writes as English does, with blanks between them. Any other text that equals English was forgotten. */
  readonly sameAsEnglish: string;
}

/**
 * Spread first in an entry, so that whatever the entry sets afterwards wins. Without `as const`
 * the quotes would widen to string[] and no longer fit the pair that LanguageRules asks for.
 */
const latin = { quotes: ["“", "”"], fullStop: ".", sameAsEnglish: "" } as const;

/**
 * The keys double as file names: the tests look for `/zh-Hant.json` and `/strings.zh-Hant.json`,
 * so a key spelled otherwise finds no table and its tests are skipped. Shared words count whole
 * and with their case, which is why Spanish lists both diagonal and Diagonal. A German text
 * "Filter" may equal the English, while "Filters" would be reported as still English.
 */
export const languageRules: Readonly<Record<string, LanguageRules>> = {
  es: {
    ...latin,
    quotes: ["«", "»"],
    sameAsEnglish: `
      Auto Binomial Color Decimal Define Error Integral Normal Poisson Polar Series Subtotal Taylor Zoom base control
      diagonal Diagonal Directrices escape integral shift theta variable variables`,
  },
  fr: {
    ...latin,
    quotes: ["« ", " »"],
    sameAsEnglish: `
      Actinide Amplitude Angle Angles Asymptotes Auto Capsule Cube Dimensions Directrices Discriminant
      Distance Ellipse Exact Expression Finance Fractions Graphite Guides Image Intersection Inverse
      Lanthanide Lemniscate Limaçon Maximum Menu Minimum Mode Normal Note Orange Orientation Pause Point
      Poisson Projection Proportion Quadrant Radians Rectangle Restrictions Rotation Section Surfaces
      Taylor Triangle Volume Zoom alpha angle base fraction guides max min minutes plus shift sigma
      variable variables`,
  },
  de: {
    ...latin,
    quotes: ["„", "“"],
    sameAsEnglish: `
      Algebra Amplitude Auto Binomial Countdown Element Ellipse Ellipsoid Export Filter Graph Halogen
      Hypotenuse Import Integral International Layout Linear Maximum Minimum Name Normal Orange Paraboloid
      Pause Poisson Polar Quadrant System Taylor Text Timer Torus Zoom max min minus optional plus`,
  },
  pt: {
    ...latin,
    sameAsEnglish: `
      Amplitude Auto Binomial Cone Decimal Diagonal Integral Layout Menu Normal Poisson Polar Subtotal Taylor
      Volume Zoom base control diagonal enter escape integral principal shift`,
  },
  it: {
    ...latin,
    quotes: ["«", "»"],
    sameAsEnglish: `
      Algebra Area Auto Display File Layout Menu Parabola Poisson Taylor Timer Volume Zoom
      alpha area base control max min shift theta`,
  },
  zh: { ...latin, fullStop: "。" },
  "zh-Hant": { ...latin, quotes: ["「", "」"], fullStop: "。" },
  ja: { ...latin, quotes: ["「", "」"], fullStop: "。" },
  ko: latin,
  hi: { ...latin, fullStop: "।" },
  id: {
    ...latin,
    sameAsEnglish: `
      Binomial Data Diagonal Diameter Domain Filter Folder Halogen Integral Limit Linear Menu Minimum Mint Mode
      Model Momentum Normal Parabola Paraboloid Poisson Polar Preset Spiral Subtotal Taylor Timer Tips Torus
      Volume Zoom diagonal enter escape integral median min plus shift sigma`,
  },
  vi: {
    ...latin,
    sameAsEnglish: `
      Cardioid Cycloid Halogen Lemniscate Limaçon Menu Paraboloid Poisson Taylor
      alpha control enter escape shift theta`,
  },
  tr: {
    ...latin,
    sameAsEnglish: `
      Alkali Disk Element Limit Minimum Model Momentum Normal Poisson Spiral Student Taylor
      enter integral metal shift`,
  },
  ar: { ...latin, quotes: ["«", "»"] },
};
