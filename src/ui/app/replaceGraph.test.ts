/*
 * Checks that drawing a graph over existing functions offers them back, on a test host instead of
 * the page. `calculatorOf` makes a model ready and wraps `replaceGraph`, so that each toast is
 * recorded with its undo callback and whether it is still shown. The tests draw, undo and press
 * keys in turn, and each step builds on the machine state that the last one left.
 */
import { expect, test } from "vitest";
import type { GraphSpec } from "../../machines/contract.ts";
import { loadModel } from "../../machines/loader.ts";
import { testHost } from "./host/testHost.ts";
import { replaceGraph } from "./replaceGraph.ts";

const line: GraphSpec = { mode: "func", fns: [{ expr: "2X" }] };

async function calculatorOf(model: string) {
  // The first time it has to be fetched.
  await loadModel(model);
  const host = testHost(model);
  host.show(model);
  await expect.poll(() => host.current().status).toBe("ready");
  const messages: { text: string; undo: (() => void) | undefined; isShown: boolean }[] = [];
  const draw = (graph: GraphSpec) =>
    replaceGraph({ ...host, live: host, machine: host.current().machine }, graph, (text, undo) => {
      const message = { text, undo, isShown: true };
      messages.push(message);
      return () => {
        message.isShown = false;
      };
    });
  return { host, draw, messages };
}

test.each(["ti84", "casiocg", "nspire"])(
  "on %s a graph gives back the functions that it replaces",
  async (model) => {
    const { host, draw, messages } = await calculatorOf(model);
    expect(draw({ ...line, fns: [{ expr: "X^2" }] })).toBe(true);
    // The new machine holds no functions yet, so `before` is null and nothing is offered.
    expect(messages).toEqual([]);
    const own = host.current().machine?.serialize();

    draw(line);
    const [message] = messages;
    expect(message?.isShown).toBe(true);
    // Going back puts another machine object in place, so the poll waits for a new identity before
    // the states are compared.
    const replaced = host.current().machine;
    message?.undo?.();
    await expect.poll(() => host.current().machine).not.toBe(replaced);
    expect(host.current().machine?.serialize()).toBe(own);
    expect(message?.isShown).toBe(false);

    draw(line);
    host.press("1");
    expect(messages[1]?.isShown).toBe(false);
  },
);

test("functions come back also while another model loads, which then is shown", async () => {
  const { host, draw, messages } = await calculatorOf("ti84");
  draw(line);
  const own = host.current().machine?.serialize();
  draw({ ...line, fns: [{ expr: "X^2" }] });
  // "ba2" is asked for but not yet current when the undo runs.
  host.show("ba2");
  messages[0]?.undo?.();
  await expect.poll(() => host.current().modelId).toBe("ba2");
  host.show("ti84");
  await expect.poll(() => host.current().modelId).toBe("ti84");
  expect(host.current().machine?.serialize()).toBe(own);
});
