import type { EngineModule } from "../../src/machines/contract.ts";
import { bench } from "./bench.ts";

const engines = import.meta.glob<EngineModule>("../../src/machines/*/index.ts");

/** An everyday calculation on each model, pressed again and again. */
const typicalKeys: Readonly<Record<string, string>> = {
  ti84: "2 add 3 enter sin 3 0 rparen enter 1 div 7 enter clear",
};

for (const [model, keys] of Object.entries(typicalKeys)) {
  const engine = await engines[`../../src/machines/${model}/index.ts`]?.();
  if (!engine) continue;
  const machine = engine.create();
  const ids = keys.split(" ");
  let turn = 0;
  bench(`${model}: press and screen of a typical key`, () => {
    machine.press(ids[turn++ % ids.length] ?? "");
    return machine.screen();
  });
  bench(`${model}: the four keys 1 ÷ 7 enter, then screen`, () => {
    for (const id of ["1", "div", "7", "enter"]) machine.press(id);
    return machine.screen();
  });
}
