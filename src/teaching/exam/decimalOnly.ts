import type { Machine } from "../../machines/contract.ts";

type DisplayOptionsOf = NonNullable<Machine["dispOpts"]>;

interface ExactMachine extends Machine {
  dispOpts: DisplayOptionsOf;
  /** Gives the machine its own display options back; there while exact answers are off. */
  __examDecimal?: () => void;
}

/** Whether the machine can show exact answers at all. */
export function hasDispOpts(machine: Machine | null | undefined): machine is ExactMachine {
  return typeof machine?.dispOpts === "function";
}

function replaceDispOpts(machine: ExactMachine): () => void {
  const own = Object.getOwnPropertyDescriptor(machine, "dispOpts");
  const original = machine.dispOpts;
  machine.dispOpts = (exact, mixed) => ({
    ...original.call(machine, exact, mixed),
    exact: false,
    fracOnly: false,
  });
  return () => {
    Reflect.deleteProperty(machine, "dispOpts");
    if (own) Object.defineProperty(machine, "dispOpts", own);
  };
}

/** Makes this one machine answer in decimals; true while it does. */
export function setExamDecimalOnly(machine: Machine | null | undefined, on: boolean): boolean {
  if (!hasDispOpts(machine)) return false;
  if (on) machine.__examDecimal ??= replaceDispOpts(machine);
  else {
    machine.__examDecimal?.();
    delete machine.__examDecimal;
  }
  return on;
}
