/*
 * Builds a machine and wraps it in an object whose members all close over that same machine. Key
 * presses, ticks, screens and snapshots go straight to it, while graphs, lists, programs and saved
 * text pass through helpers that take the machine as their first argument.
 */
import type { Machine } from "../contract.ts";
import { getLists, getPrograms, loadGraph, setLists, setProgram } from "./exchange.ts";
import { slotNames } from "./graph/slots.ts";
import { retypedResult } from "./lineExecution.ts";
import { Ti84Machine } from "./machine.ts";
import { restoreState, serializeState } from "./savedState.ts";
import { textToEntryTokens } from "./typedText.ts";
import { usedResult } from "./usedResult.ts";

/** A new machine behind the members that every model offers. */
export function create(): Machine {
  const machine = new Ti84Machine();
  return {
    model: "ti84",
    press: (keyId, options) => machine.press(keyId, options),
    tick: () => machine.tick(),
    screen: () => machine.screen(),
    history: () => machine.history(),
    input: (text, options) => {
      // Goes home first, so that the text lands in the home entry whatever screen was open.
      machine.goHome();
      const isResult = options?.source === "history";
      const tokens = isResult
        ? usedResult(machine, text)
        : textToEntryTokens(retypedResult(text.split("\n")));
      machine.home().type(tokens);
    },
    loadGraph: (spec) => loadGraph(machine, spec),
    // True as soon as one slot of the mode holds a token; whether that slot is switched on doesn't
    // matter.
    hasFunctions: (mode) => slotNames[mode].some((name) => machine.yeq[name]?.toks.length),
    getLists: () => getLists(machine),
    setLists: (lists) => setLists(machine, lists),
    getPrograms: () => getPrograms(machine),
    setProgram: (name, text) => setProgram(machine, name, text),
    serialize: () => serializeState(machine),
    restore: (text) => restoreState(machine, text),
    reset: () => machine.reset(),
    snapshot: () => machine.snapshot(),
  };
}
