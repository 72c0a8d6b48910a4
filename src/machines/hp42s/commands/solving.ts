/*
 * Commands that choose the program to solve or integrate, and that start this work on a variable.
 */
import { variableArgument } from "../addresses.ts";
import { integrateCommand } from "../integration.ts";
import { findGlobal } from "../programs/labels.ts";
import { solveCommand } from "../solver.ts";
import { type Action, type CommandTable, plain, recorded, skipLine } from "./command.ts";

/** Chooses a program; it has to exist. */
const choose =
  (kind: "slvPgm" | "intPgm"): Action =>
  (m, { arg }) => {
    const label = variableArgument(m, arg);
    // Comes before the assignment, so when the lookup throws, the earlier choice stays.
    findGlobal(m, label);
    m[kind] = label;
  };

export const solvingCommands: CommandTable = {
  PGMSLV: plain(choose("slvPgm")),
  PGMINT: plain(choose("intPgm")),
  SOLVE: recorded((m, { arg }, frame) => {
    const isRoot = solveCommand(m, variableArgument(m, arg), frame !== null);
    // Without a frame there is no line to skip, and the outcome is left to solveCommand.
    if (frame && !isRoot) skipLine(m);
  }),
  INTEG: recorded((m, { arg }, frame) => integrateCommand(m, variableArgument(m, arg), frame !== null)),
};
