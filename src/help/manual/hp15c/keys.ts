import type { ManualBlock } from "../../records.ts";

/** What the stack holds after each key, from X up. Levels that aren't named are empty. */
export function stackDiagram(
  caption: string,
  steps: readonly (readonly [key: string, ...levels: string[]])[],
): ManualBlock {
  const columns = steps.map(([key, x = "", y = "", z = "", t = ""]) => ({ key, stack: [x, y, z, t] }));
  return { diagram: { kind: "stack", caption, steps: columns } };
}

export function flowDiagram(caption: string, steps: readonly string[]): ManualBlock {
  return { diagram: { kind: "flow", caption, steps } };
}
