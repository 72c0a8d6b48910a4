/** Whether a result can be typed into a calculation: not a message such as "Done", nor a list of named results. */
export function isValue(result: string): boolean {
  const isOneLine = !result.includes("\n") || result.startsWith("[[");
  const hasWords = /[A-Za-z]{2,}(?![A-Za-z\d⁻(])/.test(result);
  return isOneLine && /[\p{L}\p{N}]/u.test(result) && !/[=:?]/.test(result) && !hasWords;
}
