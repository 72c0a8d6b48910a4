import { componentOnDemand } from "../ui/page/index.ts";

export { takeGuideParam } from "./overlay/guideParam.ts";
export { type HelpOverlay, useHelpOverlay } from "./overlay/useHelpOverlay.tsx";
export { clearTheWay } from "./playback/clearTheWay.ts";
export type { KeyGuard } from "./playback/playback.ts";
export type { Method, MethodStep } from "./records.ts";
export type { HelpRoute } from "./route.ts";

/** Shows how a graph is keyed into the graphing handheld. */
export const HandheldWalk = componentOnDemand(
  async () => (await import("./player/HandheldWalk.tsx")).HandheldWalk,
);
