import { DARK_CURVE_COLORS } from "../document/colors.ts";

/** The colours of the paper and of what is printed on it. */
export interface PaperColors {
  readonly background: string;
  readonly grid: string;
  readonly majorGrid: string;
  readonly axis: string;
  readonly label: string;
  /** Points of interest. */
  readonly quiet: string;
}

const light: PaperColors = {
  background: "#ffffff",
  grid: "rgba(0,0,0,0.06)",
  majorGrid: "rgba(0,0,0,0.14)",
  axis: "#2a2f38",
  label: "#2a2f38",
  quiet: "#6b7280",
};
const dark: PaperColors = {
  background: "#14161b",
  grid: "rgba(255,255,255,0.06)",
  majorGrid: "rgba(255,255,255,0.14)",
  axis: "#c9ced8",
  label: "#c9ced8",
  quiet: "#9aa1ad",
};

const variables = {
  background: "--gc-bg",
  grid: "--gc-grid",
  majorGrid: "--gc-grid-major",
  axis: "--gc-axis",
  label: "--gc-label",
} as const;

/** A skin may set its own colours as style variables. */
export function paperColors(isDark: boolean): PaperColors {
  const style = getComputedStyle(document.documentElement);
  const own = Object.entries(variables).flatMap(([name, variable]) => {
    const value = style.getPropertyValue(variable).trim();
    return value ? [[name, value]] : [];
  });
  return { ...(isDark ? dark : light), ...Object.fromEntries(own) };
}

/** A line's colour as it is shown: black would vanish on dark paper. */
export function shownColor(color: string, isDark: boolean): string {
  return (isDark && DARK_CURVE_COLORS[color]) || color;
}
