import type { ModelPack } from "../../packs/pack.ts";
import type { DisplayOptions } from "./Display.tsx";
import type { AspectLimits } from "./deviceLayout.ts";
import { screenAspect } from "./screenText.ts";

/** The shape of a model's display. Only RPN models have a stack that needs room. */
export function displayShape(
  { screen, family }: ModelPack,
  { stackView }: Pick<DisplayOptions, "stackView">,
): AspectLimits {
  return screenAspect(screen, { stackView: stackView && family === "hp" });
}
