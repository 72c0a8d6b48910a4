import type { ProgramText } from "../../../machines/contract.ts";
import { bytesOf, readText } from "../fileText.ts";
import { read8xp, write8xp } from "./programVariableFile.ts";
import { typedProgramText } from "./tokenizeProgram.ts";

export type ProgramFileKind = "txt" | "8xp";

const isVariableFile = (name: string): boolean => /\.8x[pk]$/i.test(name);

export interface OfferedProgram extends ProgramText {
  /** Written by a person at a computer, not by the calculator. */
  readonly isTyped: boolean;
}

/** The programs of a file: those of a variable file, or its text under the file's name. */
export async function readProgramFile(file: File): Promise<OfferedProgram[]> {
  if (isVariableFile(file.name)) {
    return read8xp(await bytesOf(file)).map(({ name, text }) => ({ name, text, isTyped: false }));
  }
  return [{ name: file.name.replace(/\.[^.]*$/, ""), text: await readText(file), isTyped: true }];
}

/** A program as a file to save. Throws for what the format of `8xp` files can't hold. */
export function programDownload(
  { name, text }: ProgramText,
  kind: ProgramFileKind,
): { readonly name: string; readonly data: Blob } {
  const base = name.replace(/[^A-Za-z0-9_θ.-]+/g, "_") || "PROGRAM";
  const data =
    kind === "8xp"
      ? new Blob([write8xp(name, text)], { type: "application/octet-stream" })
      : new Blob([`${text.replaceAll("\n", "\r\n")}\r\n`], { type: "text/plain;charset=utf-8" });
  return { name: `${base}.${kind}`, data };
}

/** A program's text as the calculator writes it. Throws for what the calculator doesn't know. */
export const machineProgramText = ({ text, isTyped }: OfferedProgram): string =>
  isTyped ? typedProgramText(text) : text;
