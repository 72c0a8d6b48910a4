/*
 * Tests how advanced lines and built-in ones work together in a notebook, without running the
 * advanced engine. `run` builds the notebook, lets `evaluateNotebook` look up prepared answers,
 * and returns the lines, the plot and the requests still to be asked. A question without a
 * prepared answer stays open, which is how the tests see the state before an answer arrives.
 */
import { expect, test } from "vitest";
import type { AdvResult } from "../../advanced/index.ts";
import { toDisplayText } from "../../cas/index.ts";
import { type NotebookSettings, newCell, newNotebook } from "../document/notebook.ts";
import type { MathLine } from "./cellOutput.ts";
import { evaluateNotebook, pendingAdvancedRequests } from "./evaluateNotebook.ts";

type Answers = Readonly<Record<string, AdvResult>>;

/**
 * A number in an answer's tree is a fraction of two strings, so 7 has `n: "7"` and `d: "1"`.
 */
const whole = (n: number) => ({ k: "num", n: String(n), d: "1" }) as const;
/**
 * A successful answer. With `null` for the tree only the LaTeX tells the result, and with the
 * default LaTeX nothing does.
 */
const answer = (tree: Extract<AdvResult, { ok: true }>["tree"], latex = ""): AdvResult => ({
  ok: true,
  tree,
  latex,
  notes: [],
});

/** Runs an advanced cell behind `a:=5` and then a built-in one. Answers are found by a part of the request's text. */
function run(advanced: string, builtIn: string, answers: Answers, settings: Partial<NotebookSettings> = {}) {
  const notebook = newNotebook();
  const cells = [
    newCell("math", advanced, { engine: "advanced" }),
    newCell("math", builtIn),
    newCell("plot", "plot(a*x)"),
  ];
  // `a:=5` runs first, so a line that wrongly used the old value of `a` would show a result built
  // on 5.
  const { outputs } = evaluateNotebook(
    {
      ...notebook,
      cells: [newCell("math", "a:=5"), ...cells],
      settings: { ...notebook.settings, ...settings },
    },
    { advanced: (key) => Object.entries(answers).find(([part]) => key.includes(part))?.[1] },
  );
  // The index counts from the advanced cell: 0 is that one, 1 the built-in cell and 2 the plot.
  const linesOf = (index: number): readonly MathLine[] => {
    const output = outputs.get(cells[index]!.id);
    return output?.kind === "math" ? output.lines : [];
  };
  const plot = outputs.get(cells[2]!.id);
  return { lines: linesOf(0), after: linesOf(1), plot, requests: pendingAdvancedRequests(outputs) };
}

/**
 * An error text wins over the state of an advanced line, and that over the value, so an answered
 * line reads `done` rather than its result.
 */
const statuses = (lines: readonly MathLine[]) =>
  lines.map(({ adv, error, value }) => error ?? adv?.status ?? (value && toDisplayText(value)));

test("lines wait for the values of earlier ones, and each question is asked once", () => {
  const source = "a:=integral(x^2,x)\na+1\nintegral(x^2,x)\nDefine f(x)=x";
  const { lines, requests } = run(source, "a", {});
  // The second line needs `a`, which is still open. The third repeats the question of the first,
  // so both are pending on one request.
  expect(statuses(lines)).toEqual(["pending", "waiting", "pending", "error"]);
  expect(requests).toHaveLength(1);
  const answered = run(source, "a+ans", { integral: answer(whole(7)) });
  expect(statuses(answered.lines)).toEqual(["done", "pending", "done", "error"]);
  // `a` is 7 from the first line. `ans` is 7 from the third, which replaces the `ans` that the
  // second left open.
  expect(answered.after[0]?.value && toDisplayText(answered.after[0].value)).toBe("14");
});

test("nothing computes with what a name was before its new value arrives", () => {
  const usesOfA = "a\nDefine f(x)=a*x\nf(2)\nb:=mean({a})\nb\nans";
  const { after, plot } = run("a:=integral(x^2,x)", `${usesOfA}\na^2|a=3\nans\na:=1\na`, {});
  // Six lines depend on the open `a`, directly or through `f`, `b` or `ans`. `a^2|a=3` brings its
  // own value and gives 9, which the next `ans` repeats, and `a:=1` closes the name again.
  expect(statuses(after)).toEqual([...new Array(6).fill("waiting"), "9", "9", "1", "1"]);
  expect(plot).toMatchObject({ kind: "plot2d" });
  expect(run("a:=integral(x^2,x)", "", {}).plot).toEqual({ kind: "waiting" });
});

test("an answer that only its LaTeX can tell is no value for other lines", () => {
  // `integral(a,a)` gets its answer although `a` has no value, because there `a` is the variable
  // of integration. `a+1` does need the value and fails.
  const { lines, after, plot } = run("a:=integral(x^n,x)\nintegral(a,a)\na+1", "derivative(a,x)\nans", {
    integral: answer(null, "x"),
  });
  expect(lines[0]?.adv).toMatchObject({ notes: ["untold"] });
  expect(statuses([...lines, ...after])).toEqual([
    "done",
    "done",
    "a has no value",
    "a has no value",
    "ans has no value",
  ]);
  expect(plot).toEqual({ kind: "error", error: "a has no value" });
});

test("real numbers that come as sums of complex ones are computed, and the root of -4 stays an error", () => {
  /** √(k±i) */
  const root = (sign: 1 | -1) => {
    const imaginary = { k: "mul", a: [whole(sign), { k: "sym", s: "i" }] } as const;
    const half = { k: "num", n: "1", d: "2" } as const;
    return { k: "pow", b: { k: "add", a: [{ k: "sym", s: "k" }, imaginary] }, e: half } as const;
  };
  // For k=0 this is √i+√(-i), where the imaginary parts cancel and √2 remains, about 1.41421.
  const sum = answer({ k: "add", a: [root(1), root(-1)] });
  const { after } = run("a:=integral(x^2,x)", "approx(a|k=0)\nsqrt(-4)", { integral: sum });
  expect(statuses(after)).toEqual(["1.41421", "Non-real result"]);
});

test("a decimal stands beside an answer only if it is a number, which the advanced engine may know", () => {
  const erf = answer({ k: "fn", f: "erf", a: [whole(1)] });
  const { lines, after } = run("a:=integral(x,x)", "a\napprox(a)", { integral: erf });
  expect(lines[0]?.approx).toBeUndefined();
  // Only the line that asks for a decimal suggests the advanced engine; the exact `a` is fine as
  // it stands.
  expect(after.map(({ suggest = false }) => suggest)).toEqual([false, true]);
});

test("angles keep their size between the engine, which works in radians, and a notebook in degrees", () => {
  const sine: AdvResult = answer({ k: "fn", f: "sin", a: [whole(1)] });
  const { lines, after, requests } = run(
    "a:=integral(cos(x),x,0,1)\na^2",
    "approx(a)\nsin(30)",
    { integral: sine },
    { angle: "DEG" },
  );
  const [first] = lines;
  expect(first?.value && toDisplayText(first.value)).toBe("sin(1)");
  // The sine of 1 radian; 1 degree would give about 0.01745. The built-in `sin(30)` below reads
  // its 30 as degrees and gives 1/2.
  expect(first?.approx && toDisplayText(first.approx)).toBe("0.841471");
  expect(after.map(({ value }) => value && toDisplayText(value))).toEqual(["0.841471", "1/2"]);
  // The request for `a^2` carries `sin(1)` in radians again, although `a` was stored for a
  // notebook in degrees.
  expect(requests[0]?.key).toContain(JSON.stringify({ k: "fn", f: "sin", a: [whole(1)] }));
});

test("an answer without a tree is its LaTeX, one without both has failed", () => {
  const latex = run("dsolve(y'=y,y(x))", "", { dsolve: answer(null, "y=Ce^x") });
  expect(latex.lines[0]?.adv).toMatchObject({ status: "done", tex: "y=Ce^x", preferTex: true });
  expect(run("dsolve(y'=y,y(x))", "", { dsolve: answer(null) }).lines[0]?.adv).toMatchObject({
    status: "error",
    error: "failed",
  });
});

test("one run asks at most 400 questions", () => {
  // Each line has another factor, so no two share a request: 400 are asked and the last two wait.
  const source = Array.from({ length: 402 }, (_, n) => `factor(${n}x)`).join("\n");
  const { lines, requests } = run(source, "", {});
  expect(requests).toHaveLength(400);
  expect(statuses(lines.slice(-2))).toEqual(["waiting", "waiting"]);
});
