import { type FieldChecks, isBoolean, isOneOf } from "../../../base/checks.ts";

/** Which lists the calculations read. A frequency list 0 stands for "each value once". */
export interface StatSettings {
  readonly x1: number;
  readonly f1: number;
  readonly x2: number;
  readonly y2: number;
  readonly f2: number;
}

export const statGraphTypes = ["Scatter", "xyLine", "Hist", "MedBox", "NDist"] as const;
export const pointMarks = ["box", "dot", "plus"] as const;
export const statColors = ["blue", "red", "green", "magenta", "black"] as const;

export interface StatGraph {
  readonly type: (typeof statGraphTypes)[number];
  readonly xl: number;
  readonly yl: number;
  readonly fl: number;
  readonly mark: (typeof pointMarks)[number];
  readonly color: (typeof statColors)[number];
  /** Drawn by SELECT. */
  readonly on: boolean;
}

export const defaultStatSettings: StatSettings = { x1: 1, f1: 0, x2: 1, y2: 2, f2: 0 };

export const defaultStatGraphs: readonly StatGraph[] = (["blue", "red", "green"] as const).map(
  (color, i) => ({
    type: "Scatter",
    xl: 1,
    yl: 2,
    fl: 0,
    mark: "box",
    color,
    on: i === 0,
  }),
);

const isList = isOneOf(1, 2, 3, 4, 5, 6);
const isFrequencyList = isOneOf(0, 2, 3, 4, 5, 6);

export const statSettingChecks: FieldChecks<StatSettings> = {
  x1: isList,
  f1: isFrequencyList,
  x2: isList,
  y2: isList,
  f2: isFrequencyList,
};

export const statGraphChecks: FieldChecks<StatGraph> = {
  type: isOneOf(...statGraphTypes),
  xl: isList,
  yl: isList,
  fl: isFrequencyList,
  mark: isOneOf(...pointMarks),
  color: isOneOf(...statColors),
  on: isBoolean,
};

/** What the Statistics application remembers besides the lists. */
export class StatState {
  set: StatSettings = defaultStatSettings;
  graphs: readonly StatGraph[] = defaultStatGraphs;
  /** What was typed into the forms of distributions and tests, by the form's title. */
  readonly memo = new Map<string, Record<string, number>>();
}
