import type { ModelFamily } from "./pack.ts";

export interface ModelInfo {
  readonly id: string;
  readonly family: ModelFamily;
  /** When the model was planned. Only one of phase 1 runs as a preview until its engine exists. */
  readonly phase: 1 | 2 | 3 | 4;
  readonly name: string;
  readonly short: string;
  readonly desc: string;
  /** Computes with symbols, which exam rules can forbid. */
  readonly symbolic?: true;
}

function model(
  id: string,
  family: ModelFamily,
  phase: ModelInfo["phase"],
  name: string,
  short: string,
  desc: string,
): ModelInfo {
  return { id, family, phase, name, short, desc };
}

export const defaultModelId = "ti84";

const defaultModel = model(
  defaultModelId,
  "ti",
  1,
  "Classic Graphing 84",
  "Classic 84",
  "Graphing for algebra, precalc, calculus and statistics",
);

/** Every model the application knows, in the order of its pickers. The first one is the default. */
export const modelRegistry: readonly ModelInfo[] = [
  defaultModel,
  model(
    "ti30",
    "ti",
    1,
    "Classic Scientific 30",
    "Classic 30",
    "Two-line scientific for middle school and algebra",
  ),
  model(
    "casio991",
    "casio",
    1,
    "Natural Scientific 991",
    "Natural 991",
    "Textbook-style scientific with equation solver",
  ),
  model("hp15c", "hp", 1, "RPN Scientific 15", "RPN 15", "Classic four-level stack scientific RPN"),
  model("ba2", "ti", 2, "Classic Financial II", "Classic Fin II", "TVM, cash flows, NPV, IRR, amortization"),
  model("hp12c", "hp", 2, "RPN Financial 12", "RPN 12", "The finance-desk RPN calculator"),
  model("hp42s", "hp", 2, "RPN Advanced 42", "RPN 42", "Menus, matrices, solver and programs"),
  {
    ...model("nspire", "ti", 3, "Classic CAS", "Classic CAS", "Symbolic algebra and graphing"),
    symbolic: true,
  },
  model(
    "casiocg",
    "casio",
    3,
    "Natural Color Graphing",
    "Natural CG",
    "Color graphing for international courses",
  ),
  model("hp48", "hp", 4, "RPN Power 48", "RPN 48", "RPL stack language for power users"),
];

const familyWords: Readonly<Record<ModelFamily, string>> = { ti: "Classic", casio: "Natural", hp: "RPN" };

export function getModelInfo(id: string): ModelInfo | undefined {
  return modelRegistry.find((entry) => entry.id === id);
}

/** Like `getModelInfo`, with the default model for an unknown id. */
export function registryEntry(id: string): ModelInfo {
  return getModelInfo(id) ?? defaultModel;
}

/** The short name without its family word: "Classic 84" → "84". */
export function familyTag(entry: ModelInfo): string {
  const prefix = `${familyWords[entry.family]} `;
  return entry.short.startsWith(prefix) ? entry.short.slice(prefix.length) : entry.short;
}

/** The storage key of a model's machine state. A preview leaves the one of the engine alone. */
export function stateKey(id: string, preview = false): string {
  return preview ? `state:mock:${id}` : `state:v1:${id}`;
}
