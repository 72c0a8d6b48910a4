import type { ModelFamily } from "./pack.ts";

export interface ModelInfo {
  readonly id: string;
  readonly family: ModelFamily;
  readonly name: string;
  readonly short: string;
  readonly desc: string;
  /** Computes with symbols, which exam rules can forbid. */
  readonly symbolic?: true;
}

function model(id: string, family: ModelFamily, name: string, short: string, desc: string): ModelInfo {
  return { id, family, name, short, desc };
}

export const defaultModelId = "ti84";

const defaultModel = model(
  defaultModelId,
  "ti",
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
    "Classic Scientific 30",
    "Classic 30",
    "Two-line scientific for middle school and algebra",
  ),
  model(
    "casio991",
    "casio",
    "Natural Scientific 991",
    "Natural 991",
    "Textbook-style scientific with equation solver",
  ),
  model("hp15c", "hp", "RPN Scientific 15", "RPN 15", "Classic four-level stack scientific RPN"),
  model("ba2", "ti", "Classic Financial II", "Classic Fin II", "TVM, cash flows, NPV, IRR, amortization"),
  model("hp12c", "hp", "RPN Financial 12", "RPN 12", "The finance-desk RPN calculator"),
  model("hp42s", "hp", "RPN Advanced 42", "RPN 42", "Menus, matrices, solver and programs"),
  {
    ...model("nspire", "ti", "Classic CAS", "Classic CAS", "Symbolic algebra and graphing"),
    symbolic: true,
  },
  model(
    "casiocg",
    "casio",
    "Natural Color Graphing",
    "Natural CG",
    "Color graphing for international courses",
  ),
  model("hp48", "hp", "RPN Power 48", "RPN 48", "RPL stack language for power users"),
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

/** The storage key of a model's machine state. */
export function stateKey(id: string): string {
  return `state:v1:${id}`;
}
