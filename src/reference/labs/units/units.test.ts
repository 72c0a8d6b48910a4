/*
 * Checks how typed unit expressions are read, calculated and converted. Most tables send a line
 * through evaluateUnits with unitNumber as the formatter, then compare the SI result, the
 * converted value or the UnitsError it throws. The later tables check the unit factors themselves,
 * through parseQuantity and findUnit, against known equations and powers of ten. The language is
 * state that the tests share, so it goes back to English after each of them; the browser's
 * language and time zone are replaced only inside the tests that need them.
 */
import katex from "katex";
import { afterEach, expect, test, vi } from "vitest";
import { setLanguage } from "../../../ui/services/texts.ts";
import { symbolsOfQuantities } from "../../../ui/services/unitWords.ts";
import { evaluateUnits } from "./evaluateUnits.ts";
import { parseQuantity } from "./parser.ts";
import { type Quantity, UnitsError } from "./quantity.ts";
import { unitNumber } from "./unitNumber.ts";
import { findUnit, OTHER_UNITS, UNITS } from "./units.ts";
import { usableUnits } from "./usableUnits.ts";

// The expected text holds the SI result, then " = " and a named unit if one fits, then " | " and
// the converted value if a target was typed. A leading minus covers a whole measure: -5 ft 6 in is
// −(60 + 6) = −66 in. Two measures of one kind are added only from the larger unit to the smaller,
// as in 2 h 30 min; 2 m 3 m is a product, 6 m².
test.each([
  ["3 m/s * 4 s", "12 m"],
  ["9.81 m/s^2 * 2 kg", "19.62 m·kg/s² = N"],
  ["60 mi/h to m/s", "26.8224 m/s | 26.8224 m/s"],
  ["1 g * [c]^2 to J", "8.9875518 × 10¹³ m²·kg/s² = J | 8.9875518 × 10¹³ J"],
  ["[h] * 5e14 Hz to eV", "3.3130351 × 10⁻¹⁹ m²·kg/s² = J | 2.0678338 eV"],
  ["1/2 kg", "0.5 1/kg"],
  // Measures in two units, and products.
  ["2 h 30 min", "9000 s"],
  ["-5 ft 6 in to in", "−1.6764 m | −66 in"],
  ["60 km / 1 h 30 min 0 s to km/h", "11.111111 m/s | 40 km/h"],
  ["2 kg 9.81 m/s^2", "19.62 m·kg/s² = N"],
  ["2 m 3 m", "6 m²"],
  ["2 m 30 cm/s", "0.6 m²/s"],
  ["2^3 m", "8 m"],
  ["m^-2 + m⁻² + m**-2", "3 1/m²"],
  ["(4 m^2)^0.5", "2 m"],
  ["2^3^2", "512"],
  ["5 kg − 2 kg", "3 kg"],
  ["100 m - 99.9 m - 0.1 m", "0 m"],
  ["[c]", "299792458 m/s"],
  ["90°", "1.5707963"],
  ["1 [R] * [μ0] / [µ0]", "8.3144626 m²·kg/(s²·K·mol)"],
  // What "in" means depends on what stands before it.
  ["100 kcal in kJ", "418400 m²·kg/s² = J | 418.4 kJ"],
  ["2 m² in cm²", "2 m² | 20000 cm²"],
  ["10 in lbf", "1.1298483 m²·kg/s² = J"],
  ["10 in lbf in J", "1.1298483 m²·kg/s² = J | 1.1298483 J"],
  ["10 lbf in / s", "1.1298483 m²·kg/s³ = W"],
  ["72 in ft", "1.8288 m | 6 ft"],
  ["72 in in ft", "1.8288 m | 6 ft"],
  ["5 ft 10 in cm", "1.778 m | 177.8 cm"],
  ["10^2 in m", "2.54 m | 2.54 m"],
  ["2 in 3 in", "0.00387096 m²"],
  // Other spellings.
  ["1 l 500 ml", "0.0015 m³"],
  ["10 000 m to km", "10000 m | 10 km"],
  ["–3 m", "−3 m"],
  // Turns and cycles.
  ["60 rpm", "6.2831853 1/s"],
  ["60 rpm / 1 rev to Hz", "1 1/s | 1 Hz"],
  ["50 Hz * 1 rev to rpm", "314.15927 1/s | 3000 rpm"],
  ["2 m * 3 rad/s to m/s", "6 m/s | 6 m/s"],
  // Temperatures.
  ["100 degC to degF", "373.15 K | 212 degF"],
  ["−40 °C to °F", "233.15 K | −40 °F"],
  ["32 degF to degC", "273.15 K | 0 degC"],
  ["-459.67 degF to K", "0 K | 0 K"],
  ["0 K → degC", "0 K | −273.15 degC"],
  ["25 C to F", "298.15 K | 77 F"],
  ["37 °C in °F", "310.15 K | 98.6 °F"],
  ["2 C to C", "2 s·A = C | 2 C"],
  ["20 °C to °C", "293.15 K | 20 °C"],
])("%s", (text, expected) => {
  // The formatter is passed in, so the SI text is already rounded, while target.v is still a plain
  // number and has to be formatted below.
  const { si, named, target, steps } = evaluateUnits(text, unitNumber);
  const shown = named ? `${si} = ${named}` : si;
  expect(target ? `${shown} | ${unitNumber(target.v)} ${target.text}` : shown).toBe(expected);
  // The steps are TeX. With strict set to "error", KaTeX also throws for input that it would
  // otherwise only warn about.
  for (const step of [steps.si, steps.target])
    if (step) expect(() => katex.renderToString(step, { throwOnError: true, strict: "error" })).not.toThrow();
});

// The detail is what the message will point at: both units where they don't fit, the name for an
// unknown unit, or the place where reading stopped, with "…" for the end of the text. The names
// constructor and toString are properties of every plain object, so a lookup in one would find
// them; here they must be unknown. Digits may be grouped by spaces only in threes: 10 000 is read,
// 10 00 is not.
test.each([
  ["3 m + 2 s", "incompatible", "m ± s"],
  ["2 m to s", "incompatible", "m → s"],
  ["60 rpm to Hz", "incompatible", "rad/s → Hz"],
  ["2 Hz * 3 s to rad", "incompatible", "1 → rad"],
  ["2^(3 m)", "exponent", ""],
  ["25 degC", "affine", "degC"],
  ["100 degC to m", "affine", "degC"],
  ["5 m / (2 s - 2 s)", "divzero", ""],
  [" to m", "empty", ""],
  ["20 deg C", "affine", "°C"],
  ["constructor", "unknown", "constructor"],
  ["[toString]", "unknown", "[toString]"],
  ["[c", "syntax", "["],
  ["3 m +", "syntax", "…"],
  ["(3 m", "syntax", ")"],
  ["3 m)", "syntax", ")"],
  ["10 00 m to km", "syntax", "00"],
  ["5 ft 10 to cm", "syntax", "10"],
  ["60 km / 1 h 30 min 15", "syntax", "15"],
  ["5 m/s 10", "syntax", "10"],
  ["2 h 15 in min", "syntax", "15"],
  ["1.2.3 m", "syntax", ".3"],
  ["1,5 m", "syntax", ","],
])("%s is refused as %s", (text, code, detail) => {
  expect(() => evaluateUnits(text, unitNumber)).toThrow(new UnitsError(code as UnitsError["code"], detail));
});

// With a comma as the decimal sign, 10.000 could be ten or ten thousand, so it is refused instead
// of being read as either.
test("a browser that writes 2,5 reads it", () => {
  // This is the browser's language, which is separate from the one that setLanguage chooses.
  vi.stubGlobal("navigator", { language: "de" });
  expect(evaluateUnits("2,5 m to cm", unitNumber).target).toEqual({ text: "cm", v: 250 });
  // The offset is added to the signed number: −2.5 + 273.15 = 270.65.
  expect(evaluateUnits("-2,5 °C to K", unitNumber).target?.v).toBe(270.65);
  expect(() => evaluateUnits("10.000 m in km", unitNumber)).toThrow("10.000");
  // Without this the later tests would still see a German browser.
  vi.unstubAllGlobals();
});

// The language outlasts the test that sets it. Registered at the top level, this runs after every
// test in the file, failed ones included.
afterEach(() => setLanguage("en"));

// The last column is the number in the target unit, often written as the sum that leads to it:
// 5'10" is 5 · 12 + 10 = 70 in, and 70 · 2.54 = 177.8 cm. In Vietnamese the accents decide: dam is
// the decametre, so 5 of them are 50 m, while dặm is the mile.
test.each([
  ["en", "5'10\" to cm", 177.8],
  ["en", "5’10” in cm", 177.8],
  ["en", "5′10 to feet", 70 / 12],
  ["en", "8'-4\" to inches", 100],
  ["en", "12° 30' to deg", 12.5],
  ["en", "1'500 kg / 2 m3 to kg/m³", 750],
  ["en", "(5 m) squared to sq. ft.", 25 / 0.3048 ** 2],
  ["en", "32 feet per second squared to m/s2", 9.7536],
  ["en", "5 feet and 6 inches = ? centimetres", 167.64],
  ["en", "1/2 inch to mm", 12.7],
  ["en", "5 1/2 lbs. to KG", 5.5 * 0.45359237],
  ["en", "72 f to c", 200 / 9],
  ["en", "68 degrees Fahrenheit to celsius", 20],
  ["en", "250 mcg to mg", 0.25],
  ["en", "5 US gallons to litres", 18.92705892],
  ["de", "5 Quadratmeter in m2", 5],
  ["fr", "130 kilomètres par heure en m/s", 130 / 3.6],
  ["fr", "1h30 en minutes", 90],
  ["fr", "10 mètres par seconde au carré en m/s2", 10],
  ["es", "10 kilometros a millas", 10 / 1.609344],
  ["vi", "5 dam sang m", 50],
  ["vi", "5 dặm sang m", 8046.72],
  ["hi", "10 मील को किमी में", 16.09344],
  ["zh", "5英尺10英寸等于多少厘米", 177.8],
  ["ko", "10인치 cm", 25.4],
])("in %s, %s is read", (language, text, value) => {
  setLanguage(language);
  // Nine decimals leave room for the rounding of binary fractions, which an exact comparison would
  // not.
  expect(evaluateUnits(text, unitNumber).target?.v).toBeCloseTo(value, 9);
});

// These names have more than one meaning, in general or in the language set, or their case doesn't
// settle the prefix: mw could be mW or MW. They must end in an error that repeats the word as
// typed, since a silent choice could be wrong by a large factor.
test.each([
  ["en", "3 cups to mL", "cups"],
  ["en", "2 tons to kg", "tons"],
  ["en", "400 Calories to kJ", "Calories"],
  ["en", "5 Mm to m", "Mm"],
  ["en", "5 mw to W", "mw"],
  ["en", "5 M to ft", "M"],
  ["en", "5 NM to km", "NM"],
  ["de", "1 Pfund in g", "Pfund"],
  ["fr", "2 livres en g", "livres"],
  ["es", "2 libras a g", "libras"],
  ["ar", "5 فدان إلى هكتار", "فدان"],
  // Two hours in one word.
  ["ar", "ساعتان إلى دقيقة", "ساعتان"],
])("in %s, %s is never guessed", (language, text, detail) => {
  setLanguage(language);
  expect(() => evaluateUnits(text, unitNumber)).toThrow(new UnitsError("unknown", detail));
});

// Each text breaks one condition for reading the mark as feet: a unit follows the bare 10, 75 is
// not below 12 inches, the mark stands behind another unit, or spaces around the dash make it look
// like a difference. The mark then stays in the text and the parser stops at it.
test.each(["5'10 cm", "5'75\" to cm", "2 h 30' to min", "8' - 4\" to in"])(
  "the mark in %s may be no foot",
  (text) => {
    expect(() => evaluateUnits(text, unitNumber)).toThrow(new UnitsError("syntax", "'"));
  },
);

test("a gallon is the American one where clocks show American time", () => {
  // Read before the method is mocked, so that the fake options differ from the real ones in the
  // time zone alone.
  const options = new Intl.DateTimeFormat().resolvedOptions();
  const clock = vi.spyOn(Intl.DateTimeFormat.prototype, "resolvedOptions");
  clock.mockReturnValue({ ...options, timeZone: "America/Chicago" });
  expect(evaluateUnits("2 gallons to L", unitNumber).target?.v).toBeCloseTo(7.570823568, 12);
  clock.mockReturnValue({ ...options, timeZone: "America/Toronto" });
  expect(() => evaluateUnits("2 gallons to L", unitNumber)).toThrow("gallons");
  clock.mockRestore();
});

// The units offered come from the word's own quantity where it is known, otherwise from the rest
// of the line. "5 mw" has no target, so only the word itself can lead to kW.
test.each([
  ["3 cups to mL", "cups", "mL"],
  ["5 mw", "mw", "kW"],
  ["100 PS in kW", "PS", "hp"],
])("'%s' names what can stand for %s", (text, unknown, usable) => {
  expect(usableUnits(unknown, text)).toContain(usable);
});

// The equations tie factors to each other that are written down separately, so a mistyped digit in
// one of them shows. For example, 640 · 4046.8564224 m² must be 1609.344² m².
test.each([
  // Length, area and volume.
  "12 in = 1 ft",
  "3 ft = 1 yd",
  "1760 yd = 1 mi",
  "1 in = 2.54 cm",
  "1 nmi = 1852 m",
  "1 au = 499.00478383615643 s * [c]",
  "1 ly = 1 yr * [c]",
  "1 ha = 10000 m²",
  "640 acre = 1 mi²",
  "1 L = 1 dm³",
  "1 US gal = 231 in³",
  "1 US gal = 4 US qt",
  "1 US gal = 8 US pt",
  "1 US gal = 128 US fl oz",
  "1 imp gal = 4.54609 L",
  "1 imp gal = 8 imp pt",
  "1 imp gal = 160 imp fl oz",
  // Mass, time and speed.
  "1 t = 1000 kg",
  "1 lb = 453.59237 g",
  "1 lb = 16 oz",
  "1 st = 14 lb",
  "1 min = 60 s",
  "1 h = 60 min",
  "1 hr = 1 h",
  "1 day = 24 h",
  "1 week = 7 day",
  "1 yr = 365.25 day",
  "1 mph = 1 mi/h",
  "1 kph = 1 km/h",
  "1 knot = 1 nmi/h",
  // Mechanics.
  "1 N = 1 kg m/s²",
  "1 dyn = 1 g cm/s²",
  "1 lbf = 1 lb * [g]",
  "1 J = 1 Nm",
  "1 Nm = 1 N m",
  "1 erg = 1 dyn cm",
  "1 cal = 4.184 J",
  "1 eV = 1 V * [e]",
  "1 Wh = 1 W h",
  "1.8 Btu = 4.1868 J/g * 1 lb",
  "1 W = 1 J/s",
  "1 hp = 550 ft lbf/s",
  "1 Pa = 1 N/m²",
  "1 bar = 100 kPa",
  "1 atm = 1.01325 bar",
  "1 atm = 760 torr",
  "1 psi = 1 lbf/in²",
  "1 mmHg = 13.5951 g/mL * 1 mm * [g]",
  // Electricity, and turns.
  "1 C = 1 A s",
  "1 V = 1 W/A",
  "1 Ω = 1 V/A",
  "1 ohm = 1 Ω",
  "1 F = 1 C/V",
  "1 Wb = 1 V s",
  "1 T = 1 Wb/m²",
  "1 H = 1 Wb/A",
  "1 Hz * 1 s = 1 Hz s",
  "1 rev = 6.283185307179586 rad",
  "1 rev = 360 deg",
  "1 ° = 1 deg",
  "1 deg = 60 arcmin",
  "1 arcmin = 60 arcsec",
  "1 rpm = 1 rev/min",
])("%s", (equation) => {
  const [left, right] = equation.split(" = ").map(parseQuantity) as [Quantity, Quantity];
  // Compared as a ratio, because toBeCloseTo looks at the absolute difference: two wrong values
  // near 1e-5 would pass too easily, and right ones near 1e16 might fail through rounding.
  expect(left.v / right.v).toBeCloseTo(1, 12);
  // With v made equal, everything else must agree exactly: the dimensions, and also the counts
  // that keep turns and hertz apart.
  expect({ ...left, v: 1 }).toEqual({ ...right, v: 1 });
});

/**
 * Micro has three keys: the letter u, the micro sign and the Greek letter, which are two different
 * characters that look alike.
 */
const powersOfTen = {
  p: -12,
  n: -9,
  u: -6,
  "\u00b5": -6,
  "\u03bc": -6,
  m: -3,
  c: -2,
  d: -1,
  da: 1,
  h: 2,
  k: 3,
  M: 6,
  G: 9,
};
/**
 * The pattern must match the whole symbol, so that min, mol, cd and mmHg are not split into a
 * prefix and a rest.
 */
const prefixed = /^(da|[pnu\u00b5\u03bcmcdhkMG])(m|g|s|A|mol|L|N|J|W|Pa|bar|Hz|C|V|Ω|ohm|F|T|cal|Wh)$/;

// The cases come from the tables themselves, so a prefixed unit added there is tested without a
// change here, as long as its base unit is in the pattern.
test.each(
  [...UNITS.keys(), ...OTHER_UNITS.keys()].flatMap((symbol) => {
    // Without a match all parts are undefined, and the empty list makes flatMap drop the symbol.
    const [, prefix, base] = prefixed.exec(symbol) ?? [];
    return prefix && base ? [[symbol, powersOfTen[prefix as keyof typeof powersOfTen], base] as const] : [];
  }),
)("%s is 10^%i %s", (symbol, power, base) => {
  // For kg this is 1 / 0.001 / 10³ = 1. Every base unit in the pattern must itself be in the
  // tables, or findUnit gives undefined here.
  expect(findUnit(symbol)!.v / findUnit(base)!.v / 10 ** power).toBeCloseTo(1, 12);
});

// A symbol that is missing from the unit tables, or that stands under the wrong quantity, makes
// evaluateUnits throw and so fails the test.
test("all units that have names are read, and those of one quantity become each other", () => {
  for (const symbols of symbolsOfQuantities.values())
    for (const symbol of symbols)
      expect(evaluateUnits(`1 ${symbol} to ${symbols[0]}`, unitNumber).target?.text).toBe(symbols[0]);
});
