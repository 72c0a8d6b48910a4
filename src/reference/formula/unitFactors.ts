/** What one of each is in coherent SI units: exact, and typed into a calculator as it stands. */
export const unitFactors = {
  m: "1",
  km: "1000",
  cm: "0.01",
  mm: "0.001",
  um: "0.000001",
  nm: "0.000000001",
  pm: "0.000000000001",
  in: "0.0254",
  ft: "0.3048",
  yd: "0.9144",
  mi: "1609.344",

  kg: "1",
  g: "0.001",
  mg: "0.000001",
  ug: "0.000000001",
  t: "1000",
  lb: "0.45359237",
  oz: "0.45359237/16",

  L: "0.001",
  mL: "0.000001",
  uL: "0.000000001",
  gal: "0.003785411784",
  qt: "0.003785411784/4",
  floz: "0.003785411784/128",

  Pa: "1",
  kPa: "1000",
  bar: "100000",
  atm: "101325",
  psi: "6894.757293168",
  mmHg: "133.322387415",
  torr: "101325/760",

  J: "1",
  kJ: "1000",
  cal: "4.184",
  kcal: "4184",
  eV: "0.0000000000000000001602176634",
  kWh: "3600000",
  Btu: "1055.05585262",

  mol: "1",
  mmol: "0.001",
  umol: "0.000001",
  kmol: "1000",
} as const;

export type CommonUnit = keyof typeof unitFactors;
