export { type ChallengeResult, matchTargets } from "./matchTargets.ts";
