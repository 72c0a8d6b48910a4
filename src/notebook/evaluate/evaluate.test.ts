/*
 * Runs small notebooks through evaluateNotebook and compares what they show with expected texts.
 * runCells builds the cells, and the writing functions flatten the output of the last one into a
 * string, in which " | " parts lines, " / " parts table rows and hints stand in brackets. Tests
 * that need cell ids, engines or raw counts call evaluateNotebook themselves. Where the global
 * navigator or the clock is replaced, it is put back before the assertions, so that a failed one
 * can't disturb later tests.
 */
import { expect, test, vi } from "vitest";
import { toDisplayText } from "../../cas/index.ts";
import { type CellType, type NotebookSettings, newCell, newNotebook } from "../document/notebook.ts";
import { sampleNotebooks } from "../document/samples.ts";
import { withTypedSigns } from "../numberText.ts";
import type { CellOutput, MathLine } from "./cellOutput.ts";
import { evaluateNotebook } from "./evaluateNotebook.ts";
import { fitNotebookRegression } from "./fitRegression.ts";
import type { Hint } from "./hint.ts";

/**
 * Each column has one gap, but in different rows: the heights keep {1,2,4} and y keeps {2,6,8}.
 * The lists are equally long although their rows no longer match, so comparing lengths isn't
 * enough to find the mismatch that the tests expect.
 */
const gaps = "data: Höhe,y\n1,2\n2,\n,6\n4,8";
/**
 * The last row has no score, so hours keeps five numbers and score four, with the sum 18. The
 * names are text and can't be used as a list.
 */
const table = "data: hours,score,name\n1,1,ann\n2,2,bo\n3,5,cy\n4,10,di\n5,,ed";

/**
 * Only the part of a hint's key behind its last dot is written: "nb.hint.texts" becomes "
 * [texts]". The space in front lets the result be appended to other text as it is.
 */
const writtenHints = (hints: readonly Hint[] = []): string =>
  hints
    .map(({ text, names: { reason, name, line } = {} }: Hint) => {
      // A hint with a reason reads like "notDrawn: k*x, k has no value", one with a proposed line
      // like "meant: 12/4". Other names, such as a and b, are left out.
      const more = reason ? `${name}, ${reason}` : line;
      return ` [${text.replace(/.*\./, "")}${more ? `: ${more}` : ""}]`;
    })
    .join("");

function writtenLine({ error, table, value, approx, note, hints }: MathLine): string {
  // An error takes the place of a table. An empty cell still gets its separating space, so the row
  // of 3 and nothing ends in a blank, which is why some expected texts have two spaces before a
  // bar or a slash.
  const result =
    error ?? (table ? [table.headers, ...table.rows].map((row) => row.join(" ")).join(" / ") : "");
  const companion = approx ? ` ≈ ${toDisplayText(approx)}` : "";
  return `${result}${value ? toDisplayText(value) : ""}${companion}${note ? ` (${note})` : ""}${writtenHints(hints)}`;
}

/**
 * Text, 3D plots and waiting cells are told apart by their kind alone, and a cell without an
 * output reads "nothing".
 */
function writtenOutput(output: CellOutput | undefined): string {
  switch (output?.kind) {
    case "math":
      return output.lines.map(writtenLine).join(" | ");
    case "error":
      return output.error + writtenHints(output.hints);
    case "plot2d": {
      const { series, notes } = output.plot;
      // Labels come before the plot's notes. Missing and empty ones are dropped, or they would
      // leave bars with nothing between them.
      const labels = [...series.map(({ label }) => label), ...notes].filter(Boolean);
      return labels.join(" | ") + writtenHints(output.hints);
    }
    case "data":
      return output.error ?? output.bound.join(" ");
    default:
      return output?.kind ?? "nothing";
  }
}

/** Runs cells written as `type: source` and answers what the last one shows. */
function runCells(cells: readonly string[], settings: Partial<NotebookSettings> = {}): string {
  const notebook = newNotebook();
  const written = cells.map((text) => {
    // The s flag lets a source run over several lines. A text without a type in front matches
    // nothing and throws here.
    const [, type, src = ""] = /^(\w+): (.*)$/s.exec(text)!;
    return newCell(type as CellType, src);
  });
  const { outputs } = evaluateNotebook({
    ...notebook,
    cells: written,
    settings: { ...notebook.settings, ...settings },
  });
  // Earlier cells only prepare the state, and what they show isn't compared. The list of cells
  // must not be empty.
  return writtenOutput(outputs.get(written.at(-1)!.id));
}

// Blank lines and comments add nothing to the text, so a:=2, a comment and a^2 read "2 | 4". A
// line that fails doesn't stop the next one, as the two messages for linreg and expreg show.
// Tables and plots leave the last answer alone: after 5 and a table, ans is still 5. The table of
// 2001 rows is one row over the limit.
test.each<[string[], string]>([
  [["math: a:=2\n# a comment\n\na^2"], "2 | 4"],
  [["math: a:=2", "math: a^2"], "4"],
  [["math: a^2", "math: a:=2"], "2"],
  [["math: a:=3\na:=1/0\na"], "3 | undef | undef"],
  [["math: 1/3\n√(4)\nDefine f(x)=2x\nf(4)"], "1/3 ≈ 0.333333 | 2 | Done | 8"],
  [["math: plot(x)"], "Use a plot cell for plots"],
  [["math: 5\ntable({1,2,3}, {1/2,2.5})\nans"], "5 | {1,2,3} {1/2,2.5} / 1 0.5 / 2 2.5 / 3  | 5"],
  [["math: table(seq(k,k,1,2001))"], "Too many rows"],
  [
    [table, "math: sum(t.score)\nT.hours\nt.name\nq.x"],
    "18 | {1,2,3,4,5} | Unknown column t.name [texts] | Syntax error",
  ],
  [["data: x,y\n0,1\n1,2\n2,5\n3,10", "math: quadreg(t.x,t.y)"], "x^2+1 (y = 1x² + 0x + 1   r² = 1.0000)"],
  [
    [gaps, "math: linreg(t.höhe,t.y)\nt.hohe*t.y\nmean(t.Höhe)\ntable(t.hohe,2*t.y)"],
    "Dimension mismatch [texts] | Dimension mismatch [texts] | 7/3 ≈ 2.33333 | t.hohe 2*t.y / 1 4 / 2  /  12 / 4 16",
  ],
  [
    [gaps, "math: a:=2*t.hohe-mean(t.hohe)\na*t.y\na-t.hohe\na:={1,2,3}\na*t.y"],
    "{-1/3,5/3,17/3} ≈ {-0.333333,1.66667,5.66667} | Dimension mismatch [texts] | {-4/3,-1/3,5/3} ≈ {-1.33333,-0.333333,1.66667} | {1,2,3} | {2,12,24}",
  ],
  [["data: Höhe in m\n1\n2", "math: t.Höhe_in_m"], "{1,2}"],
  [["data: Mass, kg\n61\n72", "math: t.mass+t.mass_kg"], "{122,144}"],
  [
    ["data: t,T\n0,20\n10,25", "math: linreg(t.t,t.T)\nt.t+t.t2"],
    "0.5·x+20. (y = 0.5x + 20   r² = 1.0000) | {20,35}",
  ],
  [[gaps, "plot: scatter(t.hohe,t.y)"], "Dimension mismatch [texts]"],
  [["math: linreg({1,2})\nexpreg({1,2,3},{1,0,2})"], "Too few arguments | Exponential fit needs y > 0"],
  [["math: Define g(x)=linreg({0,1,2},{1,3,5})\ng(10)"], "Done (y = 2x + 1   r² = 1.0000) | 21"],
  [[table, "plot: scatter(t.hours, t.score)"], "Dimension mismatch [texts]"],
  [["plot: scatter({1,2,3},{2,4,6},lin)"], "{2,4,6} vs {1,2,3} | y = 2x + 0 | r² = 1.0000"],
  [["plot: scatter({1,2},{2,4},cubic)"], "Plot syntax: fit"],
  [["plot: scatter({1,2})"], "Plot syntax: args"],
  [["plot: plot(1,2,3,4,5,6,7)"], "Plot syntax: too-many"],
  [["plot: plot(a,b,c,d)"], "Not a number: c"],
  [["plot: plot(x^2, x, 2, 1)"], "Range error: need a < b"],
  [["plot: plot({sin(x),\n# two functions\ncos(x)})"], "sin(x) | cos(x)"],
  [["plot: hist({1,2,3},0)"], "Argument error"],
  [["plot: # nothing"], "text"],
  [["plot: plot(k*x)"], "k has no value"],
  [["plot: plot(y=2x+1)"], "Write plot(2x+1)"],
  [["plot: plot3d(√(-1-x^2*y^2))"], "No real value in this range"],
  [["plot: plot(integral(e^(-t^2),t,0,x),x,-3,3)"], "integral(e^(-t^2),t,0,x)"],
  [["math: x:=7\n5", "plot: plot(x^2)", "math: x\nans"], "7 | 7"],
  [["math: 5", "plot: plot(1/0/)", "math: ans"], "5"],
  [[table, "plot: scatter(t.name, t.score)"], "Unknown column t.name [texts]"],
  [["math: 1/(2*pi*50*1e-6)\n2e-3x\n6.02e23"], "3183.1 | 0.002·x | 6.02E23"],
  [["plot: plot(x,x,0,1e4)"], "x"],
  [
    ["math: 2e^2\n2*e-3\n2e - 3\n2e+3"],
    "2·e^2 ≈ 14.7781 | 2·e-3 ≈ 2.43656 | 2·e-3 ≈ 2.43656 | 2·e+3 ≈ 8.43656",
  ],
  [["math: 2e3x\nf(e3):=2e3\nf(5)\ne3:=7\n2e3"], "2·e3x | Done | 10 | 7 | 14"],
  [["math: R:=100\nr:=2\nR+r\nDelVar r\nR:=1"], "100 | 2 [sameName] | 4 [sameName] | Done | 1"],
  [
    ["math: I:=0.5\n2I\n2E\n2E-3\nsum(I^2,I,1,3)"],
    "Reserved name [i] | 2·i [i] | 2·e ≈ 5.43656 [e] | 0.002 | 14",
  ],
  [
    ["math: f(x)=x^2\nsolve(f(x)=0,x)\nf(x):=x^2\nf(x)\nx(x+1)"],
    "f·x=x^2 [define] | x=0 [define] | Done | x^2 | x·(x+1)",
  ],
  [
    ["math: sin^2(x)\nstdev({1,2})\nbinom(5,2)\nstdevsamp({1,3})\nv0(t)=5t"],
    "sin^2·x [brackets] | {stdev,2·stdev} [noFunction] | Data type [noFunction] | √2 ≈ 1.41421 | t·v0=5·t [define]",
  ],
  [
    ["math: résoudre(x^2=4,x)\ndérivée(x^3)\ndurée(t)=5t"],
    "Data type [noFunction] | dérivée·x^3 [noFunction] | durée·t=5·t [define]",
  ],
  [
    ["math: -0,5x^2\nsolve(0,5x^2=2,x)\nmax(0,5)\n(1,2\nround(3,14159,2)"],
    "Syntax error [decimal] | Too many arguments [decimal] | 5 | Syntax error [decimal] | Too many arguments [decimal]",
  ],
  [
    ["math: solve(z^2-4z+13=0,z)\nsolve(x^2=4,x)|x>5\n1=2"],
    "false [noSolution] | false [noSolution] | false",
  ],
  [["math: 1,50,000*0.05\nmax(1,200)"], "Syntax error [meant: 150000*0.05] | 200"],
  [["plot: plot(0,5x,x,0,5)"], "0 | 5x [decimal]"],
  [["plot: plot(sin(x),k*x)"], "sin(x) | k*x [notDrawn: k*x, k has no value]"],
  [
    ["data: x;y;z\n1,5;a;0.5\n-2;b;1.5", "math: t.x\nt.y"],
    "Unknown column t.x [decimal] | Unknown column t.y [texts]",
  ],
  [
    ["math: ⁻5\n5 ⁻2\nx²⁻2\n2.5×10⁻¹²\n1.5ᴇ⁻7\nsin⁻¹(0)\nx⁻¹"],
    "-5 | -10 | -2·x^2 | 2.5E-12 | 1.5E-7 | 0 | 1/x",
  ],
  [["math: x<1 or ⁻5>x"], "x<1 or -5>x"],
  [[withTypedSigns("math: 5\u00a0–\u00a02⋅3\n2‐\u202f1")], "-1 | 1"],
  [["math: [[1 ⁻2]\n [3  4]]\n[1 2]\n[3 -4]"], "[[1,-2][3,4]] | [[1,2]] | [[3,-4]]"],
  [["math: {.25 ⁻.5 .75}\n{1 -2}\n{2 x}\n2 3"], "{0.25,-0.5,0.75} | {1,-2} | {2·x} | 6"],
  [['math: ½x\n2¾+1 ½\n√¼\n（𝑥+٢）·3\n"½ – ¾"'], 'x/2 | 17/4 ≈ 4.25 | 1/2 ≈ 0.5 | 3·x+6 | "½ – ¾"'],
  [["plot: plot(½x–1)"], "½x-1"],
])("%j ends with %s", (cells, shown) => {
  expect(runCells(cells)).toBe(shown);
});

// The second value is the line that the reader is asked about, and a row without one expects no
// such question. Names in use can rule a reading out: "2 x 3" alone brings up "2 * 3", but after
// x:=5 it is left as it is, and so is "2 of 5" after of:=3.
test.each<[string, string?]>([
  ["12:4", "12/4"],
  ["6:2+9:3", "6/2+9/3"],
  ["solve(x:4=3,x)", "solve(x/4=3,x)"],
  ["f(x):=x:4", "f(x):=x/4"],
  ["a:=12:4", "a:=12/4"],
  ["3^200 mod 7", "mod(3^200,7)"],
  ["17%5", "mod(17,5)"],
  ["r:=10+7%5", "r:=10+mod(7,5)"],
  ["0xFF+0b101", "255+5"],
  ["50% 200\n0x\nx0b1\nx=3 mod 5"],
  ["12 000", "12000"],
  ["{12 000, 5}", "{12000, 5}"],
  ["2 3/4 + √(1 1/2)", "(2+3/4) + √(1+1/2)"],
  ["solve(x2+3x=4,x)", "solve(x^2+3x=4,x)"],
  ["(x+1)2", "(x+1)^2"],
  ["2 x 3", "2 * 3"],
  ["x:=5\n2 x 3\nx2-x1\nx2*x2"],
  ["199.90-10%", "199.90*(1-10%)"],
  ["200-30% -10%", "200*(1-30%)*(1-10%)"],
  ["solve(x+19%=60,x)", "solve(x*(1+19%)=60,x)"],
  ["12 000-10%", "12000*(1-10%)"],
  ["15% von 80 + 3/4 of (50+10)", "15%*80 + 3/4*(50+10)"],
  ["of:=3\n2 of 5"],
  ["2-3log(3,2*10^-4)", "2-3log(3.2*10^-4)"],
  ["-log(3,2*10^-4)", "-log(3.2*10^-4)"],
  ["1.250,50*1,015^2", "1250.50*1.015^2"],
  ["solve(0,5x=4;x)", "solve(0.5x=4,x)"],
  ["1.250.000/4 + 0.125", "1250000/4 + 0.125"],
  ["f(x):=x^2\ny=f'(1)*(x-1)+f(1)", "y=(derivative(f(x),x)|x=1)*(x-1)+f(1)"],
  ["f(t):=t^3\nsolve(f''(t)=0,t)", "solve(derivative(f(t),t,2)=0,t)"],
  ["f(x):=x^3\nf′′′(2)", "(derivative(f(x),x,3)|x=2)"],
  ["derivative(sinx,x)", "derivative(sin(x),x)"],
  ["f(x):=ax^2+3xsin2x+xe^x", "f(x):=a*x^2+3x*sin(2x)+x*e^x"],
  ["derivative(e^-kx/ax^2,x)", "derivative(e^-(k*x)/(a*x^2),x)"],
  ["derivative(1/xlnx+cotx^2,x)", "derivative(1/(x*ln(x))+cot(x^2),x)"],
  ["A(r):=πr^2\nderivative(2πr,r)"],
  ["ax:=3\nderivative(ax*x,x)\nintegral(x*dx,x)\nsolve(max(x,2)=bc,x)"],
  ["sum(1:3)\nl:=1:2\n0:2:10\nTask 1: 3x=6\n[1,2;3,4][1,:]"],
  ["x^2 3/4\n1/2 3/4\n2 10/3\n[1 1/2]\n2 3"],
  ['{100 200 300}\n[1 200]\nx^2 100\n"12 000"'],
  ["g'(x)\ng(x):=x\ndsolve(y'=g(x),y(x),y(0)=1)"],
  ["1-5%\n100%-5%\n80-10%*80\nlog(8, 2)\nmax(3,5)"],
])("where commas are decimal, a reader of %j is asked for %s", (lines, meant?) => {
  // Italian is one of the languages that write decimals with a comma.
  vi.stubGlobal("navigator", { language: "it" });
  const shown = runCells([`math: ${lines}`]);
  vi.unstubAllGlobals();
  // The match runs to the last bracket of the output, so a proposed line may hold brackets itself.
  // Without a hint it gives undefined, which equals the missing second value of a row.
  expect(/\[meant: (.*)\]/.exec(shown)?.[1]).toBe(meant);
});

test("2.500 may be meant as a thousand and more where points part thousands", () => {
  vi.stubGlobal("navigator", { language: "vi" });
  const shown = ["2.500+1", '2.512&"2.500"'].map((line) => runCells([`math: ${line}`]));
  vi.unstubAllGlobals();
  expect(shown.map((line) => line.includes("decimal"))).toEqual([true, false]);
});

// The spellings differ only in case. No hint is expected where the small letter is a parameter or
// a counting variable, as r is in f(r):=2r and sum(r^2,r,1,3), nor for quoted letters or the E of
// a number. In max(1,r) the r is an ordinary name and does count.
test.each<[string, string?]>([
  ["solve(m*v=(m+M)*u,u)", "m M"],
  ["R:=3\n2r", "R r"],
  ["R:=3\nmax(1,r)", "R r"],
  ["R:=3\nf(r):=2r"],
  ["R:=3\nsum(r^2,r,1,3)"],
  ["Preis:=5\n2preis+Preis"],
  ['f(x):=2x\nF(3)\n"m"&"M"\n2E3+2e3'],
])("%j has the two spellings %s", (lines, spellings?) => {
  for (const engine of [undefined, "advanced"] as const) {
    // Each line gets a cell of its own, and only the last one uses the engine under test. R:=3 is
    // therefore assigned by the built-in engine both times.
    const cells = lines
      .split("\n")
      .map((line, place, all) => newCell("math", line, place === all.length - 1 ? { engine } : {}));
    const output = evaluateNotebook({ ...newNotebook(), cells }).outputs.get(cells.at(-1)!.id);
    // Only the first hint of the cell's single line is looked at, so the one about spellings has
    // to lead.
    const [hint] = output?.kind === "math" ? (output.lines[0]?.hints ?? []) : [];
    expect(hint && `${hint.names?.a} ${hint.names?.b}`).toBe(spellings);
  }
});

test("what is nested too deeply to be computed says so in the notebook's own words", () => {
  // The factorials nest 100,000 deep. The exact text can be compared because errorText puts one
  // wording in place of the platform's.
  expect(runCells([`math: x${"!".repeat(100_000)}`])).toBe("Too complex");
});

test("the modes of a notebook hold for every line", () => {
  expect(runCells(["math: sin(30)\n1/3"], { angle: "DEG", mode: "exact" })).toBe(
    "1/2 ≈ 0.5 | 1/3 ≈ 0.333333",
  );
  // No exact value is known for 40°, so the line stays as typed and the unit shows only in the
  // companion. This fails if the decimal is computed outside the notebook's settings.
  expect(runCells(["math: sin(40)"], { angle: "DEG" })).toBe("sin(40) ≈ 0.642788");
  // The value is a decimal already, so no companion follows it.
  expect(runCells(["math: 1/3"], { mode: "approx" })).toBe("0.333333");
});

test("a notebook stops computing after 20 seconds, but not the cell that is run by itself", () => {
  let now = 0;
  // Each look at the clock moves it on by 4 seconds. A step reads it before and after its work, so
  // it costs at least 4 of the 20 seconds, and the shared time is gone before the second cell is
  // through.
  const clock = vi.spyOn(Date, "now").mockImplementation(() => (now += 4000));
  const cells = ["a:=1", "1\n2\n3\n4", "a:=2", "a"].map((src) => newCell("math", src));
  // The last cell gets a budget of its own, while the first three draw on the shared one.
  const { outputs } = evaluateNotebook({ ...newNotebook(), cells }, { ownTime: new Set([cells[3]!.id]) });
  clock.mockRestore();
  const shown = cells.map(({ id }) => writtenOutput(outputs.get(id)));
  expect([shown[0], shown[1]?.split(" | ").at(-1), shown[2]]).toEqual(["1", "Too complex", "Too complex"]);
  // The skipped a:=2 must not leave a at its old 1, which would pass for a current value. The skip
  // takes the value away instead.
  expect(shown[3]).toBe("a has no value");
});

test("a fitted function keeps its digits far from 0", () => {
  const years = [2001, 2004, 2009, 2013, 2020];
  const heights = [3, 8, 2, 7, 5];
  const { f, expr } = fitNotebookRegression("quad", years, heights);
  // The function goes through its written form, as it does when a reader copies it. The square of
  // 2015 is 4,060,225, so an error of 0.000001 in the leading coefficient alone would move the
  // result by about 4.
  const shown = runCells([`math: Define h(x)=${expr}\nh(2015)`]).split(" | ")[1];
  // Four digits mean a difference below 0.00005.
  expect(Number(shown)).toBeCloseTo(f(2015), 4);
});

// Without a number of bins, the values 0 to 9, ten of each, fall into 8 bins that are 1.125 wide:
// the first takes 0 and 1, the last 8 and 9, the others one value each. With 3 bins from 0.1 to
// 0.4, a value on an inner edge belongs to the bin above it, and the greatest value to the last
// bin, which gives 1, 1 and 2.
test.each([
  [Array.from({ length: 100 }, (_, k) => k % 10), "", [20, 10, 10, 10, 10, 10, 10, 20]],
  // In doubles, 0.2 lies a hair below the edge that it stands on.
  [[0.1, 0.2, 0.3, 0.4], ",3", [1, 1, 2]],
])("a histogram counts every value in its bin: %j", (values, bins, counts) => {
  const notebook = newNotebook();
  // The bins bring their own comma, so an empty text leaves the argument out altogether.
  const cell = newCell("plot", `hist({${values.join()}}${bins})`);
  const output = evaluateNotebook({ ...notebook, cells: [cell] }).outputs.get(cell.id);
  expect(output).toMatchObject({ plot: { series: [{ type: "bars", counts }] } });
});

test("the sample notebooks run without a mistake", () => {
  for (const { id, build } of sampleNotebooks) {
    const notebook = build();
    const { outputs } = evaluateNotebook(notebook);
    for (const { id: cellId, src } of notebook.cells) {
      const output = outputs.get(cellId);
      // The message names the sample and the source, since one loop covers them all.
      expect(output?.kind, `${id}: ${src}`).not.toBe("error");
      // A math cell keeps its failures in its lines and its kind stays "math", so the check above
      // can't find them.
      if (output?.kind === "math")
        for (const line of output.lines) expect(line.error, `${id}: ${line.input}`).toBeUndefined();
    }
  }
});
