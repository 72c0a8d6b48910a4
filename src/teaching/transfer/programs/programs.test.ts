/*
 * Pins the translation between program text and token bytes in both directions. The tables check
 * short pieces: text to codes, codes to text, and a person's spelling to the calculator's. Further
 * tests cover error messages and the variable file down to its checksum, and the last one takes a
 * program from an emulated calculator to a file and back.
 */
import { expect, test } from "vitest";
import { create } from "../../../machines/ti84/create.ts";
import { bytesOf } from "../fileText.ts";
import { detokenizeProgram } from "./detokenizeProgram.ts";
import { programErrorText } from "./programErrorText.ts";
import { machineProgramText, programDownload, readProgramFile } from "./programFiles.ts";
import { read8xp, write8xp } from "./programVariableFile.ts";
import { tokenizeProgram, typedProgramText } from "./tokenizeProgram.ts";

const hex = (bytes: Uint8Array) => Buffer.from(bytes).toString("hex").toUpperCase();
const bytes = (text: string) => Uint8Array.from(Buffer.from(text.replaceAll(" ", ""), "hex"));
/**
 * For synchronous actions only, as a rejected promise would not be caught. An action that does not
 * throw gives "no error", so a missing failure shows as a wrong text.
 */
const messageOf = (action: () => unknown) => {
  try {
    action();
  } catch (error) {
    return programErrorText(error);
  }
  return "no error";
};

// Context decides the codes: in 210^(2)+10^(2) the first 10^( continues a number and becomes 31 30
// F0 10, the second is the single token C1. Behind prgm, L1 is two letters, but after the colon it
// is the list 5D 00.
test.each([
  ['Disp "HELLO"', "DE 2A 48 45 4C 4C 4F 2A"],
  [":Disp A\r\nDisp\n", "DE 41 3F DE"],
  ["A or B", "41 3C 42"],
  ["2->X", "32 04 58"],
  ["X^2:X²", "58 F0 32 3E 58 0D"],
  ["sin(i", "C2 2C"],
  ["r", "BB C2"],
  ["If(A=1)or(B≠2", "CE 10 41 6A 31 11 3C 10 42 6F 32"],
  ['"sand->"', "2A BB C3 BB B0 BB BE BB B3 71 6C 2A"],
  ["210^(2)+10^(2)", "32 31 30 F0 10 32 11 70 C1 32 11"],
  ["πR²", "AC 52 0D"],
  ["2×√(9)", "32 82 BC 39 11"],
  ["prgmL1:L1", "5F 4C 31 3E 5D 00"],
  ["[[A][B]]+[A]", "06 06 41 07 06 42 07 07 70 5C 00"],
])("%s is written as %s", (text, codes) => {
  expect(hex(tokenizeProgram(text))).toBe(codes.replaceAll(" ", ""));
});

test.each([
  ["BB 00 31 2B 32", "npv(1,2"],
  // 2·10^(3) and X·min( must not read as 210^(3) and Xmin(.
  ["32 C1 33 11", "2*10^(3)"],
  ["58 1A 41 2B 42", "X*min(A,B"],
  ["2A 32 C1 2A", '"210^("'],
  ["BB 36 31", "ShadeT(1"],
])("%s reads as %s", (codes, text) => {
  expect(detokenizeProgram(bytes(codes))).toBe(text);
});

// 3E4 is a power of ten unless the program gives the variable E a value, as 3->E and Prompt A,E
// do. A quoted "E" does not count.
test.each([
  ["Disp 3E4,1E-6,2.5e+3", "Disp 3ᴇ4,1ᴇ⁻6,2.5ᴇ3"],
  ["3->E:Disp 3E4,2e3", "3→E:Disp 3E4,2ᴇ3"],
  ["Prompt A,E:Disp 3E4", "Prompt A,E:Disp 3E4"],
  ['Input "E",A:Disp 3E4,"3E4"', 'Input "E",A:Disp 3ᴇ4,"3E4"'],
  ["prgmA1E2:L1E2", "prgmA1E2:L1E2"],
  ["Disp “HI”,2pi–1", 'Disp "HI",2π-1'],
  ["{1,2}→L₁:Y₂(3)→A", "{1,2}→L1:Y2(3)→A"],
  ["sin^-1(arctan(1))^-1", "sin⁻¹(tan⁻¹(1))^-1"],
  ['IF A=1 OR INT(B)=2:DISP "END",PRT', 'If A=1 or int(B)=2:Disp "END",PRT'],
  ["lbl IF:for(I,1,3):prgmSUM:∟END→L1:SX", "Lbl IF:For(I,1,3):prgmSUM:∟END→L1:SX"],
])("a person's %s means %s", (typed, text) => {
  expect(typedProgramText(typed)).toBe(text);
});

test("what has no token is named with its line, also words that only the calculator knows", () => {
  expect(messageOf(() => tokenizeProgram("A\n#B\nC\n##"))).toBe(
    'No matching command for: "#" (line 2), "#" (line 4)',
  );
  expect(messageOf(() => tokenizeProgram('randIntNoRep(1,9)\nDisp "toString("\ntoString(5)'))).toBe(
    'No matching command for: "randIntNoRep(" (line 1), "toString(" (line 3)',
  );
  // BB FF occurs twice but is named once. 5C needs a second byte, and the data ends before it.
  expect(messageOf(() => detokenizeProgram(bytes("BB FF 3F BB FF 26 5C")))).toBe(
    "Unknown commands in the file: 0xBB 0xFF, 0x26, 0x5C (end)",
  );
});

test("a variable file has the published form", () => {
  const file = write8xp("θa1", "Disp 1", { comment: "é".padEnd(50, "x") });
  // é is expected as 69, its code E9 without the top bit, and the 50 characters are cut to 42.
  const comment = `69${"78".repeat(41)}`;
  // Length 21, header 13, variable 4, type 5, name, version and flag, variable 4, two tokens, checksum.
  const data = `0D00 0400 05 5B41310000000000 00 00 0400 0200 DE31`;
  // These bytes add up to 504, hex 01F8, stored low byte first as F8 01.
  const sum = bytes(data).reduce((total, byte) => total + byte, 0);
  const checksum = hex(Uint8Array.of(sum & 255, sum >> 8));
  expect(hex(file)).toBe(`2A2A54493833462A1A0A00${comment}1500${data}${checksum}`.replaceAll(" ", ""));
});

/**
 * Renews the checksum over everything from offset 55, so that the reader gets past that check and
 * meets the changed byte. The 55 bytes before are 11 of signature, 42 of comment and 2 of length.
 */
const changed = (file: Uint8Array, at: number, value: number) => {
  const copy = Uint8Array.from(file);
  copy[at] = value;
  const end = copy.length - 2;
  const sum = copy.subarray(55, end).reduce((total, byte) => total + byte, 0);
  copy.set([sum & 255, (sum >> 8) & 255], end);
  return copy;
};

test("a damaged, cut or foreign file is refused, never read in part", () => {
  const file = write8xp("A", "Disp 1", { locked: true, archived: true });
  expect(read8xp(file)).toEqual([{ name: "A", text: "Disp 1", locked: true, archived: true }]);
  const damaged = Uint8Array.from(file);
  damaged[75]! ^= 1;
  // Offset 75 is the last token, changed under the old checksum. Offset 72 then claims 9 bytes
  // where 2 tokens and the checksum are left, and 59 is the type.
  const cases: [Uint8Array, string][] = [
    [damaged, "The file is damaged (its checksum does not match)."],
    [file.slice(0, 60), "The file is incomplete."],
    [changed(file, 72, 9), "The file is incomplete."],
    [changed(file, 59, 1), "The file has no programs in it."],
    [new TextEncoder().encode("Disp 1".repeat(20)), "This is not a program file."],
  ];
  for (const [content, message] of cases) expect(messageOf(() => read8xp(content))).toBe(message);
  for (const name of ["1ABC", "", "ABCDEFGHI"]) {
    expect(messageOf(() => write8xp(name, "1"))).toMatch(/^A program name is 1 to 8/);
  }
  // With the 19 other bytes of the data part, 65,517 tokens make 65,536, one more than a two-byte
  // length holds.
  expect(messageOf(() => write8xp("A", "1".repeat(65_517)))).toMatch(/too long/);
});

test("what the calculator's keys write goes out and comes back byte for byte", async () => {
  const machine = create();
  const exported = () => programDownload(machine.getPrograms?.()[0] ?? { name: "", text: "" }, "8xp");
  const lines = ["Disp 5−3,⁻2ᴇ⁻3", "If N!=6 and A≥1", "1→∟LEFT", "X  R²+R²", "10^ (2)+³ √(4)", '"A→Str1'];
  machine.setProgram?.("KEYS", lines.join("\n"));
  // Must be taken before the program is set again, since the last line compares both exports.
  const saved = exported();
  expect(saved.name).toBe("KEYS.8xp");
  const [read] = await readProgramFile(new File([saved.data], saved.name));
  machine.setProgram?.("KEYS", read ? machineProgramText(read) : "");
  expect(await bytesOf(exported().data)).toEqual(await bytesOf(saved.data));
});
