import type { Machine } from "../../../machines/contract.ts";
import { loadEngine } from "../../../machines/loader.ts";
import { finishWork, pressKeys } from "../../../machines/playing.ts";
import { meantLine } from "../../../numeric/paper/index.ts";
import { keyboardMap } from "../../../packs/keyboardMap.ts";
import type { Notice } from "./notices.ts";
import { stateOf } from "./pressedKey.ts";
import { Typist } from "./typist.ts";

/** The last line of the display that isn't a menu, without its padding. */
export function lastLine(machine: Machine): string {
  const screen = machine.screen();
  if (screen.kind === "rpn") return (screen.entry ?? screen.stack[0])?.text.trim() ?? "";
  const lines = screen.kind === "text" ? screen.lines : [];
  return (
    lines
      .filter(({ text, keys }) => text.trim() !== "" && !keys)
      .at(-1)
      ?.text.trim() ?? ""
  );
}

/** The line that somebody is asked for, whose country has decimal commas. */
const question = (notice: Notice): string | undefined =>
  typeof notice === "object" && "entered" in notice
    ? meantLine({ ...notice.entered, decimalComma: true })
    : undefined;

/** A notice in short: its name, the sign that can't be typed, or the line that is asked for. */
function noticeWords(notice: Notice): readonly string[] {
  if (typeof notice === "string") return [notice];
  if ("entered" in notice) return [question(notice) ?? []].flat();
  return Object.values(notice);
}

/** A calculator and somebody who types; `said` collects what they are told, `asked` the questions alone. */
export async function calculator(model: string) {
  const { pack, create } = await loadEngine(model);
  const machine = create();
  pressKeys(machine, pack.keyInfo?.start ?? []);
  const said: string[] = [];
  const asked: string[] = [];
  const typist = new Typist(pack, {
    screen: () => machine.screen(),
    history: () => machine.history(),
    remember: () => stateOf(machine),
    asked: () => asked.at(-1),
    isGuided: () => false,
    say(notice) {
      said.push(...noticeWords(notice));
      asked.push(...[question(notice) ?? []].flat());
    },
    press({ sign, ids = [] }) {
      for (const id of ids) machine.press(id, { source: "keyboard", typed: sign });
      finishWork(machine);
    },
  });
  const map = keyboardMap(pack);
  const type = (keys: readonly string[]) => {
    for (const sign of keys) typist.take({ sign, ids: map.get(sign) });
  };
  return { machine, typist, type, said, asked };
}
