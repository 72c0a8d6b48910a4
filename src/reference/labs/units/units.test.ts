import katex from "katex";
import { expect, test, vi } from "vitest";
import { evaluateUnits } from "./evaluateUnits.ts";
import { UnitsError } from "./quantity.ts";
import { unitNumber } from "./unitNumber.ts";
import { UNITS } from "./units.ts";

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
  const { si, named, target, steps } = evaluateUnits(text, unitNumber);
  const shown = named ? `${si} = ${named}` : si;
  expect(target ? `${shown} | ${unitNumber(target.v)} ${target.text}` : shown).toBe(expected);
  for (const step of [steps.si, steps.target])
    if (step) expect(() => katex.renderToString(step, { throwOnError: true, strict: "error" })).not.toThrow();
});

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
  ["m2", "unknown", "m2"],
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

test("a browser that writes 2,5 reads it", () => {
  vi.stubGlobal("navigator", { language: "de" });
  expect(evaluateUnits("2,5 m to cm", unitNumber).target).toEqual({ text: "cm", v: 250 });
  expect(evaluateUnits("-2,5 °C to K", unitNumber).target?.v).toBe(270.65);
  expect(() => evaluateUnits("10.000 m in km", unitNumber)).toThrow("10.000");
  vi.unstubAllGlobals();
});

test("all 95 units are there", () => {
  expect(UNITS.size).toBe(95);
});
