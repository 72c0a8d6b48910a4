import { withPlainSigns } from "../numeric/typed/plainSigns.ts";

/** Phones and word processors turn quotation marks into “ ”. Beside plain ones they belong to the text. */
const withPlainQuotes = (line: string): string => (line.includes('"') ? line : line.replace(/[“”„″]/g, '"'));

/** A program as a computer's keyboard has it. Each line alone, since the last quotation mark of one may be missing. */
export const typedProgram = (text: string): string =>
  text.replace(/[^\r\n]+/g, (line) => withPlainSigns(withPlainQuotes(line)).replace(/[^\S\t]/g, " "));
