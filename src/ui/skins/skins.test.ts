/*
 * Checks the finished skins through getSkin and skinCssVars, the way a caller gets them, rather
 * than the colour tables behind them. The last test computes contrast ratios from the resulting
 * properties, so a change to any table that makes a label too faint shows up here.
 */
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
    // 21 properties come from skinVars and 9 more from skinCssVars. Adding a property to either
    // changes this number.
    expect(values).toHaveLength(30);
    // An empty value, which skinVars gives a colour that has neither value nor fallback, fails
    // here.
    for (const [name, value] of values) expect(value, `${skin.id} ${name}`).toMatch(/^(#|rgba)/);
  }
});

/** The relative luminance of a colour such as "#1af" or "#11aaff". */
function luminance(color: string): number {
  // Doubles each digit but leaves the "#": "#1af" becomes "#11aaff".
  const digits = color.length === 4 ? color.replace(/[^#]/g, "$&$&") : color;
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) => {
    // Two hex digits become a share from 0 to 1, which the next step turns from sRGB into linear
    // light.
    const share = Number.parseInt(digits.slice(at, at + 2), 16) / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

function contrast(one: string, other: string): number {
  // Sorting makes the order of the arguments irrelevant. Black and white give 1.05 / 0.05 = 21,
  // equal colours give 1.
  const [dark = 0, light = 0] = [luminance(one), luminance(other)].sort((a, b) => a - b);
  return (light + 0.05) / (dark + 0.05);
}

test("every legend and key label can be read in every skin", () => {
  const keys = ["num", "fn", "op", "nav", "enter", "clear", "menu", "shift", "alpha"];
  const pairs = [
    ...keys.map((key) => [`--k-${key}-fg`, `--k-${key}`] as const),
    ...["--lg-shift", "--lg-alpha"].flatMap((legend) =>
      ["--body-1", "--body-2"].map((body) => [legend, body] as const),
    ),
    ["--lcd-ink", "--lcd-bg2"] as const,
  ];
  const faint = SKINS.flatMap((skin) =>
    (["ti", "casio", "hp"] as const).flatMap((family) => {
      const vars = skinCssVars(skin, family);
      return pairs
        .filter(([text, ground]) => contrast(vars[text] ?? "", vars[ground] ?? "") < 4.5)
        .map(([text, ground]) => `${skin.id} ${family}: ${text} on ${ground}`);
    }),
  );
  // Comparing with an empty list makes a failure name each faint pair with its skin and family.
  expect(faint).toEqual([]);
});
