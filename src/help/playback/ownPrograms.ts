import type { Machine } from "../../machines/contract.ts";
import type { Screen } from "../../machines/screen.ts";
import { MENU_ROW_KEYS } from "../writing/programKeys.ts";

interface Choice {
  readonly key: string;
  readonly name: string;
}

/** A program further down than the digits reach has a letter, which needs two keys: there the marked line is entered. */
const numberedLine = /^([\dA-Z])[:↑↓](.+)$/;

/** What the keys choose from a list of programs: numbered lines on ti84, the menu line on hp42s. */
function choices(model: string, screen: Screen | undefined | null): readonly Choice[] {
  if (screen?.kind !== "text") return [];
  if (model === "hp42s") {
    const names = screen.lines.at(-1)?.text.trim().split(/\s+/) ?? [];
    return MENU_ROW_KEYS.flatMap((key, place) => ({ key, name: names[place] ?? "" }));
  }
  return screen.lines.flatMap(({ text, inverse }) => {
    const [, mark = "", name = ""] = numberedLine.exec(text) ?? [];
    if (/\d/.test(mark)) return [{ key: mark, name }];
    return inverse && name ? [{ key: "enter", name }] : [];
  });
}

/**
 * Lists of programs hold the person's own too, so there a lesson's program may stand behind another key than on a new
 * calculator. Nothing where the key is right; "down" while the program isn't in view.
 */
export function keyOfProgram(
  key: string,
  onNew: Screen | undefined,
  { machine, screen }: { readonly machine: Machine | null; readonly screen: Screen | null },
): string | undefined {
  if (!machine) return undefined;
  const chosen = choices(machine.model, onNew).find((choice) => choice.key === key)?.name;
  if (!chosen || !machine.getPrograms?.().some(({ name }) => name === chosen)) return undefined;
  const listed = choices(machine.model, screen);
  if (listed.length === 0) return undefined;
  const found = listed.find(({ name }) => name === chosen)?.key ?? "down";
  return found === key ? undefined : found;
}
