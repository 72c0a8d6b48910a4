import type { Machine } from "../../src/machines/contract.ts";
import type { ModelPack } from "../../src/packs/pack.ts";

/** A machine of the model with functions to draw, on its first screen; undefined for a model without graphs. */
export function stateWithFunctions(
  create: () => Machine,
  expressions: readonly string[],
): string | undefined {
  const machine = create();
  if (!machine.loadGraph) return undefined;
  machine.loadGraph({ mode: "func", fns: expressions.map((expr) => ({ expr })) });
  const stored = create();
  stored.restore(machine.serialize());
  return stored.serialize();
}

/** The fewest keys, two at most, that lead from a stored state to the graph. */
export function keysToGraph(
  create: () => Machine,
  pack: ModelPack,
  state: string,
): readonly string[] | undefined {
  const ids = pack.rows.flat().map((key) => key.id);
  const showsGraph = (keys: readonly string[]) => {
    const machine = create();
    machine.restore(state);
    for (const key of keys) machine.press(key);
    return machine.screen().kind === "graph";
  };
  return [...ids.map((id) => [id]), ...ids.flatMap((first) => ids.map((second) => [first, second]))].find(
    showsGraph,
  );
}
