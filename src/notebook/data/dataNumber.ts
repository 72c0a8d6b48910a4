const numberText = /^[-+]?(?:\d+(?:\.\d*)?|\.\d+)(?:e[-+]?\d+)?$/i;

/** The finite number in a cell, which may stand before a percent sign or behind a dollar sign. */
export function readDataNumber(cell: string): number | undefined {
  const text = cell.trim().replace(/%$/, "").replace(/^\$/, "").replace(/[−–⁻]/g, "-").replace("ᴇ", "e");
  const number = numberText.test(text) ? Number(text) : Number.NaN;
  return Number.isFinite(number) ? number : undefined;
}
