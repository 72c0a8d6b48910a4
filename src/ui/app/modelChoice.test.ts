/*
 * Checks the order in which familyModelFor picks a model: the current one, the stored one, then
 * the registry's first allowed.
 */
import { expect, test } from "vitest";
import type { ExamState } from "../../teaching/index.ts";
import { familyModelFor } from "./modelChoice.ts";
import { DEFAULT_FAMILY_MODELS } from "./settings.ts";

const noCas = { rules: { noCas: true } } as ExamState;

test("a family shows its current model, then its last one, then the first that is there", () => {
  expect(familyModelFor("ti", "ba2", DEFAULT_FAMILY_MODELS, null)).toBe("ba2");
  expect(familyModelFor("ti", "hp15c", { ...DEFAULT_FAMILY_MODELS, ti: "ba2" }, null)).toBe("ba2");
  // Each stored id is turned down here, so the search goes on to the registry.
  for (const stored of ["no-such-model", "hp15c", "nspire"]) {
    expect(familyModelFor("ti", "hp15c", { ...DEFAULT_FAMILY_MODELS, ti: stored }, noCas)).toBe("ti84");
  }
});
