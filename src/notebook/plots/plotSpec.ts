/** The colours of a plot's series, in the order of use. */
export const PLOT_PALETTE = ["#3b7ddd", "#e0672a", "#1f9d63", "#8a5cd1", "#d23f6a", "#2a9fb3"] as const;

export const paletteColor = (index: number): string => PLOT_PALETTE[index % PLOT_PALETTE.length]!;

/** Gives NaN, or throws, where it has no value. */
export type PlotFunction = (x: number) => number;

interface SeriesLook {
  /** Stands in the legend, unless it is empty. */
  readonly label: string;
  readonly color: string;
}

export type PlotSeries = SeriesLook &
  (
    | { readonly type: "fn"; readonly f: PlotFunction }
    | { readonly type: "points"; readonly xs: readonly number[]; readonly ys: readonly number[] }
    | { readonly type: "hline"; readonly y: number }
    /** One edge more than counts, ascending. */
    | { readonly type: "bars"; readonly edges: readonly number[]; readonly counts: readonly number[] }
  );

/** The part of the plane that a plot shows. */
export interface PlotView {
  readonly x0: number;
  readonly x1: number;
  readonly y0: number;
  readonly y1: number;
}

export interface PlotSpec {
  readonly series: readonly PlotSeries[];
  readonly view: PlotView;
  /** The spoken description. */
  readonly aria: string;
  /** Further lines of the legend. */
  readonly notes: readonly string[];
}

export type PlotRange = readonly [low: number, high: number];

/** A surface over a rectangle. */
export interface Plot3DSpec {
  readonly f: (x: number, y: number) => number;
  readonly x: PlotRange;
  readonly y: PlotRange;
  readonly label: string;
}
