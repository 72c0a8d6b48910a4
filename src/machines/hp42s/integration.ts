import { DecNum, integrate } from "../../numeric/index.ts";
import { Value42Error, v42FromNumber, v42Real, v42Zero } from "../value42/index.ts";
import { quoted } from "./addresses.ts";
import { finishTyping } from "./entry.ts";
import { fail } from "./errors.ts";
import type { Hp42s } from "./machine.ts";
import { pushMenu } from "./menus/menuStack.ts";
import { callFunction, variableNumber } from "./programFunction.ts";
import { insertLine } from "./programs/editing.ts";
import { declaredVariables } from "./programs/labels.ts";
import { fmt } from "./screen/valueText.ts";

const DEFAULT_ACCURACY = 1e-10;
/** The functions return 12 digits. */
const FUNCTION_NOISE = 1e-11;

/** Leaves the integral in X and its uncertainty in Y. */
function integrateOver(m: Hp42s, label: string, name: string): void {
  const [from, to, accuracy] = ["LLIM", "ULIM", "ACC"].map((limit) => variableNumber(m, limit)) as [
    number,
    number,
    number,
  ];
  const f = (value: number) => callFunction(m, label, name, new DecNum(value)).toNumber();
  m.integrating++;
  try {
    const { value, error } = integrate(
      f,
      from,
      to,
      accuracy > 0 ? accuracy : DEFAULT_ACCURACY,
      FUNCTION_NOISE,
    );
    m.st.push2(v42Real(v42FromNumber(error)), v42Real(v42FromNumber(value)));
  } catch (failure) {
    // Throws when the time is over, which the integrator may have taken for a gap of the function.
    m.budget.countStep();
    throw failure instanceof Value42Error ? failure : new Value42Error("Invalid Data");
  } finally {
    m.integrating--;
  }
}

function showIntegral(m: Hp42s): void {
  m.msg = `∫=${fmt(m, m.st.x)}`;
}

/** The INTEG command. */
export function integrateCommand(m: Hp42s, name: string, isRunning: boolean): void {
  integrateOver(m, m.intPgm ?? fail("Nonexistent"), name);
  if (!isRunning) showIntegral(m);
}

/** A program chosen in ∫f(x). */
export function selectIntegrand(m: Hp42s, label: string): void {
  finishTyping(m);
  if (m.prgm) {
    insertLine(m, { op: "PGMINT", arg: quoted(label) });
  } else {
    m.intPgm = label;
    m.msg = "Set Vars; Select ∫var";
  }
  m.integ = { label, vars: declaredVariables(m, label), ivar: null };
  pushMenu(m, "integ.vars");
}

/** X into a variable, with the message that says so. */
function storeTyped(m: Hp42s, name: string): void {
  m.vars.set(name, m.st.x);
  m.msg = `${name}=${fmt(m, m.st.x)}`;
}

/** A variable key of ∫f(x): stores the number just typed, or else chooses the variable of integration. */
export function integrandVariable(m: Hp42s, name: string, typing: boolean): void {
  finishTyping(m);
  if (m.prgm) {
    insertLine(m, { op: "INTEG", arg: quoted(name) });
  } else if (typing) {
    storeTyped(m, name);
  } else if (m.integ) {
    m.integ = { ...m.integ, ivar: name };
    pushMenu(m, "integ.lim");
  }
}

/**
 * LLIM, ULIM and ACC: stores the number just typed or computed, such as π, and shows what is there. A variable key
 * stores only what was typed: it may also choose the variable.
 */
export function integrationLimit(m: Hp42s, name: string, typing: boolean): void {
  finishTyping(m);
  if (typing || (m.hasNewNumber && m.st.x.t === "r")) storeTyped(m, name);
  else m.msg = `${name}=${fmt(m, m.vars.get(name) ?? v42Zero)}`;
}

export function integrateNow(m: Hp42s): void {
  finishTyping(m);
  if (!m.integ?.ivar) return;
  m.intPgm = m.integ.label;
  integrateOver(m, m.integ.label, m.integ.ivar);
  showIntegral(m);
}
