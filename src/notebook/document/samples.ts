/*
 * Keeps the example notebooks as short tuples and builds real notebooks from them on demand.
 * `sampleNotebook` turns the tuples of one example into cells with new ids, puts a note in front
 * when the page isn't in English, and translates the title. To recognise an untouched example, the
 * notebook is compared with freshly built ones as serialized text, with the ids blanked out on
 * both sides.
 */
import { getLanguage, translate } from "../../ui/services/texts.ts";
import { type CellType, type NotebookDoc, newCell, newNotebook } from "./notebook.ts";
import { serializeNotebook } from "./notebookFile.ts";

/**
 * The order here is also that of `sampleNotebooks`. Each id is a part of the text key
 * `nb.ex.<id>.title`, so a new one needs a title among the texts as well as its cells in
 * `samples`.
 */
export const SAMPLE_IDS = ["algebra", "calculus", "statistics", "physics", "linear", "finance"] as const;
export type SampleId = (typeof SAMPLE_IDS)[number];

export interface SampleNotebook {
  readonly id: SampleId;
  /** Makes a fresh copy. */
  readonly build: () => NotebookDoc;
}

/**
 * The source starts with a line break, which `sampleNotebook` removes, so that its first line can
 * stand at the left margin like the others. The name is what other cells call a table by, such as
 * `s` in `s.hours`.
 */
type SampleCell = readonly [type: CellType, src: string, name?: string];

/**
 * The type demands an entry for each id. The order of the cells matters: later ones use the names
 * that earlier ones define, as the plots in `algebra` and `calculus` do with `p` and `f(x)`. Each
 * example begins with a text cell, which the note about the language relies on.
 */
const samples: Readonly<Record<SampleId, readonly SampleCell[]>> = {
  algebra: [
    [
      "text",
      `
# Factoring and solving

A quadratic can be **factored** when its roots are simple numbers. Store it once with :=, then use its name in every cell below.`,
    ],
    [
      "math",
      `
p:=x^2-5x+6
factor(p)
solve(p=0,x)`,
    ],
    ["plot", "\nplot(p, x, -1, 6)"],
    [
      "text",
      `
## Roots that don't factor, and systems

- A root such as \`√2\` stays exact. Beside a single number stands its **decimal** value.
- Two equations in braces make a **system**. Its solution is where the two lines cross.`,
    ],
    [
      "math",
      `
solve(x^2-2x-1=0,x)
1+√2
solve({x+y=5,x-y=1},{x,y})
expand((x+2)^3)`,
    ],
    ["plot", "\nplot(5-x, x-1, x, -1, 6)"],
  ],
  calculus: [
    [
      "text",
      `
# Derivatives and critical points

Where the derivative of \`f(x)\` is **0**, the curve is level: a maximum, a minimum or a saddle.`,
    ],
    [
      "math",
      `
Define f(x)=x^3-3x^2+2
derivative(f(x),x)
solve(derivative(f(x),x)=0,x)`,
    ],
    ["plot", "\nplot(f(x), derivative(f(x),x), x, -1.5, 3.5)"],
    [
      "text",
      `
## Area, limits and series

The **definite integral** is the area between the curve and the axis; what lies below the axis counts as negative.`,
    ],
    [
      "math",
      `
integral(f(x),x,0,1)
integral(f(x),x)
limit(sin(x)/x,x,0)
taylor(e^x,x,4)`,
    ],
    ["plot", "\nplot(f(x), x, 0, 1)"],
  ],
  statistics: [
    [
      "text",
      `
# Does studying longer help?

The table holds the **hours** that eight students studied and their **score**. Other cells reach its columns as \`s.hours\` and \`s.score\`.`,
    ],
    [
      "data",
      `
hours,score
1,52
2,58
3,61
4,67
5,70
6,79
7,80
8,88`,
      "s",
    ],
    [
      "math",
      `
mean(s.score)
stdevsamp(s.score)
Define g(x)=linreg(s.hours,s.score)
g(9)`,
    ],
    ["plot", "\nscatter(s.hours, s.score, lin)"],
    [
      "text",
      `
## Residuals

A **residual** is what the line misses a point by. Residuals without a pattern say that a line fits the data.`,
    ],
    ["math", "\ns.score-g(s.hours)"],
    ["plot", "\nscatter(s.hours, s.score, resid)"],
    ["plot", "\nhist(s.score, 4)"],
  ],
  physics: [
    [
      "text",
      `
# A ball in flight

Without air, only gravity acts. Change the **launch speed** or the **angle** and run the cells again.`,
    ],
    [
      "math",
      `
v0:=20
θ:=40°
g:=9.81`,
    ],
    [
      "math",
      `
vx:=v0*cos(θ)
vy:=v0*sin(θ)
flight:=2*vy/g
range:=vx*flight
height:=vy^2/(2*g)`,
    ],
    ["text", "\n## The path\n\nThe curve ends where the ball lands, at `x=range`."],
    ["plot", "\nplot(x*vy/vx-g*x^2/(2*vx^2), x, 0, range)"],
    [
      "text",
      `
## Speed and angle together

The surface shows the range over the launch speed \`v\` and the angle \`a\`. Its ridge lies at 45°.`,
    ],
    ["plot", "\nplot3d(v^2*sin(2a)/g, v, 5, 30, a, 0, π/2)"],
  ],
  linear: [
    [
      "text",
      `
# Solving a system with matrices

The system \`2x+y=5\` and \`4x-y=1\` is one equation between a **matrix** and two vectors: \`a*[[x][y]]=b\`.`,
    ],
    [
      "math",
      `
a:=[[2,1][4,-1]]
b:=[[5][1]]`,
    ],
    [
      "math",
      `
det(a)
inverse(a)
inverse(a)*b`,
    ],
    [
      "math",
      `
rref([[2,1,5][4,-1,1]])
solve({2x+y=5,4x-y=1},{x,y})
transpose(a)
a^3`,
    ],
    ["plot", "\nplot(5-2x, 4x-1, x, -1, 3)"],
  ],
  finance: [
    [
      "text",
      `
# Paying back a loan

Each month a part of the payment is **interest** and the rest brings down the **balance**.`,
    ],
    [
      "math",
      `
loan:=12000
rate:=0.06/12
months:=24
payment:=loan*rate/(1-(1+rate)^(-months))`,
    ],
    [
      "math",
      `
Define owed(k)=loan*(1+rate)^k-payment*((1+rate)^k-1)/rate
month:=seq(k,k,1,months)
balance:=seq(owed(k),k,1,months)
interest:=seq(rate*owed(k-1),k,1,months)`,
    ],
    [
      "math",
      `
table(month,balance,interest)
sum(interest)`,
    ],
    ["plot", "\nscatter(month, balance)"],
  ],
};

/** A fresh copy, named in the language of the page. */
export function sampleNotebook(id: SampleId): NotebookDoc {
  // The note becomes a part of the first cell's source. Its blank line keeps it a paragraph of its
  // own, apart from the heading that follows.
  const note = getLanguage() === "en" ? "" : `${translate("nb.ex.english")}\n\n`;
  // The leading line break is removed from the source before the note is joined to it; afterwards
  // it would no longer stand at the start.
  const cells = samples[id].map(([type, src, name], index) =>
    newCell(type, (index === 0 ? note : "") + src.replace(/^\n/, ""), name ? { name } : {}),
  );
  // Replaces the single math cell that `newNotebook` begins with; version and default settings
  // stay.
  return { ...newNotebook(translate(`nb.ex.${id}.title`)), cells };
}

export const sampleNotebooks: readonly SampleNotebook[] = SAMPLE_IDS.map((id) => ({
  id,
  // Building waits for the call, so each copy gets its own ids and the language that the page has
  // at that moment.
  build: () => sampleNotebook(id),
}));

/** A notebook's text without its ids, which are new in every copy. */
const contentOf = (notebook: NotebookDoc): string =>
  serializeNotebook({ ...notebook, cells: notebook.cells.map((cell) => ({ ...cell, id: "" })) });

/**
 * Title, settings and cells all count, so an example that was only switched to degrees is a
 * changed one. The comparison builds in the present language: a copy made in another language,
 * with another title or note, doesn't match any more.
 */
export function isUnchangedSample(notebook: NotebookDoc): boolean {
  const content = contentOf(notebook);
  // Stops at the first match; a notebook that is no example is compared with all of them, each
  // built anew.
  return sampleNotebooks.some(({ build }) => contentOf(build()) === content);
}
