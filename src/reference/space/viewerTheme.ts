import { colorReader } from "./colors.ts";
import { Color, LinearSRGBColorSpace } from "./three.ts";

/** The colours that 3D content is built with, as texts of a style sheet. */
export interface ViewerTheme {
  readonly accent: string;
  readonly fg: string;
  readonly bg: string;
  /** For what stands behind the content. */
  readonly muted: string;
  /** The further tones of all lab drawings. */
  readonly t2: string;
  readonly t3: string;
  readonly t4: string;
}

/** Mixes the channels as they are written. Declaring them linear keeps the library from converting them. */
function blend(from: string, to: string, share: number): string {
  const written = (color: string) => new Color().setStyle(color, LinearSRGBColorSpace);
  return `#${written(from).lerp(written(to), share).getHexString(LinearSRGBColorSpace)}`;
}

export function readViewerTheme(area: HTMLElement, isOnPaper: boolean): ViewerTheme {
  const read = colorReader(area, isOnPaper);
  const fg = read("--text", "#1b2230");
  const bg = read("--surface", "#ffffff", "backgroundColor");
  return {
    accent: read("--accent", "#2f6fed"),
    fg,
    bg,
    muted: blend(fg, bg, 0.4),
    t2: "#e2733a",
    t3: "#23a06a",
    t4: "#8a63d2",
  };
}
