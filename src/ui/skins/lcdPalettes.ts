/** The colours that the screen renderers draw in. */
export interface LcdPalette {
  /** The background, a gradient from `bg` at the top to `bg2` at the bottom. */
  readonly bg: string;
  readonly bg2: string;
  /** Lit dots, segments and text. */
  readonly ink: string;
  /** The unlit dots of a dot-matrix display. */
  readonly ghost: string;
  readonly dim: string;
  readonly grid: string;
  readonly axis: string;
  /** The unlit segments, points and commas of a segment display. */
  readonly segOff: string;
  /** The area under a curve. */
  readonly shade: string;
  /** The names that machines give their curves; any other name is a CSS colour. */
  readonly curves: Readonly<Record<string, string>>;
}

export const CURVE_COLORS: Readonly<Record<string, string>> = {
  blue: "#1f5fd1",
  red: "#d23a3a",
  black: "#1b1f1c",
  magenta: "#b8329b",
  green: "#1d8a49",
  orange: "#d9741f",
  brown: "#8a5a2b",
  navy: "#203a7a",
  ltblue: "#3aa0e0",
  yellow: "#b59a12",
  gray: "#6b716c",
  grey: "#6b716c",
  white: "#f4f4f4",
  darkgray: "#3b403c",
  lightgray: "#9aa09b",
};

export const lcdPalettes = {
  graphite: {
    bg: "#c8d2bd",
    bg2: "#b7c2ab",
    ink: "#1a211c",
    ghost: "rgba(26,33,28,0.055)",
    dim: "rgba(26,33,28,0.72)",
    grid: "rgba(26,33,28,0.13)",
    axis: "rgba(26,33,28,0.85)",
    segOff: "rgba(26,33,28,0.045)",
    shade: "rgba(31,95,209,0.22)",
    curves: CURVE_COLORS,
  },
  chalk: {
    bg: "#e6e9e1",
    bg2: "#d8dcd2",
    ink: "#16191a",
    ghost: "rgba(22,25,26,0.045)",
    dim: "rgba(22,25,26,0.66)",
    grid: "rgba(22,25,26,0.11)",
    axis: "rgba(22,25,26,0.8)",
    segOff: "rgba(22,25,26,0.04)",
    shade: "rgba(31,95,209,0.2)",
    curves: CURVE_COLORS,
  },
  ocean: {
    bg: "#cfe0e3",
    bg2: "#bccfd3",
    ink: "#10232b",
    ghost: "rgba(16,35,43,0.05)",
    dim: "rgba(16,35,43,0.70)",
    grid: "rgba(16,35,43,0.12)",
    axis: "rgba(16,35,43,0.8)",
    segOff: "rgba(16,35,43,0.045)",
    shade: "rgba(31,95,209,0.22)",
    curves: CURVE_COLORS,
  },
  sunset: {
    bg: "#e9dcc3",
    bg2: "#dccbab",
    ink: "#2a1a0d",
    ghost: "rgba(42,26,13,0.05)",
    dim: "rgba(42,26,13,0.70)",
    grid: "rgba(42,26,13,0.12)",
    axis: "rgba(42,26,13,0.8)",
    segOff: "rgba(42,26,13,0.045)",
    shade: "rgba(210,58,58,0.2)",
    curves: CURVE_COLORS,
  },
  contrast: {
    bg: "#ffffff",
    bg2: "#ffffff",
    ink: "#000000",
    ghost: "rgba(0,0,0,0)",
    dim: "rgba(0,0,0,0.75)",
    grid: "rgba(0,0,0,0.22)",
    axis: "#000000",
    segOff: "rgba(0,0,0,0.05)",
    shade: "rgba(0,64,255,0.25)",
    curves: {
      ...CURVE_COLORS,
      blue: "#0033cc",
      red: "#cc0000",
      green: "#006600",
      yellow: "#7a5c00",
      ltblue: "#005f99",
    },
  },
} satisfies Record<string, LcdPalette>;
