export { type ChallengeResult, matchTargets } from "./matchTargets.ts";
export { targetText } from "./targetText.ts";
