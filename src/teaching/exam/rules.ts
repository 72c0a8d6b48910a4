import { isBoolean, sameCheck, soundRecord } from "../../base/checks.ts";
import { modelRegistry } from "../../packs/registry.ts";

/** What an exam practice hides. The order is that of the settings and of the bits in a class setup link. */
export const examRuleKeys = ["noCas", "noLibrary", "noGraphExamples", "noHistory", "decimalOnly"] as const;

export type ExamRules = Readonly<Record<(typeof examRuleKeys)[number], boolean>>;

export const examPresetIds = ["apcalc", "apstats", "sat", "ib", "alevel", "custom"] as const;

export type ExamPreset = (typeof examPresetIds)[number];

export type ExamFeature = "library" | "graphExamples" | "history" | "exact" | "arrange";

const graphing: ExamRules = {
  noCas: true,
  noLibrary: true,
  noGraphExamples: true,
  noHistory: false,
  decimalOnly: false,
};
const withoutHistory: ExamRules = { ...graphing, noHistory: true };

/** Only `custom` takes rules from the user; its row is where the user's choice starts. */
export const examPresets: Readonly<Record<ExamPreset, ExamRules>> = {
  apcalc: graphing,
  apstats: graphing,
  sat: graphing,
  ib: withoutHistory,
  alevel: withoutHistory,
  custom: graphing,
};

/** The rule that takes a feature away. A feature without one is never offered during an exam. */
const featureRules: ReadonlyMap<ExamFeature, keyof ExamRules> = new Map([
  ["library", "noLibrary"],
  ["graphExamples", "noGraphExamples"],
  ["history", "noHistory"],
  ["exact", "decimalOnly"],
]);

const symbolicModels: readonly string[] = modelRegistry.filter((entry) => entry.symbolic).map(({ id }) => id);

export function isExamPreset(value: unknown): value is ExamPreset {
  return examPresetIds.some((id) => id === value);
}

export function examRulesFor(preset: ExamPreset, custom?: unknown): ExamRules {
  const rules = examPresets[preset];
  return preset === "custom" ? soundRecord(rules, sameCheck(rules, isBoolean), custom) : rules;
}

export function modelsHiddenBy(rules: ExamRules): readonly string[] {
  return rules.noCas ? symbolicModels : [];
}

export function featureAllowedBy(rules: ExamRules, feature: ExamFeature): boolean {
  const rule = featureRules.get(feature);
  return rule !== undefined && !rules[rule];
}
