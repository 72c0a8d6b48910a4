import { provideKeyDescriptions } from "../keypad/index.ts";
import type { ModelRef } from "./records.ts";

const modules: Readonly<Record<string, ModelRef>> = import.meta.glob("./models/*.ts", {
  eager: true,
  import: "default",
});

/** The key references by model, found by their path: a new one is a file in `models/`. */
export const modelRefs: ReadonlyMap<string, ModelRef> = new Map(
  Object.values(modules).map((ref) => [ref.model, ref]),
);

// Whoever loads the references sees them in every key's hint.
provideKeyDescriptions((model, key) => {
  const { keys } = modelRefs.get(model) ?? {};
  return keys && Object.hasOwn(keys, key) ? keys[key] : undefined;
});
