/*
 * Runs the control statements by moving frame.pc and by keeping the open blocks on frame.ctrl. The
 * code counts on pc standing behind the statement already when its runner starts, so adding one
 * skips the next statement. An opening statement pushes its block, and End takes the topmost one
 * to decide whether to loop or leave.
 */
import { addDec, DEC_ONE, type DecNum, subDec } from "../../../numeric/index.ts";
import { Ti84Error } from "../errors.ts";
import type { StatementRunner } from "./statementRunners.ts";
import { labelName } from "./statements.ts";

/**
 * Reaching the end isn't beyond it: For(A,1,3) still runs with 3. A negative step turns the
 * comparison round.
 */
const isBeyond = (value: DecNum, end: DecNum, step: DecNum): boolean =>
  step.isNeg() ? value.lt(end) : value.gt(end);

/** IS>( and DS<(: counts the variable and skips the next statement once it is past the limit. */
const countAndSkip =
  (count: typeof addDec, isPast: (value: DecNum, limit: DecNum) => boolean): StatementRunner =>
  (run, statement, frame) => {
    const [variable, limit = []] = run.args(statement, 2, 2);
    const name = run.varName(variable);
    const last = run.num(limit);
    // IS>(A,5) with A at 5 stores 6 and skips, as 6 > 5; with A at 4 it stores 5 and doesn't.
    const value = count(run.getVar(name), DEC_ONE);
    run.setVar(name, value);
    if (isPast(value, last)) frame.pc++;
  };

/** Statements that decide which one is next. */
export const controlStatements = {
  if: (run, { rest }, frame, at) => {
    const isTrue = run.truth(rest);
    if (frame.prog.stmts[at + 1]?.kind !== "then") {
      if (!isTrue) frame.pc++;
      return;
    }
    const otherwise = frame.prog.els.get(at);
    if (!isTrue && otherwise === undefined) {
      run.jumpEnd(frame, at);
      return;
    }
    frame.ctrl.push({ k: "if", at });
    // With If at 4, Then at 5 and Else at 8, true goes on at 6 and false at 9.
    frame.pc = (isTrue || otherwise === undefined ? at + 1 : otherwise) + 1;
  },
  // The branch before it has ended.
  else: (_run, _statement, frame, at) => {
    const end = frame.prog.elseEnd.get(at);
    if (end === undefined) throw new Ti84Error("SYNTAX");
    // The End is jumped over, so the block must be popped here.
    if (frame.ctrl.at(-1)?.k === "if") frame.ctrl.pop();
    frame.pc = end + 1;
  },
  for: (run, statement, frame, at) => {
    const [variable, first = [], last = [], by] = run.args(statement, 3, 4);
    const name = run.varName(variable);
    const start = run.num(first);
    const end = run.num(last);
    const step = by ? run.num(by) : DEC_ONE;
    if (step.isZero()) throw new Ti84Error("INCREMENT");
    run.setVar(name, start);
    const behind = run.endOf(frame, at);
    if (isBeyond(start, end, step)) frame.pc = behind + 1;
    else frame.ctrl.push({ k: "for", at, v: name, end, step });
  },
  while: (run, { rest }, frame, at) => {
    const isTrue = run.truth(rest);
    const behind = run.endOf(frame, at);
    if (isTrue) frame.ctrl.push({ k: "while", at });
    else frame.pc = behind + 1;
  },
  repeat: (run, { rest }, frame, at) => {
    if (rest.length === 0) throw new Ti84Error("SYNTAX");
    // The result isn't needed; the call is made so that a missing End comes up before the body
    // runs.
    run.endOf(frame, at);
    frame.ctrl.push({ k: "repeat", at });
  },
  end: (run, _statement, frame) => {
    const { prog, ctrl } = frame;
    const block = ctrl.at(-1);
    const opening = block && prog.stmts[block.at];
    if (!block || !opening) throw new Ti84Error("SYNTAX");
    if (block.k === "for") {
      const value = addDec(run.getVar(block.v), block.step);
      run.setVar(block.v, value);
      if (!isBeyond(value, block.end, block.step)) {
        frame.pc = block.at + 1;
        return;
      }
    } else if (block.k === "repeat") {
      run.cur = { prog, stmt: opening };
      // The condition is tested only here, so the body runs at least once.
      if (!run.truth(opening.rest)) {
        frame.pc = block.at + 1;
        return;
      }
    } else if (block.k === "while") {
      // Goes back to the While itself, which tests again and pushes a new block; the old one is
      // popped below.
      frame.pc = block.at;
    }
    ctrl.pop();
  },
  lbl: (_run, { rest }) => {
    // Labels were indexed on compiling, so running one only checks that it has a name.
    if (labelName(rest) === "") throw new Ti84Error("SYNTAX");
  },
  goto: (run, { rest }, frame) => run.goto(frame, labelName(rest)),
  isg: countAndSkip(addDec, (value, limit) => value.gt(limit)),
  dsl: countAndSkip(subDec, (value, limit) => value.lt(limit)),
  return: (run) => run.ret(),
  stop: (run) => run.stop(),
  call: (run, { rest }) => run.call(rest.join("")),
} satisfies Record<string, StatementRunner>;
