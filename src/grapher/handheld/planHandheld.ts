/*
 * Turns the visible lines of a graph document into one spec that a ti84 can load, and into the key
 * presses that build the same graph by hand. Lines go through the planner in document order: each
 * is classified, written in handheld syntax and either accepted or skipped with a reason. The
 * first accepted line fixes the graph mode, and parametric or polar lines have to share one
 * parameter range, so earlier lines decide what later ones may be. Once all lines are added,
 * finish puts the mode, function and window steps in the order in which they are pressed.
 */
import { clamp } from "../../base/clamp.ts";
import type { GraphSpec, GraphSpecWindow } from "../../machines/contract.ts";
import { typeKeysFor } from "../../machines/ti84/typeKeys.ts";
import { type DocAnalysis, graphVariables, type ItemAnalysis } from "../analysis/index.ts";
import { hiddenByFolder } from "../document/folders.ts";
import type { ExprItem, GraphDocument, ViewRect } from "../document/graphDocument.ts";
import { freeVariables } from "../evaluate/index.ts";
import { type GraphNode, isIdNode, parseLine, userFunctionSignatures } from "../language/index.ts";
import { HandheldExportError, handheldNumber, MOST_NODES, toHandheldSyntax } from "./handheldSyntax.ts";

/**
 * "mode" and "range" mean a conflict with a line accepted before, "limit" that the mode's slots
 * are full, and "unsupported" that writing the line threw.
 */
export type SkipReason = "unsupported" | "mode" | "limit" | "notGraph" | "range";

/** One line of the walkthrough, with the keys that do it. */
export interface HandheldStep {
  readonly kind: "angle" | "mode" | "fn" | "window" | "graph";
  /** The function's name on the handheld, such as Y1. */
  readonly label?: string;
  /**
   * Keeps ~ as the minus sign, while the expression in the spec has a plain one.
   */
  readonly expr?: string;
  readonly keys: readonly string[];
}

export interface HandheldPlan {
  /** Null when no line can be sent. */
  readonly spec: GraphSpec | null;
  /** The ids of the lines that are sent. */
  readonly used: readonly string[];
  /**
   * Hidden lines and those of the silent kinds appear neither here nor in used.
   */
  readonly skipped: readonly { readonly id: string; readonly reason: SkipReason }[];
  readonly steps: readonly HandheldStep[];
}

type Mode = GraphSpec["mode"];
type Range = NonNullable<ItemAnalysis["range"]>;

interface ModeFacts {
  readonly most: number;
  /** The graph variable, here and on the handheld. */
  readonly variable: string;
  readonly typed: string;
  /** How often → is pressed in the mode menu. */
  readonly rights: number;
  /**
   * One label for each text of a function, counted from 1: a parametric curve takes two rows of
   * the editor but one slot.
   */
  readonly labels: (index: number) => readonly string[];
}

const modes: Readonly<Record<Mode, ModeFacts>> = {
  func: { most: 10, variable: "x", typed: "X", rights: 0, labels: (index) => [`Y${index}`] },
  par: { most: 6, variable: "t", typed: "T", rights: 1, labels: (index) => [`X${index}T`, `Y${index}T`] },
  pol: { most: 6, variable: "θ", typed: "θ", rights: 2, labels: (index) => [`r${index}`] },
};

/** Lines that nobody expects on the handheld. */
const silentKinds: readonly ItemAnalysis["kind"][] = ["empty", "define", "value", "note", "error", "fndef"];

/** The ti84 keys that type a handheld text. One key types the variable of every mode. */
export function handheldKeys(text: string): string[] {
  // In e^(X)+e only the last e becomes #e, as the first belongs to the function e^(.
  return typeKeysFor(text.replace(/[θT]/g, "X").replace(/(?<!#)e(?!\^)/g, "#e"));
}

/** The parameter's range on a new calculator, in radians. */
const TURN: Range = [0, 2 * Math.PI];

const toDigits = (value: number, digits: number) => Number(value.toPrecision(digits));

/** The view as window settings, with as many digits as it takes to tell the bounds apart. */
export function handheldWindow({ x0, x1, y0, y1 }: ViewRect): Required<Pick<GraphSpecWindow, WindowField>> {
  // For 100.2 to 100.4 the ratio is about 502, its logarithm 2.7, and 3 + 3 = 6 digits are kept.
  // With three digits both bounds would become 100.
  const bounds = (from: number, to: number) => {
    const distance = Math.log10(Math.max(Math.abs(from), Math.abs(to)) / (to - from));
    const digits = clamp(Math.ceil(distance) + 3, 3, 15);
    return [toDigits(from, digits), toDigits(to, digits)] as const;
  };
  // Aims at about 20 marks and rounds their distance to 1, 2, 5 or 10 times a power of ten. A span
  // of 50 gives 2.5, so a mark every 2 and 25 marks in all.
  const scale = (span: number) => {
    const power = 10 ** Math.floor(Math.log10(span / 20));
    const leading = span / 20 / power;
    const step = leading < 1.5 ? 1 : leading < 3.5 ? 2 : leading < 7.5 ? 5 : 10;
    return toDigits(step * power, 3);
  };
  const [xmin, xmax] = bounds(x0, x1);
  const [ymin, ymax] = bounds(y0, y1);
  return { xmin, xmax, xscl: scale(x1 - x0), ymin, ymax, yscl: scale(y1 - y0) };
}

/**
 * Also the order in which finish types the rows.
 */
const windowFields = ["xmin", "xmax", "xscl", "ymin", "ymax", "yscl"] as const;
type WindowField = (typeof windowFields)[number];

/** Braces that only tell where the parameter runs, as {0 ≤ t ≤ 3} does. */
function isParameterBound(node: GraphNode, parameter: string): boolean {
  // Only a single case without a value or an alternative can be a mere bound.
  const [only, another] = node.k === "piece" && !node.other ? node.cases : [];
  if (!only || another || only.val || only.cond.k !== "rel") return false;
  const { ops, terms } = only.cond;
  // Exactly one term has to be the parameter itself, and the others free of it and of the graph
  // variables. {0 ≤ t ≤ 3} leaves 0 and 3 and passes; {t < 2t} leaves 2t and doesn't.
  const others = terms.filter((term) => !isIdNode(term, parameter));
  const isFixed = (term: GraphNode) =>
    ![...graphVariables, parameter].some((name) => freeVariables(term).has(name));
  return (
    !ops.includes("=") && !ops.includes("~") && others.length === terms.length - 1 && others.every(isFixed)
  );
}

/** The expression without such braces: the parameter's range reaches the handheld as a window setting. */
export function stripParameterBounds(node: GraphNode, parameter: string): GraphNode {
  // Peels braces off the outer factors, one pair per call, and looks into both halves of a point.
  // Braces deeper inside, as in a sum, stay, and toHandheldSyntax then refuses the line.
  const strip = (part: GraphNode) => stripParameterBounds(part, parameter);
  if (node.k === "point") return { ...node, a: strip(node.a), b: strip(node.b) };
  if (node.k !== "bin" || node.op !== "*") return node;
  if (isParameterBound(node.b, parameter)) return strip(node.a);
  return isParameterBound(node.a, parameter) ? strip(node.b) : node;
}

/** What a line draws, without the "y =" in front. */
function drawnExpression(node: GraphNode, { kind }: ItemAnalysis): GraphNode {
  if (node.k !== "rel") return node;
  const [left, right] = node.terms as [GraphNode, GraphNode];
  // With y or r on the left the right side is drawn; otherwise, as in 2x = y, it is the left one.
  return kind === "fndef" || isIdNode(left, "y") || isIdNode(left, "r") ? right : left;
}

/** What a line calls the graph variable: s(t) = 5t² is drawn over x. */
function variableIn(node: GraphNode, { kind }: ItemAnalysis, mode: Mode): string {
  const [left] = kind === "fndef" && node.k === "rel" ? node.terms : [];
  const [input] = left?.k === "call" ? left.args : [];
  return input && isIdNode(input) ? input.name : modes[mode].variable;
}

function modeOf({ kind, fns }: ItemAnalysis): Mode | undefined {
  if (kind === "polar") return "pol";
  if (kind === "param") return "par";
  return kind === "fx" || (kind === "fndef" && fns) ? "func" : undefined;
}

class HandheldPlanner {
  readonly #analysis: DocAnalysis;
  readonly #userFns: ReadonlySet<string>;
  readonly #used: string[] = [];
  readonly #skipped: { id: string; reason: SkipReason }[] = [];
  readonly #fns: { expr: string; color: string }[] = [];
  readonly #steps: HandheldStep[] = [];
  /**
   * Stays undefined until a line is accepted, which is how finish knows that there is nothing to
   * send.
   */
  #mode: Mode | undefined;
  #range: Range | undefined;

  constructor(analysis: DocAnalysis, userFns: ReadonlySet<string>) {
    this.#analysis = analysis;
    this.#userFns = userFns;
  }

  add(line: ExprItem): void {
    const item = this.#analysis.byId.get(line.id);
    const mode = item && modeOf(item);
    // A line without an analysis is passed over silently, like the silent kinds.
    if (!item || !mode) {
      if (item && !silentKinds.includes(item.kind)) this.#skipped.push({ id: line.id, reason: "notGraph" });
      return;
    }
    const reason = this.#tryToAdd(line, item, mode);
    if (reason) this.#skipped.push({ id: line.id, reason });
    else this.#used.push(line.id);
  }

  #tryToAdd(line: ExprItem, item: ItemAnalysis, mode: Mode): SkipReason | undefined {
    if (this.#mode && this.#mode !== mode) return "mode";
    if (this.#fns.length >= modes[mode].most) return "limit";
    try {
      // Everything that can fail comes before the fields change, so a skipped line leaves no trace
      // and takes no slot.
      const texts = this.#write(line, item, mode);
      const steps = modes[mode].labels(this.#fns.length + 1).map((label, index): HandheldStep => {
        const expr = texts[index]!;
        return { kind: "fn", label, expr, keys: [...handheldKeys(expr), "down"] };
      });
      const { range } = item;
      // A line without a range of its own fits any other.
      if (range && this.#range && range.some((end, index) => end !== this.#range![index])) return "range";
      this.#range ??= range;
      this.#fns.push({ expr: texts.join(";").replace(/~/g, "-"), color: line.color });
      this.#steps.push(...steps);
      this.#mode = mode;
      return undefined;
    } catch {
      // Whatever was thrown costs only this line, and the rest of the document is still planned.
      return "unsupported";
    }
  }

  #write({ text, domain }: ExprItem, item: ItemAnalysis, mode: Mode): readonly string[] {
    const curves = item.fns ?? item.param?.fx ?? [];
    // A line with a list draws several curves, but has only one slot.
    if (curves.length > 1) throw new HandheldExportError("list");
    const line = parseLine(text, { userFns: this.#userFns });
    const drawn = drawnExpression(line, item);
    const variable = variableIn(line, item, mode);
    // Braces stay on functions and on lines with a separate domain, which are then skipped as
    // unsupported.
    const isBounded = mode !== "func" && !domain;
    const node = isBounded ? stripParameterBounds(drawn, variable) : drawn;
    if (mode === "par" && node.k !== "point") throw new HandheldExportError("param");
    const { consts, fns } = this.#analysis.scope;
    // The only variable that can be written; another name has to be a number in consts, or the
    // line fails.
    const vars = new Map([[variable, modes[mode].typed]]);
    const parts = node.k === "point" ? [node.a, node.b] : [node];
    // Each half of a point gets its own allowance of nodes.
    return parts.map(
      (part) => toHandheldSyntax(part, { vars, consts, fns, depth: 0, left: { nodes: MOST_NODES } }).s,
    );
  }

  finish(view: ViewRect, deg: boolean): HandheldPlan {
    const [mode, range] = [this.#mode, this.#range];
    const found = { used: this.#used, skipped: this.#skipped };
    if (!mode) return { ...found, spec: null, steps: [] };
    const plane = handheldWindow(view);
    const [start, end] = range ?? TURN;
    // 2π / 96 becomes 0.06545 with four digits.
    const step = toDigits((end - start) / 96, 4);
    const parameters: Readonly<Record<Mode, GraphSpecWindow>> = {
      func: {},
      par: { tmin: start, tmax: end, tstep: step },
      pol: { thetamin: start, thetamax: end, thetastep: step },
    };
    const window = { ...plane, ...parameters[mode] };
    const isUsualRange = !deg && start === TURN[0] && end === TURN[1];
    // An undefined row is passed with enter alone, since a new calculator already holds the usual
    // range in radians.
    const parameterRows = [start, end, step].map((value) => (isUsualRange ? undefined : value));
    const { rights } = modes[mode];
    // Modes come first, because the calculator's editor shows the functions of the current mode.
    const steps: HandheldStep[] = [
      ...(deg ? [modeStep("angle", 2, 1)] : []),
      ...(rights > 0 ? [modeStep("mode", 3, rights)] : []),
      { kind: "fn", keys: ["yeq"] },
      ...this.#steps,
      ...windowStep([
        ...(mode === "func" ? [] : parameterRows),
        ...windowFields.map((field) => plane[field]),
      ]),
      { kind: "graph", keys: ["graph"] },
    ];
    return { ...found, spec: { mode, fns: this.#fns, window, angle: deg ? "DEG" : "RAD" }, steps };
  }
}

/** A choice in the mode menu, and back. */
function modeStep(kind: "angle" | "mode", downs: number, rights: number): HandheldStep {
  const repeat = (key: string, times: number) => new Array<string>(times).fill(key);
  // 2nd and mode together quit the menu.
  return {
    kind,
    keys: ["mode", ...repeat("down", downs), ...repeat("right", rights), "enter", "2nd", "mode"],
  };
}

/** Typing the rows of the window, or passing them; left out when one is too small or large to be typed. */
function windowStep(rows: readonly (number | undefined)[]): readonly HandheldStep[] {
  try {
    const keysFor = (row: number | undefined) => (row === undefined ? [] : handheldKeys(handheldNumber(row)));
    const typed = rows.flatMap((row) => [...keysFor(row), "enter"]);
    return [{ kind: "window", keys: ["window", ...typed] }];
  } catch {
    // Dropping one row would shift the numbers after it, so the whole step goes. The spec still
    // holds the window.
    return [];
  }
}

/** The visible lines as a graph for the ti84, with the keys that type it by hand. */
export function planHandheld({ items, view, settings }: GraphDocument, analysis: DocAnalysis): HandheldPlan {
  const hidden = hiddenByFolder(items);
  const lines = items.filter(
    (item): item is ExprItem => item.type === "expr" && !item.hidden && !hidden.has(item.id),
  );
  // Hidden lines count here too, as a visible one may call a function that they define.
  const all = items.flatMap((item) => (item.type === "expr" ? [item.text] : []));
  const planner = new HandheldPlanner(analysis, new Set(userFunctionSignatures(all).keys()));
  for (const line of lines) planner.add(line);
  return planner.finish(view, settings.deg);
}
