import type { GraphSpec, GraphSpecWindow } from "../../machines/contract.ts";
import { parseLocaleNumber } from "../../numeric/typed/typedNumber.ts";
import { defaultModelId } from "../../packs/registry.ts";
import { DEFAULT_EXAM_TIMER, type ExamTimer } from "../exam/clock.ts";
import type { ExamPreset } from "../exam/rules.ts";
import type { GraphExample } from "../examples/graphExamples.ts";
import { standardWindow } from "../examples/specText.ts";
import { type ClassSetup, MOST_FUNCTIONS, setupGraphModels, setupRangeNames } from "./classSetup.ts";
import { readTypedFunction, type TypedFunction } from "./typedFunction.ts";
import { setupNumber } from "./unpackSetup.ts";

export const boundNames = ["xmin", "xmax", "ymin", "ymax"] as const;

type BoundTexts = Readonly<Record<(typeof boundNames)[number], string>>;

/** What a teacher has typed and chosen. */
export interface SetupForm {
  readonly model: string;
  readonly name: string;
  readonly hasGraph: boolean;
  readonly mode: GraphSpec["mode"];
  readonly fns: readonly string[];
  /** The functions of the other kinds of graph, for when they are chosen again. */
  readonly otherFns: Partial<Readonly<Record<GraphSpec["mode"], readonly string[]>>>;
  readonly bounds: BoundTexts;
  readonly angle: "RAD" | "DEG";
  /** Of the chosen example: its scales, and the range that its curve needs. */
  readonly details: GraphSpecWindow;
  readonly exam: ExamPreset | "none";
  readonly timer: ExamTimer;
}

const boundTexts = (window: GraphSpecWindow = {}): BoundTexts => {
  const { xmin, xmax, ymin, ymax } = { ...standardWindow, ...window };
  return { xmin: String(xmin), xmax: String(xmax), ymin: String(ymin), ymax: String(ymax) };
};

export const emptySetupForm: SetupForm = {
  model: defaultModelId,
  name: "",
  hasGraph: false,
  mode: "func",
  fns: ["X^2-4"],
  otherFns: {},
  bounds: boundTexts(),
  angle: "RAD",
  details: {},
  exam: "none",
  timer: DEFAULT_EXAM_TIMER,
};

export function withExample(form: SetupForm, { spec }: GraphExample): SetupForm {
  const { xmin, xmax, ymin, ymax, ...details } = spec.window ?? {};
  return {
    ...withMode(form, spec.mode),
    fns: spec.fns.slice(0, MOST_FUNCTIONS).map(({ expr }) => expr),
    bounds: boundTexts(spec.window),
    angle: spec.angle === "DEG" || spec.angle === "RAD" ? spec.angle : form.angle,
    details,
  };
}

export function withMode(form: SetupForm, mode: GraphSpec["mode"]): SetupForm {
  if (mode === form.mode) return form;
  const otherFns = { ...form.otherFns, [form.mode]: form.fns };
  return { ...form, mode, fns: otherFns[mode] ?? [""], otherFns, details: withoutRange(form.details) };
}

/** Another kind of graph, or another unit, needs another range than the example's. */
export function withoutRange(details: GraphSpecWindow): GraphSpecWindow {
  const { xscl, yscl } = details;
  return { ...(xscl !== undefined && { xscl }), ...(yscl !== undefined && { yscl }) };
}

/** Once around: with what a student's calculator had before, the class would see a part of the curve. */
function fullTurn({ mode, angle }: SetupForm): GraphSpecWindow {
  const names = setupRangeNames[mode];
  if (!names) return {};
  const turn = angle === "DEG" ? 360 : 2 * Math.PI;
  const [min, max, step] = names;
  return { [min]: 0, [max]: turn, [step]: turn / 120 };
}

/** Another window needs other marks on its axis than the example's. */
export function withBound(form: SetupForm, name: keyof BoundTexts, text: string): SetupForm {
  const scale = name.startsWith("x") ? "xscl" : "yscl";
  return {
    ...form,
    bounds: { ...form.bounds, [name]: text },
    details: { ...form.details, [scale]: undefined },
  };
}

/** Three to thirty marks on an axis, at tens, ones or tenths. Without them, those of a student's last graph would stay. */
const roundScale = (length: number): number => 10 ** Math.round(Math.log10(length / 10));

/** As far as links carry numbers. */
const readBound = (text: string): number => setupNumber(parseLocaleNumber(text)) ?? Number.NaN;

const boundPairs = [
  ["xmin", "xmax"],
  ["ymin", "ymax"],
] as const;

/** The bounds that are typed and won't reach the class, such as 10,000 and a pair in the wrong order. */
export const refusedBounds = ({ bounds }: SetupForm): readonly (keyof BoundTexts)[] =>
  boundPairs.flatMap((pair) => {
    const [min, max] = pair.map((name) => readBound(bounds[name])) as [number, number];
    if (min >= max) return pair;
    return pair.filter((name) => bounds[name].trim() !== "" && Number.isNaN(readBound(bounds[name])));
  });

/** The typed bounds with their marks; a pair that makes no window is left to the student's calculator. */
function typedBounds({ bounds, details }: SetupForm): GraphSpecWindow {
  const [xmin, xmax, ymin, ymax] = boundNames.map((name) => readBound(bounds[name])) as [
    number,
    number,
    number,
    number,
  ];
  return {
    ...(xmin < xmax && { xmin, xmax, xscl: details.xscl ?? roundScale(xmax - xmin) }),
    ...(ymin < ymax && { ymin, ymax, yscl: details.yscl ?? roundScale(ymax - ymin) }),
  };
}

function frameOf(form: SetupForm): Omit<GraphSpec, "fns"> {
  const { mode, angle, details } = form;
  return { mode, window: { ...fullTurn(form), ...details, ...typedBounds(form) }, angle };
}

/** Each row's function; none where nothing is typed. */
export function typedFunctions(form: SetupForm): readonly (TypedFunction | undefined)[] {
  const frame = frameOf(form);
  return form.fns.map((typed) => (typed.trim() === "" ? undefined : readTypedFunction(typed, frame)));
}

function graphOf(form: SetupForm): GraphSpec | undefined {
  if (!form.hasGraph || !setupGraphModels.includes(form.model)) return;
  const fns = typedFunctions(form).flatMap((typed) => (typed ? [{ expr: typed.expr }] : []));
  return fns.length === 0 ? undefined : { ...frameOf(form), fns: fns.slice(0, MOST_FUNCTIONS) };
}

export function setupOfForm(form: SetupForm): ClassSetup {
  const graph = graphOf(form);
  const title = form.name.trim();
  return {
    model: form.model,
    ...(title && { title }),
    ...(graph && { graph }),
    ...(form.exam !== "none" && { exam: { preset: form.exam, timer: form.timer } }),
  };
}
