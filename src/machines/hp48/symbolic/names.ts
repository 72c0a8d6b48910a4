/**
 * The symbolic engine reads names in small letters and keeps some for itself. So a variable of the stack language
 * is a symbol of its own there: a mark, then a small letter for each capital, "_" before a small letter or another
 * "_", and "_" with three digits for a Greek letter.
 */
const MARK = "_0";
const FIRST_GREEK = 0x370;

export function nameToSymbol(name: string): string {
  return (
    MARK +
    name.replace(/[^0-9]/g, (char) => {
      if (char >= "A" && char <= "Z") return char.toLowerCase();
      if (char === "_" || (char >= "a" && char <= "z")) return `_${char}`;
      return `_${String(char.charCodeAt(0) - FIRST_GREEK).padStart(3, "0")}`;
    })
  );
}

export function symbolToName(symbol: string): string {
  return symbol.slice(MARK.length).replace(/_(\d{3})|_(.)|([a-z])/g, (_, greek, same, capital) => {
    if (greek) return String.fromCharCode(FIRST_GREEK + Number(greek));
    return same ?? capital.toUpperCase();
  });
}

export const isEncodedSymbol = (symbol: string): boolean => symbol.startsWith(MARK);
