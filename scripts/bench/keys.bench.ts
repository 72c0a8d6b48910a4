/*
 * Registers two measurements for each model with an engine: one key at a time, and the whole
 * calculation. Both work on one machine, whose state carries on from call to call. The awaits at
 * the top level make an import finish only when every model is registered.
 */
import { hasEngine, loadEngine } from "../../src/machines/loader.ts";
import { keyboardMap } from "../../src/packs/keyboardMap.ts";
import { modelRegistry } from "../../src/packs/registry.ts";
import { bench } from "./bench.ts";

/** An everyday calculation, typed on every model that is built, again and again. */
const typed = ["2", "Enter", "3", "+", "1", "2", ".", "5", "*", "4", "Enter", "1", "/", "7", "Enter"];

for (const { id } of modelRegistry.filter((model) => hasEngine(model.id))) {
  const { pack, create } = await loadEngine(id);
  const machine = create();
  const map = keyboardMap(pack);
  // Keys that a model lacks drop out. With 14 of the 15 left, the aim for the whole calculation is
  // 28 ms.
  const keys = typed.flatMap((key) => map.get(key) ?? []);
  let turn = 0;
  bench(
    `${id}: press and screen of a typical key`,
    () => {
      machine.press(keys[turn++ % keys.length] ?? "");
      return machine.screen();
    },
    { under: 2 },
  );
  bench(
    `${id}: all ${keys.length} keys of a calculation`,
    () => {
      for (const key of keys) {
        machine.press(key);
        machine.screen();
      }
    },
    { under: 2 * keys.length },
  );
}
