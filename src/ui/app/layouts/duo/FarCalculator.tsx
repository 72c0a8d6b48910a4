import { componentOnDemand } from "../../../page/index.ts";

/** The calculator's display, as large as half a dual-screen device allows. */
export const FarCalculator = componentOnDemand(
  async () => (await import("../../../../teaching/presenter/EmbeddedPresenter.tsx")).EmbeddedPresenter,
);
