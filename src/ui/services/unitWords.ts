import { searchableText } from "./questions.ts";
import { getLanguage } from "./texts.ts";
import { americanUnits, type UnitQuantity, unclearUnits, unitNames } from "./unitNames.ts";

/* What a word means that somebody writes for a unit. */

export interface UnitWord {
  readonly quantity: UnitQuantity;
  /** None where several units are called so. */
  readonly symbol?: string;
  /** Whether it is that unit in the United States alone. */
  readonly isAmerican?: true;
}

const quantities = Object.entries(unitNames).map(
  ([quantity, names]) => [quantity as UnitQuantity, names as Readonly<Record<string, string>>] as const,
);

const quantityOfSymbol: ReadonlyMap<string, UnitQuantity> = new Map(
  quantities.flatMap(([quantity, names]) => Object.keys(names).map((symbol) => [symbol, quantity] as const)),
);

/** What stands before a unit, by its symbol, in the languages with Latin letters. */
const prefixes: Readonly<Record<string, RegExp>> = {
  k: /^(?:k|ch|qu)il[oóô]/i,
  h: /^h[eé][ck]t[oó]/i,
  da: /^d[eé][ck][aá]/i,
  d: /^d[eé][czs][ií]/i,
  c: /^(?:[czs]e|sa)nt[ií]/i,
  m: /^mill?[ií]/i,
  µ: /^mi[ck]r[oó]/i,
  n: /^nan[oó]/i,
  p: /^pi[ck][oó]/i,
  M: /^m[eé]ga/i,
  G: /^giga/i,
};

/** The units whose names every browser knows in every language. */
const translatedUnits =
  "acre hectare celsius fahrenheit degree centimeter kilometer meter millimeter foot inch mile yard day hour minute second millisecond week year gram kilogram ounce pound stone liter milliliter gallon fluid-ounce kilometer-per-hour mile-per-hour meter-per-second";

/** One form for "sq.ft." and "sqft", "light-year" and "light year". Vietnamese "dam" is ten metres and "dặm" a mile. */
function nameKey(name: string, language = getLanguage()): string {
  const plain = language === "vi" ? name.toLowerCase().normalize("NFC") : searchableText(name);
  return plain.replace(/[.॰]/gu, "").replace(/[\s'’-]/gu, " ");
}

/** A small m may be meant for milli or for mega, whichever letter stands there. */
const beginsWithEitherM = (symbol: string, quantity: UnitQuantity): boolean =>
  /^m./i.test(symbol) && quantityOfSymbol.get(symbol.slice(1)) === quantity;

/** What people call the units, by key. */
type Words = ReadonlyMap<string, UnitWord>;
type Reading = (name: string) => UnitWord | undefined;

function readEnglishWords(): Map<string, UnitWord> {
  const words = new Map<string, UnitWord>();
  const note = (names: string, word: UnitWord) => {
    for (const name of names.split(", ")) if (name !== "") words.set(nameKey(name, "en"), word);
  };
  for (const [quantity, units] of quantities)
    for (const symbol of Object.keys(units)) {
      // One letter may be anything once its case is gone.
      const isClear = symbol.length > 1 && !beginsWithEitherM(symbol, quantity);
      note(symbol, isClear ? { quantity, symbol } : { quantity });
    }
  for (const [quantity, units] of quantities)
    for (const [symbol, names] of Object.entries(units)) note(names, { quantity, symbol });
  for (const [quantity, names] of Object.entries(unclearUnits))
    note(names, { quantity: quantity as UnitQuantity });
  for (const [symbol, names] of Object.entries(americanUnits))
    note(names, { quantity: "volume", symbol, isAmerican: true });
  return words;
}

/** Of "miles per hour", not of "celsius". */
const plural = /(?<=[^\s][^\sus])s(?!\p{L})/gu;

function withPrefix(name: string, read: Reading): UnitWord | undefined {
  for (const [prefix, spelling] of Object.entries(prefixes)) {
    const base = spelling.test(name) ? read(name.replace(spelling, "")) : undefined;
    if (!base?.symbol) continue;
    const symbol = prefix + base.symbol;
    return { quantity: base.quantity, symbol: quantityOfSymbol.has(symbol) ? symbol : undefined };
  }
  return undefined;
}

const readingOf = (words: Words, language: string): Reading => {
  const named: Reading = (name) => {
    const quantity = quantityOfSymbol.get(name);
    if (quantity) return { quantity, symbol: name };
    const key = nameKey(name, language);
    return words.get(key) ?? words.get(key.replace(plural, ""));
  };
  return (name) => named(name) ?? withPrefix(name, named);
};

/** All forms of a unit's name: one mile, two miles. */
function translatedNames(unit: string, locale: string): readonly string[] {
  return (["long", "short"] as const).flatMap((unitDisplay) => {
    const format = new Intl.NumberFormat(locale, { style: "unit", unit, unitDisplay });
    const names = [0, 1, 1.5, 2, 3, 11, 100].flatMap((count) => {
      const parts = format.formatToParts(count);
      // The Arabic word for two hours has no number beside it.
      if (count === 2 && !parts.some(({ type }) => type === "integer")) return [];
      const unit = parts.filter(({ type }) => type === "unit");
      return unit.map(({ value }) => value).join("");
    });
    // French "pi" is a foot for few, and "a" a Spanish year.
    return unitDisplay === "long"
      ? names
      : names.filter((name) => /\.$|(?!\p{Script=Latin})\p{L}/u.test(name));
  });
}

/** The English names everywhere, and those of the language. */
function readWords(language: string): Words {
  const words = readEnglishWords();
  if (language === "en") return words;
  const readEnglish = readingIn("en");
  // Both ways to write Chinese have names that the other one's readers use.
  const locales = language.startsWith("zh") ? ["zh-Hant", "zh"] : [language];
  for (const unit of translatedUnits.split(" ")) {
    const meaning = readEnglish(unit.replaceAll("-", " "))!;
    for (const name of locales.flatMap((locale) => translatedNames(unit, locale))) {
      const english = readEnglish(name);
      if (!english || english.symbol) words.set(nameKey(name, language), meaning);
    }
  }
  return words;
}

const readings = new Map<string, Reading>();

function readingIn(language: string): Reading {
  const reading = readings.get(language) ?? readingOf(readWords(language), language);
  readings.set(language, reading);
  return reading;
}

/** A list in older browsers, a function in newer ones. */
interface TimeZonesOfCountry {
  readonly timeZones?: readonly string[];
  readonly getTimeZones?: () => readonly string[] | undefined;
}

/** The browser tells the time zones of a country. The language says nothing: many set American English. */
function isInUnitedStates(): boolean {
  const country = new Intl.Locale("en-US") as Intl.Locale & TimeZonesOfCountry;
  const zones = country.getTimeZones?.() ?? country.timeZones ?? [];
  return zones.includes(new Intl.DateTimeFormat().resolvedOptions().timeZone);
}

/** "Sq ft", "Quadratmeter", "mètres carrés" and "m2": before or behind a length. */
const powers: Readonly<Record<string, readonly [before: RegExp, behind: RegExp]>> = {
  "²": [
    /^(?:square|sq|quadrat|वर्ग|平方|제곱) ?/iu,
    / ?(?:2|squared|(?:a[ulo] )?(?:carr[ée]e?s?|cuadrad[oa]s?|quadrat[oi]|quadrad[oa]s?)|persegi|kare|vuông|مربعة?)$/iu,
  ],
  "³": [
    /^(?:cubic|cu|kubik|घन|立方|세제곱) ?/iu,
    / ?(?:3|cubed|(?:a[ulo] )?(?:cubes?|c[úu]bicos?|cub[oi])|kubik|k[üu]p|khối|مكعبة?)$/iu,
  ],
};

function withPower(name: string, read: Reading): UnitWord | undefined {
  for (const [sign, places] of Object.entries(powers))
    for (const place of places) {
      const rest = name.replace(place, "");
      const base = rest === name || rest === "" ? undefined : read(rest);
      const symbol = base?.symbol && base.symbol + sign;
      if (base?.quantity === "length") return { quantity: sign === "²" ? "area" : "volume", symbol };
      // Metres per second squared.
      if (base && /^(?:m\/)?s$/.test(base.symbol ?? "")) return { quantity: base.quantity, symbol };
    }
  return undefined;
}

const degree = /^(?:°|(?:deg(?:r[eé]e?)?|grad[oi]?|grau|derajat|डिग्री)s?(?!\p{L})) ?/iu;

/** "Deg C", "grados centígrados": beside degrees, C is no coulomb. */
function withDegree(name: string, read: Reading): UnitWord | undefined {
  const scale = degree.test(name) ? read(name.replace(degree, "").toLowerCase()) : undefined;
  return scale?.quantity === "temperature" && scale.symbol ? scale : undefined;
}

/** What a word or several mean as a unit, in English or in the page's language. */
export function findUnitWord(text: string): UnitWord | undefined {
  const name = text.replace(/[.॰]/gu, "");
  const read = readingIn(getLanguage());
  const found = read(name) ?? withDegree(name, read) ?? withPower(name, read);
  return found?.isAmerican && !isInUnitedStates() ? { quantity: found.quantity } : found;
}

export const symbolsOfQuantities: ReadonlyMap<UnitQuantity, readonly string[]> = new Map(
  quantities.map(([quantity, units]) => [quantity, Object.keys(units)]),
);
