import type { Machine } from "../contract.ts";
import { getLists, getPrograms, loadGraph, setLists, setProgram } from "./exchange.ts";
import { slotNames } from "./graph/slots.ts";
import { retypedResult } from "./lineExecution.ts";
import { Ti84Machine } from "./machine.ts";
import { restoreState, serializeState } from "./savedState.ts";
import { textToEntryTokens } from "./typedText.ts";

/** A result as one value: nothing beside the cursor takes a part of it. */
function asValue(machine: Ti84Machine, shown: string, typed: string): string {
  const { toks, cur } = machine.home().ed;
  if (toks[cur - 1] === "ᴇ" && /^⁻?\d+$/.test(typed)) return typed;
  const entry = machine.hist.filter(({ out }) => out.join("\n") === shown).at(-1);
  // A polar form may show its angle in degrees, but e^( takes radians.
  const isInDegrees = (entry?.angle ?? machine.mode.angle) === "DEG";
  const result = isInDegrees ? typed.replaceAll("i)", "π/180i)") : typed;
  const value = /^[\d.]+$|^[{[]/.test(result) ? result : `(${result})`;
  // Behind a name a parenthesis would open its argument.
  const start = /[\w.\]]$/.test(toks[cur - 1] ?? "") ? "*" : "";
  return start + value + (/^[\d.]/.test(toks[cur] ?? "") ? "*" : "");
}

/** A new machine behind the members that every model offers. */
export function create(): Machine {
  const machine = new Ti84Machine();
  return {
    model: "ti84",
    press: (keyId) => machine.press(keyId),
    tick: () => machine.tick(),
    screen: () => machine.screen(),
    history: () => machine.history(),
    input: (text, options) => {
      machine.goHome();
      const typed = retypedResult(text.split("\n"));
      machine.home().type(textToEntryTokens(options ? asValue(machine, text, typed) : typed));
    },
    loadGraph: (spec) => loadGraph(machine, spec),
    hasFunctions: (mode) => slotNames[mode].some((name) => machine.yeq[name]?.toks.length),
    getLists: () => getLists(machine),
    setLists: (lists) => setLists(machine, lists),
    getPrograms: () => getPrograms(machine),
    setProgram: (name, text) => setProgram(machine, name, text),
    serialize: () => serializeState(machine),
    restore: (text) => restoreState(machine, text),
    reset: () => machine.reset(),
  };
}
