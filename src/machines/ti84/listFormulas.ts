import { type NumericValue, roundValue } from "../../numeric/index.ts";
import { entryText } from "./entryText.ts";
import { Ti84Error } from "./errors.ts";
import { Ti84Evaluation } from "./evaluation.ts";
import { isFunctionSlot, isParametricSlot } from "./graph/slots.ts";
import { isMachineVariable } from "./machineVariables.ts";
import { partOf } from "./tokenPlace.ts";
import { type Token, tokenizeEntry } from "./tokens.ts";

const CUSTOM_LIST_NAME = /^[A-Zθ][A-Z0-9θ]{0,4}$/;
const LISTS_IN_TEXT = /L[1-6]|∟[A-Zθ][A-Z0-9θ]{0,4}/g;

export const isStandardList = (name: string): boolean => /^L[1-6]$/.test(name);

/**
 * The list that a text names, without its ∟; undefined when it names none. Commands take a custom name
 * also without the ∟, stores don't.
 */
export function listNameIn(text: string, needsMark = false): string | undefined {
  const name = text.trim();
  if (isStandardList(name)) return name;
  const custom = name.startsWith("∟") ? name.slice(1) : needsMark ? "" : name;
  return CUSTOM_LIST_NAME.test(custom) ? custom : undefined;
}

/** Tells whether a list is still what its formula wrote; kept in the saved state. */
const listFingerprint = (items: readonly NumericValue[]): string =>
  items.map((item) => (item.k === "real" ? item.v.toString() : `${item.re},${item.im}`)).join(";");

const listsNamedIn = (tokens: readonly Token[]): string[] =>
  (entryText(tokens).match(LISTS_IN_TEXT) ?? []).map((name) => name.replace("∟", ""));

/** What a formula read and wrote when it last ran, to be compared by identity. */
interface LastRun {
  readonly tokens: readonly Token[];
  readonly inputs: readonly unknown[];
  readonly written: readonly NumericValue[];
}

/** Lists that follow a formula: "L1+1"→L2. */
export class Ti84ListFormulas extends Ti84Evaluation {
  private refreshing = false;
  private lastRuns = new Map<string, LastRun>();

  /** Takes a line of the form "formula"→list; null for any other line. */
  storeFormula(tokens: readonly Token[]): string | null {
    const arrow = tokens.lastIndexOf("→");
    if (tokens[0] !== '"' || arrow < 2) return null;
    const closing = tokens.indexOf('"', 1);
    if (closing >= 0 && closing !== arrow - 1) return null;
    const formula = partOf(tokens, 1, closing < 0 ? arrow : closing);
    const name = listNameIn(tokens.slice(arrow + 1).join(""), true);
    if (formula.length === 0 || !name) return null;
    this.attachFormula(name, formula);
    return formula.join("");
  }

  attachFormula(name: string, tokens: readonly Token[]): void {
    const reached = new Set<string>();
    const pending = listsNamedIn(tokens);
    for (let next = pending.pop(); next !== undefined; next = pending.pop()) {
      if (next === name) throw new Ti84Error("INVALID");
      if (reached.has(next)) continue;
      reached.add(next);
      pending.push(...listsNamedIn(this.listFrm[next]?.toks ?? []));
    }
    const value = this.evalToks(tokens, false);
    if (value.k !== "list") throw new Ti84Error("DATA TYPE");
    this.writeFormulaList(name, tokens, roundValue(value).v);
  }

  private writeFormulaList(name: string, tokens: readonly Token[], items: readonly NumericValue[]): void {
    this.env.lists[name] = items;
    this.listFrm = { ...this.listFrm, [name]: { toks: tokens, last: listFingerprint(items) } };
    this.lastRuns.set(name, { tokens, inputs: this.formulaInputs(tokens), written: items });
    this.gver++;
  }

  detachFormula(name: string): void {
    const { [name]: _detached, ...others } = this.listFrm;
    this.listFrm = others;
    this.lastRuns.delete(name);
  }

  /**
   * Brings the lists with formulas up to date. Programs ask for it before every statement, so a formula
   * runs only when something that it reads has been replaced since.
   */
  refreshFormulas(): void {
    const names = Object.keys(this.listFrm);
    if (names.length === 0 || this.refreshing) return;
    this.refreshing = true;
    try {
      // A formula may read a list that another one writes.
      for (let pass = 0; pass <= names.length; pass++) {
        const changes = names.filter((name) => this.refreshFormula(name));
        if (changes.length === 0) return;
      }
    } finally {
      this.refreshing = false;
    }
  }

  private refreshFormula(name: string): boolean {
    const formula = this.listFrm[name];
    if (!formula) return false;
    const items = this.env.lists[name] ?? [];
    const lastRun = this.lastRuns.get(name);
    if (items !== lastRun?.written && listFingerprint(items) !== formula.last) {
      this.detachFormula(name);
      return false;
    }
    const inputs = this.formulaInputs(formula.toks);
    const isCurrent =
      lastRun?.tokens === formula.toks &&
      inputs.length === lastRun.inputs.length &&
      inputs.every((input, index) => input === lastRun.inputs[index]);
    if (isCurrent) return false;
    this.lastRuns.set(name, { tokens: formula.toks, inputs, written: items });
    const fresh = this.formulaItems(formula.toks);
    if (!fresh || listFingerprint(fresh) === formula.last) return false;
    this.writeFormulaList(name, formula.toks, fresh);
    return true;
  }

  private formulaItems(tokens: readonly Token[]): readonly NumericValue[] | undefined {
    try {
      const value = this.evalToks(tokens, false);
      return value.k === "list" ? roundValue(value).v : undefined;
    } catch {
      // The list keeps its content until the formula works again.
      return undefined;
    }
  }

  /** Everything that a formula's result can depend on; each entry is replaced when it changes. */
  private formulaInputs(tokens: readonly Token[]): readonly unknown[] {
    const { env } = this;
    const inputs: unknown[] = [env.angle, env.complex];
    const readSlots = new Set<string>();
    const collect = (read: readonly Token[]): void => {
      for (const name of listsNamedIn(read)) inputs.push(env.lists[name]);
      for (const token of read) {
        if (/^[A-Zθ]$/.test(token)) inputs.push(env.vars[token]);
        else if (token === "Ans") inputs.push(env.ans);
        // Matrix rows are edited in place, so their entries are compared.
        else if (/^\[[A-J]\]$/.test(token)) inputs.push(...(env.mats[token.charAt(1)] ?? []).flat());
        else if (token.startsWith("Str")) inputs.push(env.strs[token]);
        else if (isMachineVariable(token)) inputs.push(this.machineVar(token));
        // The text may name anything.
        else if (token === "expr(") inputs.push(Symbol("always new"));
        else if (token === "RegEQ") {
          inputs.push(this.regEq);
          collect(tokenizeEntry(this.regEq));
        } else if ((isFunctionSlot(token) || isParametricSlot(token)) && !readSlots.has(token)) {
          const equation = this.yeq[token]?.toks;
          readSlots.add(token);
          inputs.push(equation);
          collect(equation ?? []);
        }
      }
    };
    collect(tokens);
    return inputs;
  }
}
