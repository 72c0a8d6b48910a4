/*
 * Checks that a class setup survives the trip into a link and back, and that damaged or odd input
 * is refused or trimmed. Whole links go through `buildSetupLink` or `encodeSetup` and return by
 * `decodeSetup`. The finer cases hand plain objects to `unpackSetup` and `unpackSetupGraph`, so
 * they test the reading without the encoding around it.
 */
import { expect, test } from "vitest";
import type { ClassSetup } from "./classSetup.ts";
import { buildSetupLink, encodeSetup, fitsLink, packSetup } from "./packSetup.ts";
import { decodeSetup, unpackSetup, unpackSetupGraph } from "./unpackSetup.ts";

/**
 * `btoa` writes each character up to \xff as one byte, so a test can make bytes that are no UTF-8.
 * The replacements give the URL alphabet without padding.
 */
const codeOf = (text: string) => btoa(text).replace(/\+/g, "-").replace(/\//g, "_").replace(/=+$/, "");

test("a setup comes back out of its link", () => {
  const setup: ClassSetup = {
    model: "casiocg",
    title: "Período 3: θ → r",
    pixelGraph: true,
    graph: {
      mode: "pol",
      fns: [{ expr: "4sin(2θ)", color: "#5b9dff" }, { expr: "√(θ)" }],
      window: { xmin: -9.4, xmax: 9.4, yscl: 2, thetamin: 0, thetamax: 6.2832, thetastep: 0.05 },
      angle: "RAD",
    },
    exam: { preset: "custom", timer: { kind: "down", minutes: 45 }, rules: unpackRules(9) },
  };
  // The address has a query and a hash of its own, and both must be gone from the link.
  const link = buildSetupLink(setup, "https://school.example/app/?lang=es#graph");
  const [address, code = ""] = link.split("?setup=");
  expect(address).toBe("https://school.example/app/");
  expect(decodeSetup(code)).toEqual(setup);
  // Compares the exact text: a setup with only a model may bring no empty keys for its other
  // parts.
  expect(encodeSetup({ model: "ti84" })).toBe(codeOf('{"v":1,"m":"ti84"}'));
});

function unpackRules(r: number) {
  return unpackSetup({ v: 1, m: "ti84", e: { p: "custom", r } })?.exam?.rules;
}

test("the bits of a link stand for the rules in their order", () => {
  // 9 is 1 + 8, so the first and the fourth rule are on. 22 below is 2 + 4 + 16, the other three,
  // so each bit is seen both set and unset.
  expect(unpackRules(9)).toEqual({
    noCas: true,
    noLibrary: false,
    noGraphExamples: false,
    noHistory: true,
    decimalOnly: false,
  });
  expect(packSetup({ model: "ti84", exam: { preset: "custom", rules: unpackRules(22) } }).e?.r).toBe(22);
});

// Each code fails at a step of its own. The long title alone would only be cut, so there the null
// comes from the code's length. Five characters leave one over after a group of four, and its 6
// bits make no byte. `toString` is found on any plain object, so a careless lookup would take it
// for a model.
test.each([
  ["too long", codeOf(`{"v":1,"m":"ti84","n":"${"x".repeat(3000)}"}`)],
  ["padding", `${codeOf('{"v":1,"m":"ti84"}')}=`],
  ["half a byte", "eyJ2I"],
  ["no UTF-8", codeOf('{"v":1,"m":"ti84","n":"\xff"}')],
  ["no JSON", codeOf("{")],
  ["another version", codeOf('{"v":2,"m":"ti84"}')],
  ["an unknown model", codeOf('{"v":1,"m":"toString"}')],
  ["empty", ""],
])("a damaged link opens nothing: %s", (_, code) => {
  expect(decodeSetup(code)).toBeNull();
});

test("bad parts of a setup are dropped, the others stay", () => {
  // 900 minutes come back as 600, and the rule bits are ignored because only a custom preset has
  // rules.
  const exam = { p: "sat", t: "d", n: 900, r: 31 };
  expect(unpackSetup({ v: 1, m: "ti84", px: 2, g: { o: "x", f: ["X"] }, e: exam, n: "  " })).toEqual({
    model: "ti84",
    exam: { preset: "sat", timer: { kind: "down", minutes: 600 } },
  });
  expect(unpackSetup({ v: 1, m: "ti84", e: { p: "toString" } })).toEqual({ model: "ti84" });
  // The 60th unit would be the first half of the last character.
  expect(unpackSetup({ v: 1, m: "ti84", n: `${"x".repeat(59)}🎓` })?.title).toBe("x".repeat(59));
});

const windowOf = (w: unknown, t?: unknown) => unpackSetupGraph({ o: "p", f: ["T;T"], w, t })?.window;

test("a link can't bring a window that no calculator can draw", () => {
  // A pair goes as a whole and leaves the other pair alone.
  expect(windowOf([5, 1, 0, 10])).toEqual({ ymin: 0, ymax: 10 });
  // The places are xmin, xmax, ymin, ymax, xscl, yscl: null skips a place, and a scale of 0 is
  // dropped.
  expect(windowOf([-10, 10, null, null, 0, 2])).toEqual({ xmin: -10, xmax: 10, yscl: 2 });
  // 2e9 is too large, so xmin goes with it; "9" is a text and no number.
  expect(windowOf([-10, 2e9, 0, "9"], [0, 6, -1])).toEqual({ tmin: 0, tmax: 6 });
});

test("functions are read one by one", () => {
  // Of these 14 entries the first ten are read. Three of them are bad, which leaves seven: bad
  // entries count towards the limit.
  const f = ["x".repeat(121), "X\tX", 5, [" X^2 ", "red"], ["X", "#abc"], ...Array(9).fill("X")];
  const fns = unpackSetupGraph({ o: "f", f })?.fns;
  expect(fns).toHaveLength(7);
  expect(fns?.slice(0, 2)).toEqual([{ expr: "X^2" }, { expr: "X", color: "#abc" }]);
  expect(unpackSetupGraph({ o: "f", f: [""] })).toBeUndefined();
});

test("a setup whose link nobody could open is known while it is made", () => {
  const withFunctions = (count: number): ClassSetup => {
    const fns = Array(count).fill({ expr: "√".repeat(120) });
    return { model: "ti84", graph: { mode: "pol", fns } };
  };
  // Compares with a real round trip, whatever the limit is. A root sign takes three bytes, so ten
  // functions need 3600 bytes before encoding.
  for (const count of [1, 10]) {
    const setup = withFunctions(count);
    expect(fitsLink(setup)).toBe(decodeSetup(encodeSetup(setup)) !== null);
  }
  // Without this the loop would also pass if both setups did fit.
  expect(fitsLink(withFunctions(10))).toBe(false);
});

test("a written window is rounded, and ends with its last number", () => {
  const window = { xmin: 0.1234567, xmax: 2 };
  const fns = Array(11).fill({ expr: "X" });
  expect(packSetup({ model: "ti84", graph: { mode: "func", fns, window } }).g).toEqual({
    o: "f",
    f: Array(10).fill("X"),
    w: [0.123457, 2],
  });
});
