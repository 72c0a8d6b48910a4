export { markFocus } from "./display/markFocus.ts";
export { nodeText, stepLines, stepMath, stepText } from "./display/stepText.ts";
export { canExplain, explain } from "./explain.ts";
export { isEstimate } from "./modelAnswer.ts";
export type { ExplainOptions, Explanation, SolvingMethod, Step } from "./records.ts";
