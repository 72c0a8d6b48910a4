/*
 * Types whole lines into a real ti84 engine through Typing and collects the toasts, to see which
 * line's question is shown and how long it stays.
 */
import { expect, test } from "vitest";
import { loadEngine } from "../../../machines/loader.ts";
import { keyboardMap } from "../../../packs/keyboardMap.ts";
import { Typing } from "./index.ts";

test("a question belongs to the line that was entered last", async () => {
  const { pack, create } = await loadEngine("ti84");
  const machine = create();
  const shown: string[] = [];
  // Built anew at each call, so that screen and history are those after the latest key.
  const current = () => ({
    modelId: "ti84",
    status: "ready" as const,
    pack,
    machine,
    preview: false,
    screen: machine.screen(),
    history: machine.history(),
    actions: 0,
  });
  const typing = new Typing({
    live: { current, subscribe: () => () => {} },
    guard: { current: null },
    press: ({ sign, ids = [] }) => {
      for (const id of ids) machine.press(id, { source: "keyboard", typed: sign });
    },
    markKeys: () => () => {},
    refresh: () => {},
    showToast: (text) => {
      shown.push(text);
      // Taking a toast away empties the list, which lets the last check tell a withdrawn question
      // from one that stayed.
      return () => shown.splice(0);
    },
  });
  const map = keyboardMap(pack);
  const enter = (line: string) => {
    for (const sign of [...line, "Enter"]) typing.take({ sign, ids: map.get(sign) });
  };
  // Nothing is awaited between these two lines, so 5C2 is entered before a question about 10C3 can
  // appear.
  enter("10C3");
  enter("5C2");
  // What puts it into words is loaded first, which takes its time on a busy machine.
  await expect.poll(() => shown).toEqual(["Did you mean 5 nCr 2?"]);
  enter("");
  expect(shown).toEqual(["Did you mean 5 nCr 2?"]);
  enter("1+1");
  expect(shown).toEqual([]);
});
