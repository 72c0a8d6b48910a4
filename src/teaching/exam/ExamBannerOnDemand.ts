import { componentOnDemand } from "../../ui/page/index.ts";
import type { ExamBannerProps } from "./ExamBanner.tsx";

/** Few visits are exam practice: the others don't wait for its banner. */
export const ExamBanner = componentOnDemand<ExamBannerProps>(
  async () => (await import("./ExamBanner.tsx")).ExamBanner,
  () => null,
);
