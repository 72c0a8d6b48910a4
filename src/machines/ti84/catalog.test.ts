import { expect, test } from "vitest";
import { catalogItems } from "./catalog.ts";
import { modelFunctions } from "./functions.ts";

/** Functions with a key of their own. */
const onKeys = ["sin", "cos", "tan", "asin", "acos", "atan", "log", "ln", "exp", "sqrt"];
/** What the expression language offers to every model, written here in another way, or only made by menus. */
const shared = ["floor", "ceil", "tenpow", "xroot", "nDeriv84"];

test("whoever looks for a function finds it in the CATALOG", () => {
  const bare = (text: string) => text.replace(/\($/, "");
  const listed = new Set(catalogItems().map(({ label }) => bare(String(label))));
  const found = new Set<string>();
  const all = modelFunctions.spellings();
  for (const [spelling, name] of all) if (listed.has(bare(spelling))) found.add(name);
  const missing = [...new Set(all.values())].filter((name) => !found.has(name));
  expect(missing.sort()).toEqual([...onKeys, ...shared].sort());
});
