import { defaultModelId } from "../../../packs/registry.ts";
import type { StartMessageKey } from "../../services/translation.ts";

export interface OnboardingClass {
  readonly id: string;
  readonly label: StartMessageKey;
  readonly model: string;
  /** Offered while the model is yet to come; the default model when not given. */
  readonly fallback?: string;
}

/** The classes that a new person can name, in order, and the calculator that each one uses. */
export const onboardingClasses: readonly OnboardingClass[] = [
  { id: "algebra1", label: "class.algebra1", model: "ti84" },
  { id: "geometry", label: "class.geometry", model: "ti84" },
  { id: "algebra2", label: "class.algebra2", model: "ti84" },
  { id: "precalc", label: "class.precalc", model: "ti84" },
  { id: "apcalc", label: "class.apcalc", model: "ti84" },
  { id: "apstats", label: "class.apstats", model: "ti84" },
  { id: "ib", label: "class.ib", model: "casio991" },
  { id: "gcse", label: "class.gcse", model: "casio991" },
  { id: "chemistry", label: "class.chemistry", model: "ti30" },
  { id: "physics", label: "class.physics", model: "casio991" },
  { id: "finance", label: "class.finance", model: "ba2", fallback: "ti30" },
  { id: "engineering", label: "class.engineering", model: "hp15c" },
  { id: "browsing", label: "class.browsing", model: defaultModelId },
];
