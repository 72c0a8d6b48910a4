import { componentOnDemand } from "../ui/page/index.ts";
import type { ReferenceLibraryProps } from "./library/ReferenceLibrary.tsx";
import type { SurfaceViewProps } from "./space/SurfaceView.tsx";

export { inAngleUnit } from "./formula/angleUnits.ts";
export type { LibraryLink } from "./library/LibraryList.tsx";
export { niceTicks } from "./widgets/ticks.ts";

/** A part of the library together with its texts, or it would be English at first. */
async function withTexts<Part>(part: Promise<Part>): Promise<Part> {
  const texts = import("./strings/labText.ts").then(({ loadLabTexts }) => loadLabTexts());
  const [loaded] = await Promise.all([part, texts]);
  return loaded;
}

/** Other pages import this file alone, so it fetches everything heavy when it is first shown. */
const ReferenceLibrary = componentOnDemand<ReferenceLibraryProps>(
  async () => (await withTexts(import("./library/ReferenceLibrary.tsx"))).ReferenceLibrary,
);

/** The gallery of graphs in space. */
export const Graphs3D = componentOnDemand(
  async () => (await withTexts(import("./labs/graph3d/Graphs3D.tsx"))).default,
);

/** A surface z = f(x, y) that a hand can turn. */
export const SurfaceView = componentOnDemand<SurfaceViewProps>(
  async () => (await import("./space/SurfaceView.tsx")).SurfaceView,
);

export default ReferenceLibrary;
