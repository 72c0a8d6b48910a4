import { expect, test } from "vitest";
import { getSkin, SKINS, skinCssVars } from "./skins.ts";

test("an unknown or missing skin is graphite", () => {
  expect(["ocean", "no such skin", null, undefined].map((id) => getSkin(id).id)).toEqual([
    "ocean",
    "graphite",
    "graphite",
    "graphite",
  ]);
});

test("a skin colours the device and the keys of the model's family", () => {
  expect(skinCssVars(getSkin("graphite"), "hp")).toMatchObject({
    "--k-shift": "#d99a35",
    "--lcd-bg": "#c8d2bd",
    "--k-edge": "rgba(0,0,0,0.45)",
  });
  expect(skinCssVars(getSkin("mint"), "ti")).toMatchObject({ "--lg-shift": "#245dbe" });
  for (const skin of SKINS) {
    const values = Object.entries(skinCssVars(skin, "casio"));
    expect(values).toHaveLength(30);
    for (const [name, value] of values) expect(value, `${skin.id} ${name}`).toMatch(/^(#|rgba)/);
  }
});
