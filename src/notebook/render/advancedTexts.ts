/*
 * Turns the short codes of the advanced engine into messages in the language of the page. Errors
 * and notes have separate tables, and a code that is in neither still gets a general message.
 */
import { type MessageKey, translate } from "../../ui/services/texts.ts";
import type { AdvFailure } from "../evaluate/cellOutput.ts";

const errorGroups: readonly (readonly [codes: string, key: MessageKey])[] = [
  ["function", "adv.err.function"],
  ["args var order matrix", "adv.err.args"],
  ["number deep big", "adv.err.big"],
  ["prime", "adv.err.prime"],
  ["statement", "adv.err.statement"],
  ["notimpl", "adv.err.notimpl"],
  ["timeout", "adv.err.timeout"],
  ["missing", "adv.err.missing"],
  ["boot crash", "adv.err.boot"],
];

/**
 * Splits the groups into one entry per code, so "number deep big" gives three codes with the key
 * adv.err.big.
 */
const errorKeys = new Map(errorGroups.flatMap(([codes, key]) => codes.split(" ").map((code) => [code, key])));

/** Why the advanced engine has no answer. */
export function advErrorMessage({ error, detail = "" }: Pick<AdvFailure, "error" | "detail">): string {
  // A missing detail reaches the text as an empty name.
  return translate(errorKeys.get(error) ?? "adv.err.failed", { name: detail });
}

const noteKeys: ReadonlyMap<string, MessageKey> = new Map([
  ["int", "adv.note.int"],
  ["nosol", "adv.note.nosol"],
  ["untold", "adv.note.untold"],
  ["unsolved", "adv.note.unsolved"],
]);

export function advNoteMessage(code: string): string {
  return translate(noteKeys.get(code) ?? "adv.note.unevaluated");
}
