import { bench } from "../../../../scripts/bench/bench.ts";
import { create } from "../index.ts";

/** Runs a program to its end, slice by slice as the page does. */
function runToEnd(text: string): void {
  const machine = create();
  machine.setProgram?.("A", text);
  for (const key of ["prgm", "1", "enter"]) machine.press(key);
  while (machine.screen().ind.busy) machine.tick?.();
}

bench("a program loop of 10,000 additions", () => runToEnd("0→A:For(I,1,10000):A+I→A:End"), { under: 1000 });
bench("the same with a window variable", () => runToEnd("0→A:For(I,1,10000):A+Xmax→A:End"), { under: 1000 });

// ON waits for the end of a slice at most.
const looping = create();
looping.setProgram?.("A", "Lbl A:Goto A");
for (const key of ["prgm", "1", "enter"]) looping.press(key);
bench("one slice of an endless loop", () => looping.tick?.(), { under: 100 });
