import type { ModelPack } from "../../../packs/pack.ts";
import { type AspectLimits, type DisplayOptions, screenAspect } from "../../display/index.ts";

/** The shape of a model's display. Only RPN models have a stack that needs room. */
export function displayShape(
  { screen, family }: ModelPack,
  { stackView }: Pick<DisplayOptions, "stackView">,
): AspectLimits {
  return screenAspect(screen, { stackView: stackView && family === "hp" });
}
