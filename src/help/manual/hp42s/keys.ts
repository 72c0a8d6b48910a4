import type { ManualBlock } from "../../records.ts";
import { type ScriptedStep, screen, scriptedExamples, scriptKeys } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";
import { alphaMenuKeys, alphaNameKeys, FX_PROGRAM_KEYS } from "../../writing/programKeys.ts";

/*
 * Examples of this manual name their keys in scripts: "3 sto @RATE S sqrt". "S" is the shift key, "@RATE" types a name
 * in ALPHA mode, and "%RATE" does so where a prompt has switched ALPHA mode on. A number is one word: "-1.5e-3". All
 * other words are key ids of the pack. While a menu is open, "sigma inv sqrt log ln xeq" choose its items 1 to 6.
 */

export function hp42sKeys(script: string): string[] {
  return scriptKeys(script, (word) => {
    if (word === "S") return ["shift"];
    if (word.startsWith("@")) return alphaNameKeys(word.slice(1));
    return word.startsWith("%") ? alphaMenuKeys(word.slice(1)) : [word];
  });
}

export const workedExample = scriptedExamples(hp42sKeys);

export const screenBlock = (script: string, caption: string): ManualBlock =>
  screen(hp42sKeys(script), caption);

export const MODES_MENU = "S chs";
export const DISP_MENU = "S eex";
export const CLEAR_MENU = "S back";
export const CONVERT_MENU = "S 5";
export const PROB_MENU = "S mul";
export const STAT_MENU = "S div";
export const MATRIX_MENU = "S 9";
export const BASE_MENU = "S 4";
export const PGMFCN_MENU = "S 3";
export const FLAGS_MENU = "S 6";
export const CATALOG_MENU = "S add";

/* Settings that an example puts back: people play it on the calculator that they use. */
export const sayDegrees = "For degrees again, press ⇧ MODES, choose DEG and press EXIT.";
export const realResults: ScriptedStep = [
  "For real results again, press ⇧ MODES and ▼, choose REA and press EXIT.",
  `${MODES_MENU} down inv exit`,
];

/** Makes room first: the new lines would else land in the program that stands there. */
export const recordProgram = (script: string): string =>
  `${openers.hp42s.newProgram} S rs ${script} S rs exit exit`;

const recorded = (lines: string): string =>
  `Press ⇧ GTO, then . twice, and open the new program with ⇧ PRGM. Record ${lines}, and close it with ⇧ PRGM and EXIT.`;

/** A program with what its step says. */
export interface RecordedProgram {
  readonly script: string;
  readonly say: string;
}

export const program = (lines: string, script: string): RecordedProgram => ({
  script: recordProgram(script),
  say: recorded(lines),
});

/** The area of a circle from its radius. */
export const circle = program(
  "LBL CIRC, x², π, × and RTN",
  `${PGMFCN_MENU} sigma @CIRC S sqrt S rdn mul ${PGMFCN_MENU} inv`,
);

/** The longest side of a right-angled triangle. EXIT gives the top row back to its own functions. */
export const hypotenuse = program(
  "LBL HYP, x², x⇄y, x², +, √x and RTN",
  `${PGMFCN_MENU} sigma @HYP S sqrt swap S sqrt add exit sqrt ${PGMFCN_MENU} inv`,
);

/** The sum of N down to 1. */
export const sumToN = program(
  "the eleven lines of SUMN",
  `${PGMFCN_MENU} sigma @SUMN sto 0 0 0 sto 0 1 ${PGMFCN_MENU} sigma 0 1 rcl 0 0 sto add 0 1 ${PGMFCN_MENU} down xeq 0 0 S xeq 0 1 rcl 0 1 ${PGMFCN_MENU} inv`,
);

/** x² − 2, for the solver and the integral. */
export const parabola: RecordedProgram = {
  script: FX_PROGRAM_KEYS.join(" "),
  say: recorded("LBL FX, MVAR X, RCL X, x², 2, − and RTN"),
};
