/** A quoted text, or a number with its power of ten; 2e3x is a product with the name e3x. */
const powerOfTen =
  /"[^"]*"|(?<!(?!π)[\p{L}\p{M}\d_.])(\d+\.?\d*|\.\d+)e([-−]\d+(?!\d|\.\d)|\d+(?![\p{L}\p{M}\d_]|\.\d))/gu;

const standsAlone = (name: string): RegExp =>
  new RegExp(`(?<![\\p{L}\\p{M}\\d_.])${name}(?![\\p{L}\\p{M}\\d_])`, "iu");

/** A typed text in which 2e-3 is no product with the number e, unless the e begins a name that somebody uses. */
export function withPowersOfTen(text: string, isUsed: (name: string) => boolean): string {
  const isName = (name: string) => isUsed(name) || standsAlone(name).test(text);
  return text.replace(powerOfTen, (written: string, number?: string, exponent = "") =>
    number === undefined || isName(`e${exponent}`) ? written : `${number}E${exponent}`,
  );
}
