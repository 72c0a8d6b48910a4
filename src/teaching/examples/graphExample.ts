import type { GraphSpec, GraphSpecWindow } from "../../machines/contract.ts";
import type { MessageKey } from "../../ui/services/texts.ts";

type IdIn<Key> = Key extends `graphEx.${infer Id}.why` ? Id : never;

/** An example has texts of its own in every language. */
export type GraphExampleId = IdIn<MessageKey>;

/** 1 for beginners, 3 for advanced students. */
export type GraphExampleLevel = 1 | 2 | 3;

/** An example without its category, which the table gives it. */
export interface ExampleContent {
  readonly id: GraphExampleId;
  readonly titleKey: MessageKey;
  /** One line. */
  readonly descKey: MessageKey;
  /** The mathematics behind it. */
  readonly whyKey: MessageKey;
  /** What to observe. */
  readonly lookKey: MessageKey;
  readonly spec: GraphSpec;
  /** Lower-case words and phrases to be found by. */
  readonly tags: readonly string[];
  readonly level: GraphExampleLevel;
}

/** The scales are 1 when left out. */
export type Bounds = readonly [
  xmin: number,
  xmax: number,
  ymin: number,
  ymax: number,
  xscl?: number,
  yscl?: number,
];
export type Range = readonly [min: number, max: number, step: number];

/** The colour of the first function, the second and so on. */
export const exampleColors = ["#5b9dff", "#ff6b5e", "#4cc38a", "#f2b544"] as const;

function example(
  id: GraphExampleId,
  level: GraphExampleLevel,
  tags: string,
  spec: Pick<GraphSpec, "mode" | "angle"> & {
    readonly exprs: readonly string[];
    readonly window: GraphSpecWindow;
  },
): ExampleContent {
  const { exprs, ...others } = spec;
  return {
    id,
    titleKey: `graphEx.${id}.t`,
    descKey: `graphEx.${id}.d`,
    whyKey: `graphEx.${id}.why`,
    lookKey: `graphEx.${id}.look`,
    spec: { ...others, fns: exprs.map((expr, place) => ({ expr, color: exampleColors[place] })) },
    tags: tags.split(", "),
    level,
  };
}

function windowOf([xmin, xmax, ymin, ymax, xscl = 1, yscl = 1]: Bounds): GraphSpecWindow {
  return { xmin, xmax, xscl, ymin, ymax, yscl };
}

/** y as a function of X. */
export function func(
  id: GraphExampleId,
  level: GraphExampleLevel,
  exprs: readonly string[],
  bounds: Bounds,
  tags: string,
  angle?: "RAD" | "DEG",
): ExampleContent {
  return example(id, level, tags, { mode: "func", exprs, window: windowOf(bounds), ...(angle && { angle }) });
}

/** x and y as functions of T, joined by ";". */
export function par(
  id: GraphExampleId,
  level: GraphExampleLevel,
  exprs: readonly string[],
  bounds: Bounds,
  [tmin, tmax, tstep]: Range,
  tags: string,
): ExampleContent {
  const window = { ...windowOf(bounds), tmin, tmax, tstep };
  return example(id, level, tags, { mode: "par", exprs, window, angle: "RAD" });
}

/** The distance from the centre as a function of θ. */
export function pol(
  id: GraphExampleId,
  level: GraphExampleLevel,
  exprs: readonly string[],
  bounds: Bounds,
  [thetamin, thetamax, thetastep]: Range,
  tags: string,
): ExampleContent {
  const window = { ...windowOf(bounds), thetamin, thetamax, thetastep };
  return example(id, level, tags, { mode: "pol", exprs, window, angle: "RAD" });
}
