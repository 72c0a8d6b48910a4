/*
 * Holds the units of chemistry as compact text tables and converts between them. Most quantities
 * go through a factor to the base unit, while temperatures have offsets and use a formula for each
 * pair of scales. A conversion yields both the value and an expression that the calculator can
 * evaluate, and convertedText shortens the value for display.
 */
import { compileFormula, FormulaDecimal, plainNumber, unitFactors } from "../../formula/index.ts";
import type { LabKeyPart } from "../../strings/labText.ts";
import { withMinusSign } from "../../widgets/index.ts";
import { toScientific } from "./significantFigures/rounding.ts";

export type Quantity = LabKeyPart<"tk.units.q.">;

export interface ChemUnit {
  readonly id: string;
  readonly sym: string;
  /** In the base unit, as a formula: exact, and typed into the calculator as it stands. Temperatures have none. */
  readonly f: string;
}

/**
 * Widened to string keys, so that an id from the tables can be looked up without a cast.
 */
const commonFactors: Readonly<Record<string, string>> = unitFactors;

/** Reads `id: symbol = factor`; the symbol may be the id, and common units have their factor already. */
function readUnit(text: string): ChemUnit {
  // The factor is cut off first, then the name is split: "cm3: cm³ = 0.000001" gives the id cm3,
  // the symbol cm³ and the factor 0.000001. A bare "kg" serves as both id and symbol.
  const [name, factor] = text.split(" = ") as [string, string?];
  const [id, sym = id] = name.split(": ") as [string, string?];
  // A factor written in the table wins over the common one.
  return { id, sym, f: factor ?? commonFactors[id] ?? "" };
}

const units = (table: string): readonly ChemUnit[] => table.split("; ").map(readUnit);

/**
 * The ids are also used in the keys of the temperature formulas, so renaming one there breaks its
 * conversions. Separators are matched with their spaces, "; " between units and " = " before a
 * factor.
 */
export const CHEM_UNITS: Readonly<Record<Quantity, readonly ChemUnit[]>> = {
  length: units("m; km; cm; mm; um: µm; nm; pm; A: Å = 0.0000000001; in; ft; yd; mi"),
  mass: units("kg; g; mg; ug: µg; t; u: u (Da) = 0.00000000000000000000000000166053906892; lb; oz"),
  volume: units(
    "L; mL; m3: m³ = 1; cm3: cm³ = 0.000001; dm3: dm³ = 0.001; uL: µL; " +
      "gal: gal (US); qt: qt (US); floz: fl oz (US); in3: in³ = 0.0254^3",
  ),
  temperature: units("C: °C; F: °F; K; R: °R"),
  pressure: units("Pa; kPa; atm; bar; mmHg; torr; psi"),
  energy: units("J; kJ; cal; kcal; eV; kWh; Btu"),
  amount: units("mol; mmol; umol: µmol; kmol; particles = 1/602214076000000000000000"),
};
export const quantities = Object.keys(CHEM_UNITS) as Quantity[];

/**
 * Returns the object from the table itself, which lets convertUnit compare two units by identity.
 */
function findUnit(quantity: Quantity, id: string): ChemUnit {
  const unit = CHEM_UNITS[quantity].find((candidate) => candidate.id === id);
  if (!unit) throw new RangeError(`unknown unit ${id}`);
  return unit;
}

const factorOf = ({ f }: ChemUnit): FormulaDecimal => compileFormula(f)({});

/** With the value in place of x. */
const temperatures: Readonly<Record<string, string>> = {
  "C F": "x*9/5+32",
  "F C": "(x-32)*5/9",
  "C K": "x+273.15",
  "K C": "x-273.15",
  "F K": "(x-32)*5/9+273.15",
  "K F": "(x-273.15)*9/5+32",
  "R F": "x-459.67",
  "F R": "x+459.67",
  "K R": "x*9/5",
  "R K": "x*5/9",
  "C R": "(x+273.15)*9/5",
  "R C": "x*5/9-273.15",
};

const mostRatioDigits = 12;

/** What the calculator computes, with factors that a person can recognise. */
function scaledExpr(v: string, from: ChemUnit, to: ChemUnit): string {
  // A factor such as 1/602214076000000000000000 needs parentheses, or dividing by it would divide
  // by both of its numbers in turn.
  const inserted = ({ f }: ChemUnit) => (/[/^]/.test(f) ? `(${f})` : f);
  if (to.f === "1") return `${v}*${inserted(from)}`;
  if (from.f === "1") return `${v}/${inserted(to)}`;
  const ratio = factorOf(from).div(factorOf(to)).toFixed();
  // Leading zeros and the point don't count. cm³ to dm³ gives the short ratio 0.001, but cm³ to
  // in³ gives an endless one, so both factors are written out instead.
  const isShort = ratio.replace(".", "").replace(/^0+/, "").length <= mostRatioDigits;
  return isShort ? `${v}*${ratio}` : `${v}*${inserted(from)}/${inserted(to)}`;
}

export interface Conversion {
  readonly value: FormulaDecimal;
  readonly expr: string;
}

/** Converts a number as it was typed, with a point. Throws for a text that is none. */
export function convertUnit(quantity: Quantity, text: string, fromId: string, toId: string): Conversion {
  const value = new FormulaDecimal(text);
  const v = plainNumber(value);
  const [from, to] = [findUnit(quantity, fromId), findUnit(quantity, toId)];
  // Leaves the number unchanged, and keeps equal scales away from the temperature formulas, which
  // have no entry for them.
  if (from === to) return { value, expr: v };
  if (quantity === "temperature") {
    // Each formula contains x once, so replacing the first one is enough: 25 from C to F becomes
    // 25*9/5+32, which is 77.
    const expr = temperatures[`${fromId} ${toId}`]!.replace("x", v);
    return { value: compileFormula(expr)({}), expr };
  }
  const converted = value.times(factorOf(from)).div(factorOf(to)).toSignificantDigits(30);
  return { value: converted, expr: scaledExpr(v, from, to) };
}

/** To 10 digits. */
export function convertedText(value: FormulaDecimal): string {
  const rounded = value.toSignificantDigits(10);
  // Zero is tested by itself because it fails the lower limit. Other values are written plainly
  // from 0.0001 up to, but not including, 1e12.
  const isPlain = value.isZero() || (value.abs().gte(1e-4) && value.abs().lt(1e12));
  return isPlain ? withMinusSign(rounded.toFixed()) : toScientific(rounded);
}
