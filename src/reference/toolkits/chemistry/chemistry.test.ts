/*
 * Pins down the element table, the formula reader and the unit conversions with worked cases.
 * Expressions are compared as exact text, because they are passed on to the calculator along with
 * the result. The last test goes further and evaluates them for every pair of units within a
 * quantity.
 */
import { expect, test } from "vitest";
import { compileFormula } from "../../formula/index.ts";
import { ELEMENTS, elementBySymbol } from "./elements.ts";
import { molarMass } from "./molarMass.ts";
import { CHEM_UNITS, convertedText, convertUnit, type Quantity, quantities } from "./units.ts";

// Columns are symbol, period, group, column, row and category. The cases lie at the edges of the
// placing rules: He ends its period, and La and Lu bound a row without groups.
test.each([
  ["H", 1, 1, 1, 1, "nonmetal"],
  ["He", 1, 18, 18, 1, "noble"],
  ["Be", 2, 2, 2, 2, "alkaline"],
  ["B", 2, 13, 13, 2, "metalloid"],
  ["Sc", 4, 3, 3, 4, "transition"],
  ["La", 6, 0, 3, 9, "lanthanide"],
  ["Lu", 6, 0, 17, 9, "lanthanide"],
  ["Hf", 6, 4, 4, 6, "transition"],
  ["Po", 6, 16, 16, 6, "post"],
  ["Lr", 7, 0, 17, 10, "actinide"],
  ["Og", 7, 18, 18, 7, "noble"],
])("%s", (symbol, period, group, col, row, cat) => {
  expect(elementBySymbol.get(symbol)).toMatchObject({ period, group, col, row, cat });
});

test("no two elements share a cell", () => {
  // The count also fails if an element is missing from the list.
  expect(new Set(ELEMENTS.map(({ col, row }) => `${col} ${row}`)).size).toBe(118);
});

test.each([
  ["H2O", "18.015", "2*1.008+15.999"],
  ["Ca(OH)2", "74.092", "40.078+2*15.999+2*1.008"],
  ["CuSO4·5H2O", "249.677", "63.546+32.06+9*15.999+10*1.008"],
  ["Al2(SO4)3", "342.132", "2*26.982+3*32.06+12*15.999"],
  ["K4[Fe(CN)6]", "368.345", "4*39.098+55.845+6*12.011+6*14.007"],
  ["2 H₂O", "36.030", "4*1.008+2*15.999"],
  ["CuSO4 5H2O", "249.677", "63.546+32.06+9*15.999+10*1.008"],
  ["CuSO₄ . 5 H₂O", "249.677", "63.546+32.06+9*15.999+10*1.008"],
  ["CuSO4 x 5 H2O", "249.677", "63.546+32.06+9*15.999+10*1.008"],
  ["H 2O", "18.015", "2*1.008+15.999"],
  ["CoCl3 6NH3", "267.469", "58.933+3*35.45+6*14.007+18*1.008"],
  ["CO", "28.010", "12.011+15.999"],
  ["Co", "58.933", "58.933"],
  ["TcH0", "98.000", "98+0*1.008"],
])("%s weighs %s g/mol", (formula, total, expr) => {
  // Terms stand in the order in which elements first appear, with their counts merged: in
  // CuSO4·5H2O, O has 4 + 5 = 9. A count of 0 keeps its term, as TcH0 shows.
  const mass = molarMass(formula);
  expect(mass.total.toFixed(3)).toBe(total);
  expect(mass.expr).toBe(expr);
});

test.each([
  [" ", "empty", ""],
  ["h2o", "syntax", "h"],
  ["Xx2", "unknown", "Xx"],
  ["Uuo", "syntax", "u"],
  ["Fe2(SO4", "paren", ""],
  ["Na)", "paren", ""],
  ["Ca(OH]2", "paren", ""],
  ["CuSO4·", "syntax", "·"],
  ["CuSO4·5", "syntax", "5"],
  ["CaSO4 0.5H2O", "syntax", "0"],
  ["SO4^2-", "syntax", "^"],
])("'%s' is no formula", (formula, code, detail) => {
  // If the formula is accepted, the failure raised here lands in the same catch, where it doesn't
  // match the expected code and detail.
  try {
    expect.fail(`${molarMass(formula).total}`);
  } catch (thrown) {
    expect(thrown).toMatchObject({ code, detail });
  }
});

test.each<[string, Quantity, string, string, string, string]>([
  ["1", "length", "mi", "km", "1.609344", "1*1.609344"],
  ["1", "length", "km", "mi", "0.6213711922", "1*1000/1609.344"],
  ["1", "length", "mi", "nm", "1.609344 × 10¹²", "1*1609.344/0.000000001"],
  ["1", "mass", "lb", "oz", "16", "1*16"],
  ["2", "volume", "qt", "L", "1.892705892", "2*0.946352946"],
  ["1", "pressure", "atm", "mmHg", "759.9998917", "1*101325/133.322387415"],
  ["1", "pressure", "torr", "atm", "0.001315789474", "1*(101325/760)/101325"],
  ["1", "amount", "mol", "particles", "6.02214076 × 10²³", "1/(1/602214076000000000000000)"],
  ["-40", "temperature", "C", "F", "−40", "(-40)*9/5+32"],
  ["500", "temperature", "R", "F", "40.33", "500-459.67"],
  ["1e-7", "energy", "J", "J", "1 × 10⁻⁷", "0.0000001"],
])("%s %s %s is so many %s", (value, quantity, from, to, shown, expr) => {
  const conversion = convertUnit(quantity, value, from, to);
  expect(convertedText(conversion.value)).toBe(shown);
  expect(conversion.expr).toBe(expr);
});

test("every expression computes its conversion, and the way back leads to the same number", () => {
  for (const quantity of quantities)
    for (const { id: from } of CHEM_UNITS[quantity])
      for (const { id: to } of CHEM_UNITS[quantity]) {
        // Pairs of a unit with itself are included.
        const { value, expr } = convertUnit(quantity, "12.5", from, to);
        // Goes back with the full value, since the shortened display text would lose digits.
        const back = convertUnit(quantity, value.toString(), to, from).value.toNumber();
        // The quotient makes the tolerance relative, which suits results as far apart as 10⁻⁹ and
        // 10²³.
        expect(compileFormula(expr)({}).div(value).toNumber(), expr).toBeCloseTo(1, 12);
        expect(back, `${from} ${to}`).toBeCloseTo(12.5, 12);
      }
});
