/*
 * Runs a model that is in the registry but has no engine, and checks both its stored state and its
 * badge. The same test goes from the host's key press to the rendered badge and the model picker,
 * so the later checks need the entry that is pushed first.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, onTestFinished, test } from "vitest";
import { type ModelInfo, modelRegistry } from "../../../packs/registry.ts";
import { testHost } from "../host/testHost.ts";
import type { Calculator } from "../host/useCalculator.ts";
import { CalculatorContext, type ShownCalculator } from "../page.ts";
import { ModelPicker } from "../sheets/ModelPicker.tsx";
import { PreviewBadge } from "./PreviewBadge.tsx";

test("a listed model without an engine runs as a preview and leaves the engine's state alone", async () => {
  const registry = modelRegistry as ModelInfo[];
  registry.push({ id: "new", family: "hp", phase: 1, name: "RPN New", short: "RPN New", desc: "" });
  // The registry is shared by the whole module, and pop removes the right entry only while "new"
  // is still the last.
  onTestFinished(() => void registry.pop());
  const stored = new Map([["state:v1:new", '{"v":1}']]);
  const host = testHost("new", stored);

  host.show("new");
  await expect.poll(() => host.current().status).toBe("ready");
  host.press("7");
  // A Map keeps the order of insertion: the engine's entry stays first and unchanged, and the
  // preview writes under a key of its own.
  expect([...stored]).toEqual([
    ["state:v1:new", '{"v":1}'],
    ["state:mock:new", expect.stringContaining('"entry":"7"')],
  ]);

  const calculator = host.current() as Partial<Calculator>;
  const badge = renderToStaticMarkup(
    <CalculatorContext value={{ calculator } as ShownCalculator}>
      <PreviewBadge />
    </CalculatorContext>,
  );
  expect(badge).toContain(">Preview<");
  const picker = renderToStaticMarkup(<ModelPicker current="new" onPick={() => {}} />);
  expect(picker.match(/[^>]*<span class="badge">/g)).toEqual(['RPN New<span class="badge">']);
});
