const NAMES: ReadonlyMap<string, string> = new Map([
  ["asin", "sin⁻¹"],
  ["acos", "cos⁻¹"],
  ["atan", "tan⁻¹"],
  ["asinh", "sinh⁻¹"],
  ["acosh", "cosh⁻¹"],
  ["atanh", "tanh⁻¹"],
  ["ipart", "iPart"],
  ["fpart", "fPart"],
  ["ncr", "nCr"],
  ["npr", "nPr"],
  ["stdevsamp", "stDevSamp"],
  ["stdevpop", "stDevPop"],
  ["varsamp", "varSamp"],
  ["varpop", "varPop"],
  ["derivative", "d"],
  ["integral", "∫"],
  ["sigma", "Σ"],
  ["prodseq", "Π"],
  ["normcdf", "normCdf"],
  ["normpdf", "normPdf"],
  ["invnorm", "invNorm"],
  ["binompdf", "binomPdf"],
  ["binomcdf", "binomCdf"],
  ["poisspdf", "poissPdf"],
  ["poisscdf", "poissCdf"],
]);

/** The name under which a function is printed; the parser reads all of them back. */
export function displayName(name: string): string {
  return NAMES.get(name) ?? name;
}
