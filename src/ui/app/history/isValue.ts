/** Whether a result can be typed into a calculation: not a message such as "Done", nor a list of named results. */
export function isValue(result: string): boolean {
  // A number of another base, such as h000000FF.
  if (/^[hbo]?[\dA-F]{8,}$/.test(result)) return true;
  // Older versions of some models kept only the first line of a matrix.
  if (result.startsWith("[[") && !result.endsWith("]]")) return false;
  const isOneLine = !result.includes("\n") || result.startsWith("[[");
  const hasWords = /[A-Za-z]{2,}(?![A-Za-z\d⁻(])/.test(result);
  return isOneLine && /[\p{L}\p{N}]/u.test(result) && !/[=:?]/.test(result) && !hasWords;
}
