/*
 * Converts a single temperature between scales, whose offsets a mere unit factor can't express.
 * One pattern has to match the whole input; the number then passes through kelvins in decimal
 * arithmetic and becomes a double only in the result. TeX for both halves of the way comes along,
 * and null tells the caller to read the text as an ordinary expression.
 */
import { FormulaDecimal } from "../../formula/index.ts";

interface TemperatureScale {
  /** Decimal digits in and out: in doubles, 32 °F would be 5.7 × 10⁻¹⁴ °C. */
  readonly toKelvin: (value: FormulaDecimal) => FormulaDecimal;
  readonly fromKelvin: (kelvin: FormulaDecimal) => FormulaDecimal;
  /** The same as TeX. */
  readonly toKelvinTex: (value: string) => string;
  readonly fromKelvinTex: (kelvin: string) => string;
}

const celsius: TemperatureScale = {
  toKelvin: (value) => value.plus("273.15"),
  fromKelvin: (kelvin) => kelvin.minus("273.15"),
  toKelvinTex: (value) => `${value} + 273.15`,
  fromKelvinTex: (kelvin) => `${kelvin} - 273.15`,
};
const fahrenheit: TemperatureScale = {
  // 32 °F: 491.67 times 5 is 2458.35, and a ninth of that is 273.15. Dividing 5 by 9 first would
  // bring in an endless decimal.
  toKelvin: (value) => value.plus("459.67").times(5).div(9),
  fromKelvin: (kelvin) => kelvin.times(9).div(5).minus("459.67"),
  toKelvinTex: (value) => `(${value} + 459.67) \\cdot \\tfrac{5}{9}`,
  fromKelvinTex: (kelvin) => `${kelvin} \\cdot \\tfrac{9}{5} - 459.67`,
};
/**
 * Kelvins need no step; the caller turns the empty TeX into undefined.
 */
const kelvin: TemperatureScale = {
  toKelvin: (value) => value,
  fromKelvin: (value) => value,
  toKelvinTex: () => "",
  fromKelvinTex: () => "",
};

const scales: ReadonlyMap<string, TemperatureScale> = new Map([
  ["degC", celsius],
  ["°C", celsius],
  ["degF", fahrenheit],
  ["°F", fahrenheit],
  ["C", celsius],
  ["F", fahrenheit],
  ["K", kelvin],
]);

/**
 * Anchored at both ends, so 20 °C + 5 K to K doesn't match. The word or arrow needs blanks on both
 * sides.
 */
const conversion =
  /^\s*([-−+]?(?:\d+(?:\.\d*)?|\.\d+)(?:[eE][-−+]?\d+)?)\s*(degC|degF|°C|°F|K|k|C|F)\s+(?:to|in|->|→)\s+(degC|degF|°C|°F|K|k|C|F)\s*$/;

export interface TemperatureResult {
  readonly kelvin: number;
  readonly target: string;
  readonly value: number;
  readonly toKelvinTex: string;
  /**
   * Stays a function because the caller formats the kelvins before they go into the TeX.
   */
  readonly fromKelvinTex: (kelvin: string) => string;
}

/** "25 degC to degF"; null for everything else. */
export function convertTemperature(text: string): TemperatureResult | null {
  const match = conversion.exec(text);
  if (!match) return null;
  // Beside another scale, 300 k are no thousands.
  const [typed = "", from = "", to = ""] = match.slice(1).map((part) => (part === "k" ? "K" : part));
  // Coulombs: they become nothing else here, farads least of all.
  if (from === to && /^[CF]$/.test(from)) return null;
  // The pattern also admits the typographic minus; the decimal and the TeX get a hyphen.
  const number = typed.replaceAll("−", "-");
  // With k already replaced by K, whatever the pattern captures is a key of the map.
  const [source, target] = [scales.get(from)!, scales.get(to)!];
  const absolute = source.toKelvin(new FormulaDecimal(number));
  return {
    kelvin: absolute.toNumber(),
    target: to,
    value: target.fromKelvin(absolute).toNumber(),
    toKelvinTex: source.toKelvinTex(number),
    fromKelvinTex: target.fromKelvinTex,
  };
}
