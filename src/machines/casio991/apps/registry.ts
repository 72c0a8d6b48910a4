import type { MenuChoice } from "../../natural/namedItems.ts";
import type { MenuItem } from "../../natural/views/menu.ts";
import type { Casio991Machine } from "../machine.ts";
import { keyChoices } from "../typedItems.ts";
import { baseOptions } from "./baseN.ts";
import { calculateOptions } from "./calculate.ts";
import { complexOptions } from "./complex.ts";
import { distributionMenu } from "./distribution.ts";
import { equationMenu } from "./equation.ts";
import { matrixOptions, vectorOptions } from "./matrix.ts";
import { ratioMenu } from "./ratio.ts";
import { statOptions, statTypeMenu } from "./statistics.ts";
import { tableSetup } from "./table.ts";

export const applicationIds = [
  "calc",
  "cplx",
  "base",
  "matrix",
  "vector",
  "stat",
  "dist",
  "table",
  "eqn",
  "ratio",
] as const;

export type ApplicationId = (typeof applicationIds)[number];

interface Application {
  /** Shown above the display. */
  readonly tag?: string;
  /** The OPTN menu. */
  readonly options: (machine: Casio991Machine) => readonly MenuItem[];
  /** The first screen; without one, the home entry is it. */
  readonly open?: (machine: Casio991Machine) => void;
  /** Works in forms only: its home screen takes no entry and leads back to the first screen. */
  readonly formsOnly?: true;
}

export const applications: Readonly<Record<ApplicationId, Application>> = {
  calc: { options: calculateOptions },
  cplx: { tag: "CMPLX", options: complexOptions },
  base: { tag: "BASE", options: baseOptions },
  matrix: { tag: "MAT", options: matrixOptions },
  vector: { tag: "VCT", options: vectorOptions },
  stat: { tag: "STAT", options: statOptions, open: statTypeMenu },
  dist: { tag: "DIST", options: calculateOptions, open: distributionMenu, formsOnly: true },
  table: { tag: "TABLE", options: calculateOptions, open: tableSetup, formsOnly: true },
  eqn: { tag: "EQN", options: calculateOptions, open: equationMenu, formsOnly: true },
  ratio: { tag: "RATIO", options: calculateOptions, open: ratioMenu, formsOnly: true },
};

const choicesIn = (items: readonly MenuItem[]): MenuChoice[] =>
  items.flatMap(({ label, types, sub = [] }) => [
    ...(types ? [[label, types] as const] : []),
    ...choicesIn(sub),
  ]);

/** What can be typed by name in the application: lines of whole numbers take only what their own menu has. */
export const choicesOf = (machine: Casio991Machine): readonly MenuChoice[] => [
  ...(machine.app === "base" ? [] : [...keyChoices, ...choicesIn(calculateOptions(machine))]),
  ...choicesIn(applications[machine.app].options(machine)),
];
