/*
 * Turns whatever was thrown while a file was read or written into one translated text, choosing by
 * the error's class and then, for program errors, by its code.
 */
import { translate } from "../../../ui/services/texts.ts";
import { ZipError } from "../spreadsheet/inflateRaw.ts";
import { XlsxError } from "../spreadsheet/sheetRows.ts";
import { ProgramTokenError } from "./programTokenError.ts";

/** A picture opened as a program has thousands of them. */
const maxNamed = 30;

function listed(texts: readonly string[]): string {
  const named = texts.slice(0, maxNamed).join(", ");
  return texts.length > maxNamed ? `${named}, …` : named;
}

function tokenErrorText({ code, unknown, where }: ProgramTokenError): string {
  switch (code) {
    // Places with their lines are preferred; without them the bare pieces are listed.
    case "noToken": {
      const places = where.map(({ text, line }) => translate("io.err.atLine", { text, line }));
      return translate("io.err.noToken", { tokens: listed(where.length > 0 ? places : unknown) });
    }
    case "unknownTokens":
      return translate("io.err.unknownTokens", { tokens: listed(unknown) });
    case "badName":
      return translate("io.err.badName", { name: unknown.join(", ") });
    // The code itself is part of the text's key, so a new code needs a text under `io.err.` with
    // the same name.
    default:
      return translate(`io.err.${code}`);
  }
}

/** What people read when a program, a spreadsheet or another file doesn't go in or out. */
export function programErrorText(error: unknown): string {
  // The special classes must come before the general `Error`, whose message is shown untranslated.
  if (error instanceof ProgramTokenError) return tokenErrorText(error);
  if (error instanceof ZipError || error instanceof XlsxError) return translate("io.err.notSpreadsheet");
  return error instanceof Error ? error.message : String(error);
}
