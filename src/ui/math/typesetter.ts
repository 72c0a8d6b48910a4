import katex, { type KatexOptions } from "katex";
import "katex/dist/katex.min.css";

/** The typesetter draws the faults that it finds; it fails only at a text that is nested too deeply for it. */
function typesetSafely(tex: string, options: KatexOptions): string {
  try {
    return katex.renderToString(tex, { throwOnError: false, ...options });
  } catch {
    return tex.replace(/[&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`);
  }
}

/** Typesets TeX texts and keeps the markup; the store is emptied when a new text finds more than `limit` in it. */
export function createTypesetter<Style extends string>(
  limit: number,
  optionsOf: (style: Style) => KatexOptions,
) {
  const markup = new Map<string, string>();
  return (tex: string, style: Style): string => {
    const key = style + tex;
    const known = markup.get(key);
    if (known !== undefined) return known;
    if (markup.size > limit) markup.clear();
    const html = typesetSafely(tex, optionsOf(style));
    markup.set(key, html);
    return html;
  };
}
