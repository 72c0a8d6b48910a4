/*
 * Takes an equation, shows its variables as rows to fill in, and solves for the one in focus. The
 * screen is in one of two states: while `editing` holds a line, keys and drawing belong to the
 * equation, otherwise to the form. Committing the line stores it in the machine, and the rows are
 * derived from there. The outcome of a solve sits in one object shared by the screen and its rows,
 * and a new equation, value or bound clears it.
 */
import type { Screen } from "../../screen.ts";
import { Ti84Error } from "../errors.ts";
import type { CommandAction, KeyAction } from "../keys.ts";
import { retypedResult } from "../lineExecution.ts";
import type { Ti84Machine } from "../machine.ts";
import { editableNumber } from "../numberText.ts";
import { type EditField, type FormField, FormScreen } from "../screens/form.ts";
import { editLine, SCREEN_COLUMNS, SCREEN_ROWS, TokenLine, wrapEntry } from "../tokenLine.ts";
import { type Token, tokenizeEntry } from "../tokens.ts";
import { equationSides, solveEquation, solverVariables } from "./equation.ts";

/** The last solve, shown until a value changes. */
interface Solution {
  /**
   * The variable that was solved for; its row is marked with ■.
   */
  solved?: Token;
  leftRt?: string;
}

/**
 * Clears the object in place because the screen and the row callbacks hold the same one; a
 * replacement would not reach them.
 */
function forget(solution: Solution): void {
  solution.solved = undefined;
  solution.leftRt = undefined;
}

function variableField(machine: Ti84Machine, name: Token, solution: Solution): EditField {
  const { vars } = machine.env;
  return {
    k: "edit",
    id: name,
    label: `${solution.solved === name ? "■" : ""}${name}=`,
    get: () => {
      const value = vars[name];
      return value ? tokenizeEntry(retypedResult(machine.fmtValue(value))) : ["0"];
    },
    // Just a real value has this form. An unset variable, which `get` shows as 0, gives undefined
    // here, as does a complex number or a list.
    getWhole: () => {
      const value = vars[name];
      return value?.k === "real" ? tokenizeEntry(editableNumber(value.v)) : undefined;
    },
    set: (tokens) => {
      // An empty entry keeps the old value and the shown solution. An entry that fails to evaluate
      // throws before either is touched.
      if (tokens.length === 0) return;
      machine.setVar(name, machine.evalDec(tokens));
      forget(solution);
    },
  };
}

const boundField = (machine: Ti84Machine, solution: Solution): EditField => ({
  k: "edit",
  label: "bound=",
  get: () => tokenizeEntry(`{${machine.solverBound.map((bound) => machine.lit(bound)).join(",")}}`),
  set: (tokens) => {
    if (tokens.length === 0) return;
    const value = machine.evalToks(tokens, false);
    // A value that is no list becomes an empty one, so it fails the same check as a list of the
    // wrong length: {1} lacks an upper bound and {1,2,3} leaves one over.
    const [lower, upper, ...more] = value.k === "list" ? value.v : [];
    if (lower?.k !== "real" || upper?.k !== "real" || more.length > 0) throw new Ti84Error("DIM MISMATCH");
    machine.solverBound = [lower.v.toNumber(), upper.v.toNumber()];
    forget(solution);
  },
});

function solverFields(machine: Ti84Machine, solution: Solution): FormField[] {
  const { leftRt } = solution;
  return [
    ...solverVariables(machine, machine.solverEq).map((name) => variableField(machine, name, solution)),
    boundField(machine, solution),
    ...(leftRt === undefined ? [] : [{ k: "info", label: `■left−rt=${leftRt}` } as const]),
  ];
}

/** An equation with a sign of its own already says what it equals. */
function solverTitle({ solverEq }: Ti84Machine): string {
  return equationSides(solverEq).length > 1 ? solverEq.join("") : `${solverEq.join("")}=0`;
}

/** The equation, then a row for each of its variables; alpha ENTER on a row solves for that variable. */
export class SolverScreen extends FormScreen {
  /** The equation while it is being typed. */
  private editing: TokenLine | undefined;
  private readonly solution: Solution;

  constructor(machine: Ti84Machine) {
    // The form asks for its rows before this class has fields, so they read the solution from here.
    const solution: Solution = {};
    super(machine, "solver", () => solverFields(machine, solution), { title: () => solverTitle(machine) });
    this.solution = solution;
    if (machine.solverEq.length === 0) this.editEquation();
  }

  private editEquation(cursor?: number): void {
    const equation = this.machine.solverEq;
    // A cursor beyond the end is held at the end; without one, typing continues after the last
    // token.
    this.editing = new TokenLine(equation, { cur: Math.min(cursor ?? equation.length, equation.length) });
  }

  override target(): TokenLine | undefined {
    return this.editing ?? super.target();
  }

  override key(action: KeyAction): boolean {
    if (this.editing) return this.typeEquation(this.editing, action);
    if (action.t === "cmd" && action.v === "up" && this.focus === 0) {
      // This must come before `editEquation`: once `editing` is set, `commit` would store the
      // equation line and no longer the form's row.
      this.commit();
      this.editEquation();
      return true;
    }
    if (action.t === "cmd" && action.v === "solve") {
      // Setting a row's value forgets the solution, so a commit after the solve could wipe the
      // result just found.
      this.commit();
      this.solveForRow();
      return true;
    }
    return super.key(action);
  }

  private typeEquation(line: TokenLine, action: KeyAction): boolean {
    if (action.t === "cmd") return this.equationCommand(line, action);
    line.insert(action.v);
    return true;
  }

  private equationCommand(line: TokenLine, { v: command }: CommandAction): boolean {
    if (command === "xt") {
      line.insert(this.machine.xtToken());
      return true;
    }
    if (command !== "enter" && command !== "down") return editLine(line, command);
    // Enter and down on an empty line are swallowed, which keeps the user in the editor until
    // there is an equation.
    if (line.empty()) return true;
    // `commit` reads `editing`, so it has to run before the field is cleared. The focus returns to
    // the first row because a new equation can have other variables.
    this.commit();
    this.editing = undefined;
    this.focus = 0;
    this.enter();
    return true;
  }

  override commit(): void {
    if (!this.editing) {
      super.commit();
    } else if (!this.editing.empty()) {
      // Copies the tokens, so the stored equation does not share its array with the line being
      // edited.
      this.machine.solverEq = [...this.editing.toks];
      forget(this.solution);
    }
  }

  private solveForRow(): void {
    const { machine } = this;
    const field = this.focused();
    // The bounds row has no `id` and the leftover row is no edit field, so solving on either does
    // nothing.
    const unknown = field?.k === "edit" ? field.id : undefined;
    if (!unknown) return;
    try {
      const difference = solveEquation(machine, machine.solverEq, unknown);
      this.solution.solved = unknown;
      this.solution.leftRt = machine.num(difference);
    } catch (error) {
      // An error with a token position is thrown again with a callback that reopens the equation
      // with the cursor there. Others pass through unchanged.
      if (!(error instanceof Ti84Error) || error.tokPos === undefined) throw error;
      const { kind, tokPos } = error;
      throw new Ti84Error(kind, tokPos, () => this.editEquation(tokPos));
    }
    this.enter();
  }

  override screen(): Screen {
    if (!this.editing) return super.screen();
    const lines = wrapEntry(this.editing, "0=", SCREEN_COLUMNS, this.machine.cursorKind(this.editing));
    const visible = SCREEN_ROWS - 1;
    const cursorRow = lines.findIndex((line) => line.cursorCol !== undefined);
    // Scrolls just far enough to keep the cursor's row in view: were 7 rows visible, a cursor on
    // row 8 would give 8 - 7 + 1 = 2. If no row has the cursor, -1 ends up as 0.
    const first = Math.max(0, cursorRow - visible + 1);
    return {
      kind: "text",
      ind: this.machine.ind(),
      lines: [{ text: "EQUATION SOLVER" }, ...lines.slice(first, first + visible)],
    };
  }
}
