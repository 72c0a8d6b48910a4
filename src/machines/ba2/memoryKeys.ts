import { toDec } from "../../numeric/index.ts";
import { applyOp, type BinaryOperator, ba2Normalize } from "./arithmetic.ts";
import type { Ba2Machine, PendingMemory } from "./machine.ts";
import { recallTvm, tvmKeys } from "./tvmKeys.ts";

/** Keys that combine the shown value into a memory: STO × 5 multiplies M5. */
const storeOperators: ReadonlyMap<string, BinaryOperator> = new Map([
  ["add", "+"],
  ["sub", "-"],
  ["mul", "*"],
  ["div", "/"],
  ["yx", "^"],
]);

/** The key after STO or RCL. False when it isn't for them and acts on its own. */
export function pendKey(machine: Ba2Machine, { k, op }: PendingMemory, key: string): boolean {
  if (/^\d$/.test(key)) {
    if (k === "rcl") machine.result(toDec(machine.s.mem[Number(key)]!));
    else store(machine, Number(key), op);
    return true;
  }
  const storeOperator = storeOperators.get(key);
  if (k === "sto" && !op && storeOperator) {
    machine.pend = { k, op: storeOperator };
    return true;
  }
  const variable = tvmKeys.get(key);
  if (k === "rcl" && variable) {
    recallTvm(machine, variable);
    return true;
  }
  return false;
}

function store(machine: Ba2Machine, index: number, op: BinaryOperator | undefined): void {
  machine.commitEntry();
  const { mem } = machine.s;
  const value = op ? applyOp(toDec(mem[index]!), op, machine.x) : ba2Normalize(machine.x);
  mem[index] = value.toString();
  machine.afterOp = false;
}
