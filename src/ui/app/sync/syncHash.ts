/** FNV-1a over the text's code units, then its length: two texts with the same hash count as equal. */
export function syncHash(text: string): string {
  let hash = 2166136261;
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 16777619);
  return `${(hash >>> 0).toString(16).padStart(8, "0")}:${text.length.toString(36)}`;
}
