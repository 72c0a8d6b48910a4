import { componentOnDemand } from "./onDemand.tsx";

export interface StepsPanelProps {
  readonly input: string;
  /** Shows every step at once. */
  readonly expanded?: boolean;
}

/** Explains an answer. It comes with the whole engine of explanations. */
export const StepsPanel = componentOnDemand<StepsPanelProps>(
  async () => (await import("./steps/StepsPanel.tsx")).default,
);
