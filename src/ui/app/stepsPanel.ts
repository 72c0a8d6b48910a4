import type { ComponentType } from "react";
import { onDemand } from "./onDemand.tsx";

export interface StepsPanelProps {
  readonly input: string;
  /** Shows every step at once. */
  readonly expanded?: boolean;
}

const [load] = Object.values(
  import.meta.glob<{ default: ComponentType<StepsPanelProps> }>("./steps/StepsPanel.tsx"),
);

/** Missing while nothing can be explained. */
export const StepsPanel = load && onDemand(async () => (await load()).default);
