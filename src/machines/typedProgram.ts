import { withPlainSigns } from "../base/plainSigns.ts";
import { withoutListMarks } from "../numeric/display/localeCopied.ts";

/** Phones and word processors turn quotation marks into “ ”. Beside plain ones they belong to the text. */
const withPlainQuotes = (line: string): string => (line.includes('"') ? line : line.replace(/[“”„″]/g, '"'));

/** A program as a computer's keyboard has it. Each line alone, since the last quotation mark of one may be missing. */
export const typedProgram = (text: string): string =>
  text.replace(/[^\r\n]+/g, (line) => withPlainSigns(withPlainQuotes(line)).replace(/[^\S\t]/g, " "));

/** A copied program without the ``` around it, and without the bullets or the 1., 2. in front of its lines. */
export const withoutProgramMarks = (text: string): string =>
  withoutListMarks(text.replace(/^[^\S\r\n]*```.*(?:\r?\n|$)/gm, ""));
