/*
 * Packs a program's tokens into a variable file and unpacks such files again. A file is a
 * signature, a comment, the length of the data, the data and a 16-bit sum over it, with numbers
 * stored low byte first. Writing tokenizes the text and fills these fields at fixed offsets, the
 * sum last. Reading checks signature, length and sum in that order before it walks through the
 * variables, because each check relies on the one before.
 */
import { detokenizeProgram } from "./detokenizeProgram.ts";
import { ProgramTokenError } from "./programTokenError.ts";
import { tokenizeProgram } from "./tokenizeProgram.ts";

export const PROGRAM_FILE_SIGNATURE = "**TI83F*";

const commentAt = 11;
const commentLength = 42;
/**
 * The comment ends at 11 + 42 = 53, and the length of the data takes the two bytes before 55.
 */
const dataAt = 55;
const nameLength = 8;
/** Behind the field that holds it; then the variable's data follows. */
const headerLength = 13;
const programType = 5;
const protectedType = 6;
const archivedFlag = 0x80;
const thetaCode = 0x5b;

export interface ProgramFileEntry {
  readonly name: string;
  readonly text: string;
  readonly locked: boolean;
  readonly archived: boolean;
}

export interface ProgramFileOptions {
  readonly locked?: boolean;
  readonly archived?: boolean;
  readonly comment?: string;
}

export function programNameBytes(name: string): Uint8Array {
  // Upper case also turns θ into Θ, so it is turned back before the check.
  const written = name.trim().toUpperCase().replaceAll("Θ", "θ");
  if (!/^[A-Zθ][A-Z0-9θ]{0,7}$/.test(written)) {
    throw new ProgramTokenError(`Invalid program name: ${name}`, [name], "badName");
  }
  // Shorter names keep zeros at the end, and `nameOf` stops at the first of them.
  const bytes = new Uint8Array(nameLength);
  bytes.set([...written].map((character) => (character === "θ" ? thetaCode : character.charCodeAt(0))));
  return bytes;
}

function nameOf(bytes: Uint8Array): string {
  const end = bytes.indexOf(0);
  const codes = [...(end < 0 ? bytes : bytes.subarray(0, end))];
  return codes.map((code) => (code === thetaCode ? "θ" : String.fromCharCode(code))).join("");
}

/**
 * Bytes may be a part of a larger buffer, so the view has to take over their offset.
 */
const viewOf = (bytes: Uint8Array): DataView =>
  new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);

const sumOf = (bytes: Uint8Array): number => bytes.reduce((sum, byte) => (sum + byte) & 0xffff, 0);

/**
 * Needs a file whose stored length fits its size, as `read8xp` checks first; otherwise reading the
 * stored sum throws a `RangeError`.
 */
export function checksum8xp(bytes: Uint8Array): { readonly stored: number; readonly computed: number } {
  const view = viewOf(bytes);
  const end = dataAt + view.getUint16(dataAt - 2, true);
  return { stored: view.getUint16(end, true), computed: sumOf(bytes.subarray(dataAt, end)) };
}

/** A program of the calculator as a variable file. */
export function write8xp(
  name: string,
  text: string,
  options: ProgramFileOptions = {},
): Uint8Array<ArrayBuffer> {
  const { locked = false, archived = false, comment = "Created by Varnolt Calculator" } = options;
  const tokens = tokenizeProgram(text, { isTyped: false });
  const nameBytes = programNameBytes(name);
  const variableLength = 2 + tokens.length;
  // Ten bytes of tokens make a variable of 12 with its count, data of 2 + 13 + 2 + 12 = 29 and a
  // file of 55 + 29 + 2 = 86 bytes.
  const dataLength = 2 + headerLength + 2 + variableLength;
  // The length field has 16 bits and would wrap around for more.
  if (dataLength > 0xffff) throw new ProgramTokenError(`Program too long: ${name}`, [name], "tooLong");

  const bytes = new Uint8Array(dataAt + dataLength + 2);
  const view = viewOf(bytes);
  const codesOf = (characters: string) => [...characters].map((character) => character.charCodeAt(0) & 0x7f);
  bytes.set(codesOf(PROGRAM_FILE_SIGNATURE));
  bytes.set([0x1a, 0x0a, 0x00], commentAt - 3);
  bytes.set(codesOf(comment).slice(0, commentLength), commentAt);
  view.setUint16(dataAt - 2, dataLength, true);

  view.setUint16(dataAt, headerLength, true);
  view.setUint16(dataAt + 2, variableLength, true);
  bytes[dataAt + 4] = locked ? protectedType : programType;
  bytes.set(nameBytes, dataAt + 5);
  bytes[dataAt + 14] = archived ? archivedFlag : 0;
  view.setUint16(dataAt + 15, variableLength, true);
  view.setUint16(dataAt + 17, tokens.length, true);
  bytes.set(tokens, dataAt + 19);
  // Comes last, since the sum covers everything from `dataAt` on.
  view.setUint16(dataAt + dataLength, sumOf(bytes.subarray(dataAt, dataAt + dataLength)), true);
  return bytes;
}

const truncated = () => new ProgramTokenError("File is truncated", [], "truncated");

function hasSignature(bytes: Uint8Array): boolean {
  return String.fromCharCode(...bytes.subarray(0, PROGRAM_FILE_SIGNATURE.length)) === PROGRAM_FILE_SIGNATURE;
}

/** The programs of a variable file. One that can't be read in whole fails in whole. */
export function read8xp(bytes: Uint8Array): ProgramFileEntry[] {
  if (bytes.length < dataAt + 2 || !hasSignature(bytes)) {
    throw new ProgramTokenError("Not a program file", [], "notProgram");
  }
  const end = dataAt + viewOf(bytes).getUint16(dataAt - 2, true);
  if (end + 2 > bytes.length) throw truncated();
  const { stored, computed } = checksum8xp(bytes);
  if (stored !== computed) throw new ProgramTokenError("Checksum mismatch", [], "checksum");

  // Leaves out the sum but still begins at 0, so positions stay those of the file.
  const data = bytes.subarray(0, end);
  const view = viewOf(data);
  const programs: ProgramFileEntry[] = [];
  for (let at = dataAt; at + 4 <= end; ) {
    const header = view.getUint16(at, true);
    // Beside the header, 4 bytes count: its own length field before it and the repeated variable
    // length behind it. With 13 at 55, the variable begins at 72.
    const variableAt = at + header + 4;
    const next = variableAt + view.getUint16(at + 2, true);
    const type = data[at + 4];
    if (type === programType || type === protectedType) {
      // A count beyond the data would give the first part of a program as if it were the whole.
      if (next > end || variableAt + 2 > next) throw truncated();
      const tokensEnd = variableAt + 2 + view.getUint16(variableAt, true);
      if (tokensEnd > next) throw truncated();
      // A header shorter than 13 has no byte for the archived flag; what stands at that place then
      // belongs to something else, so such a program counts as not archived.
      programs.push({
        name: nameOf(data.subarray(at + 5, at + 5 + nameLength)),
        text: detokenizeProgram(data.subarray(variableAt + 2, tokensEnd)),
        locked: type === protectedType,
        archived: header >= headerLength && (data[at + 14] ?? 0) >= archivedFlag,
      });
    }
    // Variables of other types are passed over. `next` is at least 4 further on, so the loop ends
    // even with lengths of zero.
    at = next;
  }
  if (programs.length === 0) throw new ProgramTokenError("No programs in file", [], "noPrograms");
  return programs;
}
