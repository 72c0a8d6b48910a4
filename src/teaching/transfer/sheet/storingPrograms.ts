import type { Machine, ProgramText } from "../../../machines/contract.ts";
import { NothingStored } from "../../../machines/nothingStored.ts";
import { UnusableProgram } from "../../../machines/unusableProgram.ts";
import { withoutMarkup } from "../../../numeric/typed/copied.ts";
import { translate } from "../../../ui/services/texts.ts";
import { programErrorText } from "../programs/programErrorText.ts";
import { machineProgramText, type OfferedProgram } from "../programs/programFiles.ts";
import { ProgramTokenError } from "../programs/programTokenError.ts";

/** How programs come into a model. */
export interface ProgramForm {
  /** It shares program files with other tools. */
  readonly hasVariableFiles?: boolean;
  /** The longest name; without one the model or the program itself names what is stored. */
  readonly nameLength?: number;
  readonly replacesMemory?: boolean;
  readonly example: string;
  /** Drops what a name can't hold. */
  readonly nameFrom?: (fileName: string) => string;
}

const forms: Readonly<Record<string, ProgramForm>> = {
  ti84: {
    hasVariableFiles: true,
    nameLength: 8,
    example: 'Disp "HELLO"\nInput A\nDisp A²',
    nameFrom: (name) => name.toUpperCase().replace(/[^A-Z0-9θ]/g, ""),
  },
  nspire: { example: "Define f(x)=x^2+1" },
  hp12c: { replacesMemory: true, example: "ENTER\n×\nGTO 00" },
  hp15c: { replacesMemory: true, example: "LBL A\nx²\nRTN" },
  hp42s: { example: 'LBL "SQ"\nX↑2\nRTN' },
};

const otherForm: ProgramForm = {
  nameLength: 24,
  example: "« SQ »",
  nameFrom: (name) => name.replace(/[^A-Za-z0-9_]/g, ""),
};

export const programForm = (modelId: string): ProgramForm => forms[modelId] ?? otherForm;

const unnamed = "PROGRAM";

/** A name that the model takes, made of the name of a file. */
export function programNameOfFile({ nameFrom, nameLength }: ProgramForm, fileName: string): string {
  if (!nameFrom) return fileName;
  return nameFrom(fileName).replace(/^\d+/, "").slice(0, nameLength) || unnamed;
}

export interface StoringResult {
  /** The names of the stored programs. */
  readonly stored: readonly string[];
  /** For the person; empty when all went well. */
  readonly failures: string;
}

function failureText(error: unknown): string {
  if (error instanceof NothingStored) return translate("io.programNothing");
  if (error instanceof UnusableProgram)
    return translate(`io.unusable.${error.reason}`, { words: error.message });
  const text = programErrorText(error);
  return error instanceof ProgramTokenError ? text : `${translate("io.programError")}\n${text}`;
}

/** Names that differ only behind the longest length become one; the later program would replace the earlier. */
function freeName(name: string, taken: readonly string[], length: number): string {
  let free = name;
  for (let number = 2; taken.includes(free); number++) {
    free = name.slice(0, length - String(number).length) + number;
  }
  return free;
}

/** What the model calls the program that it has just taken. */
function listedName(machine: Machine, before: readonly ProgramText[], { name, text }: ProgramText): string {
  const isTaken = (listed: ProgramText) =>
    listed.text === text || !before.some((old) => old.name === listed.name && old.text === listed.text);
  return machine.getPrograms?.().find(isTaken)?.name ?? name;
}

/** Stores what can be stored, and tells why the rest can't. */
export function storePrograms(
  machine: Machine,
  form: ProgramForm,
  programs: readonly OfferedProgram[],
): StoringResult {
  const stored: string[] = [];
  const failures: string[] = [];
  for (const offered of programs) {
    const program = offered.isTyped ? { ...offered, text: withoutMarkup(offered.text) } : offered;
    const given = program.name.trim() || unnamed;
    const written = form.hasVariableFiles ? given.toUpperCase().slice(0, form.nameLength) : given;
    const name = form.nameLength === undefined ? written : freeName(written, stored, form.nameLength);
    const before = machine.getPrograms?.() ?? [];
    try {
      machine.setProgram?.(name, form.hasVariableFiles ? machineProgramText(program) : program.text);
      stored.push(form.nameLength === undefined ? listedName(machine, before, program) : name);
    } catch (error) {
      failures.push(failureText(error));
    }
  }
  return { stored, failures: failures.join("\n") };
}
