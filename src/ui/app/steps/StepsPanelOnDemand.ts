import { componentOnDemand } from "../../page/index.ts";
import type { StepsPanelProps } from "./StepsPanel.tsx";

/** Explains an answer. It comes with the whole engine of explanations. */
export const StepsPanelOnDemand = componentOnDemand<StepsPanelProps>(
  async () => (await import("./StepsPanel.tsx")).default,
);
