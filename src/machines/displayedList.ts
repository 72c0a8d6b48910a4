/** A list, vector or matrix as a display writes it, {1 2 3}, with the commas that a typed one has. */
export function withCommas(text: string): string {
  if (text.includes(",") || !/^(\{.*\}|\[\[.*\]\]|\[[^[\]]*\])$/u.test(text)) return text;
  return text.replace(/([{[]) +/gu, "$1").replace(/ +/gu, ",");
}
