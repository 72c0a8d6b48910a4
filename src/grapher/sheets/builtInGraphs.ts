/*
 * Defines the graphs that come with the page and recognises a document that is still one of them.
 * Examples and challenges are records with message keys and a build function, so titles are
 * translated and item ids made only when a graph is built. Small helpers describe items as
 * functions, which the builder calls each time. To recognise an untouched copy, every candidate is
 * built anew and its content compared with that of the document, leaving out ids and view.
 */
import { type MessageKey, translate } from "../../ui/services/texts.ts";
import { GRAPH_PALETTE } from "../document/colors.ts";
import {
  DEFAULT_GRAPH_SETTINGS,
  DEFAULT_GRAPH_VIEW,
  type ExprItem,
  type GraphDocument,
  type GraphItem,
  type ViewRect,
} from "../document/graphDocument.ts";
import { newExprItem, newGraphDoc, newItemId } from "../document/items.ts";
import { normalizeGraphDoc } from "../document/normalizeGraphDoc.ts";

/** A graph that comes with the page, as a card shows it. */
export interface BuiltInGraph {
  readonly id: string;
  readonly title: MessageKey;
  /**
   * Makes a new document on each call, so two openings never share items, settings or view.
   */
  readonly build: () => GraphDocument;
}

export interface StarterExample extends BuiltInGraph {
  readonly description: MessageKey;
}

export interface MatchChallenge extends BuiltInGraph {
  /**
   * The formulas to match, kept on the record too, so a card can count them without building the
   * document.
   */
  readonly targets: readonly string[];
}

/**
 * Both x limits come before the y limits: [-7, 7, -5, 5] is 14 wide and 10 high.
 */
type Extent = readonly [x0: number, x1: number, y0: number, y1: number];

/**
 * The default view is copied, so no document holds the shared constant itself.
 */
const viewOf = (extent?: Extent): ViewRect =>
  extent ? { x0: extent[0], x1: extent[1], y0: extent[2], y1: extent[3] } : { ...DEFAULT_GRAPH_VIEW };

/**
 * Returns a function that makes the item, not the item, so each build gets a new one. The colour
 * is an index into GRAPH_PALETTE and must lie within it, as the exclamation mark silences the
 * check. Extra fields come last and may replace the colour.
 */
const line = (text: string, color: number, extra?: Partial<ExprItem>) => (): GraphItem =>
  newExprItem(text, [], { color: GRAPH_PALETTE[color]!, ...extra });

/**
 * An expression such as "m = 2" that carries its range and step. The starting value stands in the
 * text and should lie between min and max.
 */
const slider = (text: string, min: number, max: number, step: number) =>
  line(text, 0, { slider: { min, max, step } });

/** Six measurements near the line y = 2x. */
const measurements = (): GraphItem => ({
  id: newItemId(),
  type: "table",
  cols: [
    { head: "x_1", cells: ["1", "2", "3", "4", "5", "6"], color: "#000000" },
    { head: "y_1", cells: ["2.1", "3.9", "6.2", "7.8", "10.1", "12.2"], color: GRAPH_PALETTE[1]! },
  ],
});

/**
 * A union rather than string, so that the message keys made from an id are exact and can be
 * checked against MessageKey. A new example needs its id here and two messages, ending in .t and
 * .d.
 */
type ExampleId =
  | "slope"
  | "vertex"
  | "sine"
  | "circle"
  | "inequal"
  | "system"
  | "tangent"
  | "area"
  | "polar"
  | "param"
  | "regress"
  | "family";

function example(id: ExampleId, items: readonly (() => GraphItem)[], extent?: Extent): StarterExample {
  // Still a key at this point. The card translates it when it renders, and build translates it
  // again for the document's title.
  const title = `grapher.ex.${id}.t` as const;
  return {
    id,
    title,
    description: `grapher.ex.${id}.d`,
    // The new document is spread first, so that the view and title below replace its own.
    build: () => ({
      ...newGraphDoc(items.map((make) => make())),
      view: viewOf(extent),
      title: translate(title),
    }),
  };
}

/**
 * Shown in this order. Letters that a formula leaves open get a slider in the same example. Two
 * results to check against: the integral in "area" is 12 - 3 = 9, and a least-squares line through
 * the six measurements has m = 2.02 and b = -0.02.
 */
export const starterExamples: readonly StarterExample[] = [
  example("slope", [line("y = mx + b", 0), slider("m = 2", -10, 10, 0.1), slider("b = 1", -10, 10, 0.1)]),
  example("vertex", [
    line("y = a(x - h)^2 + k", 1),
    slider("a = 1", -5, 5, 0.1),
    slider("h = 2", -10, 10, 0.1),
    slider("k = -3", -10, 10, 0.1),
    line("(h, k)", 1, { label: true }),
  ]),
  example(
    "sine",
    [
      line("y = A sin(B(x - C)) + D", 2),
      slider("A = 2", -5, 5, 0.1),
      slider("B = 1", 0, 5, 0.1),
      slider("C = 0", -6.3, 6.3, 0.1),
      slider("D = 0", -5, 5, 0.1),
    ],
    [-7, 7, -5, 5],
  ),
  example("circle", [
    line("(x - h)^2 + (y - k)^2 = r_0^2", 3),
    slider("h = 1", -10, 10, 0.5),
    slider("k = -1", -10, 10, 0.5),
    slider("r_0 = 3", 0, 10, 0.5),
  ]),
  example("inequal", [line("y > x^2 - 4", 0), line("y < 2 - x", 1)]),
  example("system", [line("y = 2x - 1", 0), line("y = -x + 5", 1)]),
  example(
    "tangent",
    [
      line("f(x) = x^3 - 3x", 0),
      slider("a = 1.5", -3, 3, 0.01),
      line("y = f'(a)(x - a) + f(a)", 1),
      line("(a, f(a))", 1),
    ],
    [-5, 5, -5, 5],
  ),
  example(
    "area",
    [line("f(x) = 4 - x^2", 0), line("0 ≤ y ≤ f(x) {-1 ≤ x ≤ 2}", 0), line("int(f(t), t, -1, 2)", 0)],
    [-4, 4, -2, 5],
  ),
  example("polar", [line("r = 3 sin(nθ)", 4), slider("n = 4", 1, 10, 1)], [-5, 5, -4, 4]),
  example(
    "param",
    [line("(3cos(t), 2sin(t))", 3), line("(3cos(a), 2sin(a))", 1), slider("a = 1", 0, 6.28, 0.01)],
    [-5, 5, -4, 4],
  ),
  example("regress", [measurements, line("y_1 ~ mx_1 + b", 0)], [-1, 8, -1, 14]),
  example("family", [line("y = [1, 2, 3, 4]x^2", 0), line("y = -x^2 + [0, 2, 4]", 1)]),
];

/**
 * As with the examples, each id needs a message, here a title alone, since the card's hint is the
 * number of targets.
 */
type ChallengeId =
  "line1" | "line2" | "parab1" | "parab2" | "abs1" | "circle1" | "sine1" | "region1" | "two1";

/** A document with the outlines to match and one empty line. */
export function challengeDoc(targets: readonly string[], title: string, extent?: Extent): GraphDocument {
  // The formulas to match go into challenge and not into items, so the player starts with a single
  // empty line. The default settings are copied to keep the constant out of the document.
  return {
    v: 1,
    items: [newExprItem("")],
    view: viewOf(extent),
    settings: { ...DEFAULT_GRAPH_SETTINGS },
    title,
    challenge: { targets },
  };
}

function challenge(id: ChallengeId, targets: readonly string[], extent?: Extent): MatchChallenge {
  const title = `grapher.ch.${id}` as const;
  // The same targets serve the card and the document: "two1" has two, so its card counts 2 and its
  // document has two outlines.
  return { id, title, targets, build: () => challengeDoc(targets, translate(title), extent) };
}

export const matchChallenges: readonly MatchChallenge[] = [
  challenge("line1", ["y = 3x - 2"]),
  challenge("line2", ["y = -0.5x + 4"]),
  challenge("parab1", ["y = (x - 3)^2 - 2"]),
  challenge("parab2", ["y = -2(x + 1)^2 + 5"]),
  challenge("abs1", ["y = |x + 2| - 3"]),
  challenge("circle1", ["(x - 2)^2 + (y + 1)^2 = 9"]),
  challenge("sine1", ["y = 3sin(2x)"], [-7, 7, -5, 5]),
  challenge("region1", ["y ≤ 2x + 1"]),
  challenge("two1", ["y = x^2 - 4", "y = 2"]),
];

/** A document's text without its ids, which are new in every copy, and without its view. */
function contentOf(document: GraphDocument): string {
  // Both sides of a comparison pass through the same normalising, so a document that was opened
  // and one just built are compared in the same form.
  const { items, title, settings, challenge: goal } = normalizeGraphDoc(document);
  // Items stay in their order, so moving a line counts as a change, and so does another title or
  // setting. Panning and zooming do not, as the view is not among these parts.
  return JSON.stringify([items.map(({ id: _id, ...item }) => item), title, settings, goal]);
}

/** Whether someone has only looked at an example or challenge: it can be opened again at any time. */
export function isUnchangedBuiltIn(document: GraphDocument): boolean {
  // Worked out once, while the 12 examples and 9 challenges are built one after another until one
  // matches.
  const content = contentOf(document);
  return [...starterExamples, ...matchChallenges].some(({ build }) => contentOf(build()) === content);
}
