/*
 * Holds the units as factors to coherent SI units and finds them by symbol. The groups state each
 * set of dimensions beside its units; when the module loads they are unfolded into two maps, one
 * for the units that the lab lists and one for those it only reads. Lookups search both maps, the
 * listed one first, and nothing changes them afterwards. Temperatures with an offset stay outside
 * the maps and have an error of their own.
 */
import { type CommonUnit, compileFormula, unitFactors } from "../../formula/index.ts";
import { type DimVector, dimensions, sameDimensions } from "./dimensions.ts";
import { type Quantity, quantity, UnitsError } from "./quantity.ts";

/**
 * Exponents of the SI base units: a force is m·kg/s².
 */
const force = { m: 1, kg: 1, s: -2 };
const energy = { m: 2, kg: 1, s: -2 };
const voltage = { m: 2, kg: 1, s: -3, A: -1 };

/**
 * Units that share dimensions and counts. Two groups may have the same dimensions, as Hz and rpm
 * do.
 */
interface UnitGroup {
  /**
   * Only exponents other than zero are written; angles have none at all.
   */
  readonly d: Parameters<typeof dimensions>[0];
  /**
   * Dimensions can't tell a radian per second from a hertz, as both are 1/s. These marks can, and
   * so 60 rpm to Hz is refused.
   */
  readonly counts?: { readonly angle?: 1; readonly hertz?: 1 };
  /** What one of each is in coherent SI units. */
  readonly units: Readonly<Record<string, number>>;
  /** Those that are read and stand in no list. */
  readonly others?: UnitGroup["units"];
}

/**
 * Takes the factor from the table that formulas use, so both give the same value. The formulas of
 * the factors contain no variables, hence the empty object.
 */
const factorOf = (unit: CommonUnit): number => compileFormula(unitFactors[unit])({}).toNumber();

/**
 * Keeps the order of its arguments, which carries through the spreads below into the order of the
 * map.
 */
const common = (...symbols: readonly CommonUnit[]): UnitGroup["units"] =>
  Object.fromEntries(symbols.map((symbol) => [symbol, factorOf(symbol)]));

/**
 * In cubic metres, like all volumes here. The US pint is an eighth of it.
 */
const gallon = factorOf("gal");
/**
 * Also in cubic metres: 4.54609 L. It is divided by 8 for the pint and by 160 for the fluid ounce.
 */
const imperialGallon = 0.00454609;

/**
 * A symbol must occur once only: within a list the later entry would replace the earlier, and a
 * listed unit hides one of the same name in the others. Outside the metre group it is enough to
 * write micro with the micro sign, since findUnit turns the Greek letter into it.
 */
const groups: readonly UnitGroup[] = [
  {
    d: { m: 1 },
    units: {
      ...common("m", "km", "cm", "mm", "um"),
      "\u00b5m": 1e-6,
      "\u03bcm": 1e-6,
      ...common("nm", "in", "ft", "yd", "mi"),
      au: 149597870700,
      ly: 9460730472580800,
    },
    others: { hm: 100, dam: 10, dm: 0.1, ...common("pm"), nmi: 1852 },
  },
  { d: { m: 2 }, units: {}, others: { ha: 10000, acre: 4046.8564224 } },
  {
    d: { kg: 1 },
    units: common("kg", "g", "mg", "t", "lb", "oz"),
    others: { "\u00b5g": factorOf("ug"), st: 6.35029318 },
  },
  {
    d: { s: 1 },
    units: {
      s: 1,
      ms: 0.001,
      us: 1e-6,
      "\u00b5s": 1e-6,
      ns: 1e-9,
      min: 60,
      h: 3600,
      hr: 3600,
      day: 86400,
      yr: 31557600,
    },
    others: { week: 604800 },
  },
  { d: { A: 1 }, units: { A: 1, mA: 0.001 } },
  { d: { K: 1 }, units: { K: 1 } },
  {
    d: { mol: 1 },
    units: common("mol", "mmol"),
    others: { "\u00b5mol": factorOf("umol"), ...common("kmol") },
  },
  { d: { cd: 1 }, units: { cd: 1 } },
  { d: force, units: { N: 1, kN: 1000, lbf: 4.4482216152605, dyn: 1e-5 } },
  {
    d: energy,
    units: {
      ...common("J", "kJ"),
      MJ: 1e6,
      ...common("cal", "kcal", "eV"),
      Wh: 3600,
      ...common("kWh"),
      erg: 1e-7,
    },
    others: { Nm: 1, ...common("Btu") },
  },
  { d: { m: 2, kg: 1, s: -3 }, units: { W: 1, kW: 1000, MW: 1e6, hp: 745.69987158227 } },
  {
    d: { m: -1, kg: 1, s: -2 },
    units: { ...common("Pa", "kPa"), MPa: 1e6, ...common("bar", "atm", "psi", "mmHg") },
    others: { hPa: 100, mbar: 100, ...common("torr") },
  },
  { d: { s: -1 }, counts: { hertz: 1 }, units: { Hz: 1, kHz: 1000, MHz: 1e6, GHz: 1e9 } },
  { d: { s: 1, A: 1 }, units: { C: 1, mC: 0.001, uC: 1e-6, "\u00b5C": 1e-6, nC: 1e-9 } },
  { d: voltage, units: { V: 1, mV: 0.001, kV: 1000 } },
  { d: { m: 2, kg: 1, s: -3, A: -2 }, units: { ohm: 1, Ω: 1, kohm: 1000, kΩ: 1000 } },
  {
    d: { m: -2, kg: -1, s: 4, A: 2 },
    units: { F: 1, uF: 1e-6, "\u00b5F": 1e-6, nF: 1e-9, pF: 1e-12 },
  },
  { d: { kg: 1, s: -2, A: -1 }, units: { T: 1, mT: 0.001 } },
  { d: { m: 2, kg: 1, s: -2, A: -2 }, units: { H: 1 } },
  { d: { m: 2, kg: 1, s: -2, A: -1 }, units: { Wb: 1 } },
  {
    d: { m: 3 },
    units: common("L", "mL"),
    others: {
      hL: 0.1,
      dL: 1e-4,
      cL: 1e-5,
      "\u00b5L": factorOf("uL"),
      "US gal": gallon,
      "US qt": factorOf("qt"),
      "US pt": gallon / 8,
      "US fl oz": factorOf("floz"),
      "imp gal": imperialGallon,
      "imp pt": imperialGallon / 8,
      "imp fl oz": imperialGallon / 160,
    },
  },
  { d: { m: 1, s: -1 }, units: { mph: 0.44704, kph: 1000 / 3600, knot: 1852 / 3600 } },
  {
    d: {},
    counts: { angle: 1 },
    units: { rad: 1, deg: Math.PI / 180, "°": Math.PI / 180, rev: 2 * Math.PI },
    others: { arcmin: Math.PI / 10800, arcsec: Math.PI / 648000 },
  },
  { d: { s: -1 }, counts: { angle: 1 }, units: { rpm: (2 * Math.PI) / 60 } },
];

/**
 * Picks one of the two lists from every group; a group without others adds nothing. Each unit
 * becomes the quantity of one of it, so the hour is 3600 with the dimension of time.
 */
const quantitiesOf = (list: "units" | "others"): ReadonlyMap<string, Quantity> =>
  new Map(
    groups.flatMap(({ d, counts, [list]: units = {} }) =>
      Object.entries(units).map(([symbol, factor]) => [symbol, quantity(factor, dimensions(d), counts)]),
    ),
  );

/** Those that the lab lists, by symbol; prefixes stand only where they are listed. */
export const UNITS = quantitiesOf("units");

/** Those that people write besides. */
export const OTHER_UNITS = quantitiesOf("others");

/** Temperatures that don't begin at absolute zero; they are converted, never calculated with. */
export const temperatureSymbols = ["degC", "°C", "degF", "°F"] as const;
/**
 * A factor alone can't describe these: 25 °C is 25 + 273.15 = 298.15 K.
 */
const affineSymbols: ReadonlySet<string> = new Set(temperatureSymbols);

/**
 * The only symbols whose case is forgiven here. Elsewhere it matters, as in mW and MW.
 */
const spellings: ReadonlyMap<string, string> = new Map([
  ["l", "L"],
  ["ml", "mL"],
]);

/**
 * Tries the symbol as typed, then one other spelling: ml becomes mL, and a Greek mu becomes the
 * micro sign. Gives undefined for unknown names and also for °C and its like.
 */
export function findUnit(typed: string): Quantity | undefined {
  const find = (symbol: string) => UNITS.get(symbol) ?? OTHER_UNITS.get(symbol);
  // The Greek letter looks exactly like the micro sign.
  return find(typed) ?? find(spellings.get(typed) ?? typed.replace("\u03bc", "\u00b5"));
}

/**
 * Wider than findUnit: °C counts as a symbol here, although lookupUnit throws for it.
 */
export const isUnitSymbol = (text: string): boolean =>
  findUnit(text) !== undefined || affineSymbols.has(text);

/**
 * For places that need a factor. A temperature with an offset gets the error "affine", so that it
 * isn't reported as an unknown name.
 */
export function lookupUnit(symbol: string): Quantity {
  const unit = findUnit(symbol);
  if (unit) return unit;
  throw new UnitsError(affineSymbols.has(symbol) ? "affine" : "unknown", symbol);
}

/** Hertz last, since everything per second would be one. */
const namedUnits = ["N", "J", "W", "Pa", "C", "V", "Ω", "F", "T", "H", "Wb", "Hz"] as const;

/**
 * The first match wins, and counts are not compared. For m²·kg/s² this gives J; for m/s, which has
 * no name, undefined. Each name in the list must be in UNITS, not in OTHER_UNITS.
 */
export const namedUnitFor = (d: DimVector): string | undefined =>
  namedUnits.find((symbol) => sameDimensions(UNITS.get(symbol)!.d, d));
