/*
 * Decides what a parsed line is and compiles what drawing it needs. The form of the tree picks the
 * path: function definition, value definition, equation, region, fit or bare expression. Along
 * each path the names in the line are checked against the variables that the form allows and the
 * values that the definitions hold, and problems are thrown as errors. The entry function turns
 * whatever is thrown into the line's result and adds a signature to lines with a curve.
 * Definitions have to be resolved before a line comes here.
 */
import type { ExprItem } from "../document/graphDocument.ts";
import {
  evaluateNode,
  freeNames,
  freeVariables,
  GraphError,
  type GraphFunction,
  type GraphPoint,
  type GraphValue,
  isDefinedEverywhere,
  numberText,
  reachedFunctions,
  toPointList,
} from "../evaluate/index.ts";
import {
  FLIPPED_RELATION,
  type GraphNode,
  isIdNode,
  numberValueOf,
  partsOf,
  type RelationNode,
} from "../language/index.ts";
import { isFitFailure } from "../regression/index.ts";
import { type CurveVariable, compileDifference, compileFamily, compileParametric } from "./compiledCurves.ts";
import { type Definitions, definedName, dependencySignature, isDefined, isEquation } from "./definitions.ts";
import type { FunctionInputs } from "./functionInputs.ts";
import type { Inequality, ItemAnalysis, ItemError, ItemKind } from "./itemAnalysis.ts";
import { failureOf, MissingNames } from "./lineError.ts";
import { parameterRange } from "./parameterRange.ts";

/**
 * The id is left out because classifyLine adds it, to findings and errors alike.
 */
type Findings = Omit<ItemAnalysis, "id">;

/** The functions of a document, and the lines that define them. */
export interface FunctionRegistry {
  readonly fns: ReadonlyMap<string, GraphFunction>;
  readonly repeated: ReadonlySet<string>;
  /** Those of one input whose value depends on it, in one of their lines at least. */
  readonly varying: ReadonlySet<string>;
  /** The function that a line defines, by the line's tree. */
  definedBy(node: GraphNode): string | undefined;
}

/**
 * The id and the domain belong to one line; the rest is shared by the lines of a document.
 */
export interface LineContext {
  readonly id: string;
  readonly definitions: Definitions;
  readonly functions: FunctionRegistry;
  readonly inputs: FunctionInputs;
  readonly domain: ExprItem["domain"];
  /** The place of a line in the list, from 1. */
  readonly numberOf: (id: string) => number;
}

const TURN = 2 * Math.PI;
const DEGREE = Math.PI / 180;

const isFinitePoint = ({ x, y }: GraphPoint) => Number.isFinite(x) && Number.isFinite(y);

class LineClassifier {
  readonly #id: string;
  readonly #node: GraphNode;
  readonly #definitions: Definitions;
  readonly #functions: FunctionRegistry;
  readonly #inputs: FunctionInputs;
  readonly #domain: ExprItem["domain"];
  readonly #numberOf: LineContext["numberOf"];

  constructor(node: GraphNode, { id, definitions, functions, inputs, domain, numberOf }: LineContext) {
    this.#id = id;
    this.#node = node;
    this.#definitions = definitions;
    this.#functions = functions;
    this.#inputs = inputs;
    this.#domain = domain;
    this.#numberOf = numberOf;
  }

  get #scope() {
    return this.#definitions.scope;
  }

  classify(): Findings {
    const node = this.#node;
    if (node.k !== "rel") return this.#expression(node);
    // What is neither an equation nor a fit goes to the region, which also refuses chains that
    // contain = or ~.
    if (!isEquation(node)) return isEquation(node, "~") ? this.#regression() : this.#region(node);
    const functionName = this.#functions.definedBy(node);
    if (functionName !== undefined) return this.#functionDefinition(functionName, node);
    const name = definedName(node);
    return name === undefined ? this.#equation(node) : this.#definition(name, node);
  }

  #namesOf(...nodes: readonly GraphNode[]): ReadonlySet<string> {
    return new Set(nodes.flatMap((node) => [...freeNames(node, this.#scope.fns)]));
  }

  /** Fails unless every name has a value, apart from the variables that the line's form allows. */
  #require(names: ReadonlySet<string>, allowed: readonly string[]): void {
    const others = [...names].filter((name) => !allowed.includes(name));
    // A variable that the form has no room for is reported before any value is looked up: (t, x)
    // allows t and fails on x.
    const variables = others.filter((name) => !isDefined(name));
    if (variables.length > 0) throw new GraphError("grapher.err.tooManyVars", { v: variables.join(", ") });
    const { missing, failed } = this.#definitions.resolve(others);
    // Names without a definition come ahead of names whose definition failed, and of the latter
    // just the first is reported.
    if (missing.length > 0) throw new MissingNames(missing);
    if (failed[0]) throw new GraphError("grapher.err.dependsOnError", { name: failed[0] });
  }

  #curves(kind: ItemKind, node: GraphNode, variable: CurveVariable): Findings {
    this.#require(this.#namesOf(node), [variable]);
    const fns = compileFamily(node, this.#scope, variable);
    return { kind, fns, isWhole: isDefinedEverywhere(node, this.#scope) };
  }

  #functionDefinition(name: string, { terms }: RelationNode): Findings {
    if (this.#functions.repeated.has(name)) {
      const [left, right] = terms as [GraphNode, GraphNode];
      const letters = freeVariables(right);
      const isNumber = partsOf(left).every((input) => !isIdNode(input) || !letters.has(input.name));
      const isOther = right.k === "call" && right.name !== name && this.#functions.fns.has(right.name);
      // With f(x) = x^2 and f(x) = 5 both lines fail, but the second also gets asksWhere: its
      // right side doesn't use x, while f varies in the other line. A right side that calls
      // another known function, as in f(x) = g(x), counts in the same way.
      const asksWhere = (isNumber || isOther) && this.#functions.varying.has(name);
      const error: ItemError = { key: "grapher.err.defTwice", vars: { name } };
      return { kind: "error", error, ...(asksWhere && { asksWhere }) };
    }
    // Repeated names have left already, so the registry's entry is the definition in this very
    // line.
    const { params, body } = this.#functions.fns.get(name)!;
    const names = [...this.#namesOf(terms[1]!)].filter((used) => !params.includes(used));
    const variable = names.find((used) => !isDefined(used));
    if (variable) throw new GraphError("grapher.err.fnVar", { name, v: variable });
    this.#require(new Set(names), []);
    // The body is followed through the functions it calls, so f(x) = g(x) and g(x) = f(x) both
    // fail here, before anything is compiled.
    if (reachedFunctions(body, this.#scope.fns).has(name)) {
      throw new GraphError("grapher.err.recursive", { name });
    }
    const input = this.#inputs.drawnInput(name);
    if (input === undefined) return { kind: "fndef" };
    try {
      // The function's own letter is read as x: s(t) = 5t² gives 20 at x = 2.
      const fns = compileFamily(body, this.#scope, "x", input);
      return { kind: "fndef", fns, isWhole: isDefinedEverywhere(body, this.#scope) };
    } catch (thrown) {
      // X(u) = (u, u²) is there for other lines.
      if (input === "x" || !(thrown instanceof GraphError)) throw thrown;
      // Reached for an input letter other than x; with x the error is thrown on and shown at the
      // line.
      return { kind: "fndef" };
    }
  }

  #definition(name: string, { terms }: RelationNode): Findings {
    const failure = this.#definitions.failureOf(name);
    if (failure) return { kind: "error", ...failure };
    const value = this.#scope.consts.get(name);
    // The scope may hold this name from another item, and then this line isn't the one that gives
    // it its value.
    if (value === undefined || this.#definitions.ownerOf(name) !== this.#id) {
      throw new GraphError("grapher.err.defTwice", { name });
    }
    // A plain number such as -5 makes a slider, while 2 + 3 is a value without one.
    const number = numberValueOf(terms[1]!);
    return this.#shown("define", value, number === undefined ? {} : { slider: { name, value: number } });
  }

  /** A value, drawn when it is made of points. */
  #shown(kind: ItemKind, value: GraphValue, extra: Partial<Findings> = {}): Findings {
    const points = toPointList(value);
    if (!points) return { kind, value, ...extra };
    // The value stays complete, while the drawn list drops points with a coordinate that isn't
    // finite.
    const drawn = points.filter(isFinitePoint);
    // Two points side by side are a product, and that is no point.
    if (drawn.length === 0) throw new GraphError("grapher.err.pointCoord");
    return { kind: "points", value, points: drawn, ...extra };
  }

  #regression(): Findings {
    const fit = this.#definitions.fitOf(this.#id);
    if (!fit) throw new GraphError("grapher.err.noParams");
    const taken = this.#definitions
      .takenBy(this.#id)
      .map(({ name, value, owner }) => ({ name, value, line: this.#numberOf(owner) }));
    const borrowed = taken.length > 0 ? { taken } : {};
    if (!isFitFailure(fit)) return { kind: "regression", regression: fit, ...borrowed };
    // The fit gives its missing names as one text, such as "a, b", and splitting it gives the
    // list.
    const missing = fit.key === "grapher.err.missing" ? String(fit.vars.names).split(", ") : undefined;
    return { kind: "error", error: fit, ...(missing && { missing }), ...borrowed };
  }

  #equation({ terms }: RelationNode): Findings {
    const [left, right] = terms as [GraphNode, GraphNode];
    const uses = (node: GraphNode, ...names: readonly string[]) =>
      names.some((name) => this.#namesOf(node).has(name));
    /** The side that stands alone against the given name, when it uses none of the others. */
    const sideBeside = (name: string, ...others: readonly string[]) =>
      [
        [left, right],
        [right, left],
      ].find(([alone, side]) => isIdNode(alone!, name) && !uses(side!, name, ...others))?.[1];
    // The order of these tests matters for x = y: y stands alone, so the line is a function of x
    // and the test for x isn't reached. y = y^2 has y on both sides, matches none of them and ends
    // as an implicit curve.
    const ofX = sideBeside("y", "r", "θ", "t");
    if (ofX) return this.#curves("fx", ofX, "x");
    const ofY = sideBeside("x", "r", "θ", "t");
    if (ofY) return this.#curves("fy", ofY, "y");
    const ofAngle = sideBeside("r", "x", "y", "t");
    if (ofAngle) return this.#polar(ofAngle);
    this.#requirePlane([left, right]);
    return { kind: "implicit", implicit: compileDifference(left, right, this.#scope) };
  }

  /** Fails unless there is a point (x, y) in the line. */
  #requirePlane(terms: readonly GraphNode[]): void {
    const names = this.#namesOf(...terms);
    if (names.has("t")) throw new GraphError("grapher.err.tEquation");
    const plane = ["x", "y", "r", "θ"];
    const isInPlane = plane.some((name) => names.has(name));
    // Values are required before the last check, so 2k = 4 without a k reports the missing name
    // and not that there is nothing to graph.
    this.#require(names, isInPlane ? plane : []);
    if (!isInPlane) throw new GraphError("grapher.err.nothingToGraph");
  }

  #polar(node: GraphNode): Findings {
    const { deg } = this.#scope;
    const curves = this.#curves("polar", node, "θ");
    // The default is one turn in the document's own angle unit: 0 to 360 in degrees, 0 to 2π in
    // radians.
    const range = parameterRange(node, "θ", this.#domain, [0, deg ? 360 : TURN], this.#scope);
    return { ...curves, range, ...(deg && { thetaScale: DEGREE }) };
  }

  #region({ ops, terms }: RelationNode): Findings {
    if (ops.some((op) => op === "=" || op === "~")) throw new GraphError("grapher.err.chain");
    this.#requirePlane(terms);
    // Each sign joins the terms beside it, so 1 < x^2 + y^2 < 4 gives two conditions that share
    // the middle term.
    const conds = ops.map((op, i) => ({
      ...compileDifference(terms[i]!, terms[i + 1]!, this.#scope),
      op: op as Inequality,
    }));
    const explicit = ops.length === 1 ? this.#boundary(ops[0] as Inequality, terms) : undefined;
    return { kind: "region", region: { conds, ...(explicit && { explicit }) } };
  }

  /** The curve beside which a region lies, as y > f(x) or x > f(y). */
  #boundary(op: Inequality, terms: readonly GraphNode[]) {
    for (const [axis, variable] of [
      ["y", "x"],
      ["x", "y"],
    ] as const) {
      for (const place of [0, 1] as const) {
        const [alone, side] = [terms[place]!, terms[1 - place]!];
        const names = this.#namesOf(side);
        // The other side may use neither the axis itself nor r or θ, or it wouldn't be a function
        // of the one variable left.
        if (!isIdNode(alone, axis) || [axis, "r", "θ"].some((name) => names.has(name))) continue;
        const [f, another] = compileFamily(side, this.#scope, variable);
        // In 3 > y the y stands second, so the sign is turned round to give y < 3. A list that
        // makes several curves gives no boundary, and the conditions alone describe the region.
        if (f && !another) return { axis, f, op: place === 0 ? op : FLIPPED_RELATION[op] };
      }
    }
    return undefined;
  }

  #expression(node: GraphNode): Findings {
    const names = this.#namesOf(node);
    if (["y", "r", "θ"].some((name) => names.has(name))) {
      // 2θ gets the message for a bare angle. As soon as x, y or r is there too, the one for y is
      // used.
      const isAngle = !["x", "y", "r"].some((name) => names.has(name));
      throw new GraphError(isAngle ? "grapher.err.bareTheta" : "grapher.err.bareY");
    }
    // Tested before x, so an expression with both letters is no curve over x: it fails because x
    // isn't allowed beside t.
    if (names.has("t")) {
      this.#require(names, ["t"]);
      const param = compileParametric(node, this.#scope);
      // This default stays 0 to 2π in degrees too, unlike the one for polar curves.
      return { kind: "param", param, range: parameterRange(node, "t", this.#domain, [0, TURN], this.#scope) };
    }
    if (names.has("x")) return this.#curves("fx", node, "x");
    this.#require(names, []);
    return this.#shown("value", evaluateNode(node, this.#scope), this.#dragged(node));
  }

  /** The sliders that stand alone in the coordinates of a point. */
  #dragged(node: GraphNode): Partial<Findings> {
    if (node.k !== "point") return {};
    const sliders = this.#definitions.sliders();
    const sliderIn = (part: GraphNode) => (isIdNode(part) && sliders.has(part.name) ? part.name : undefined);
    const [x, y] = [sliderIn(node.a), sliderIn(node.b)];
    // With a slider a, the point (a, 2) gets x: "a" and no key for y. Without any slider the drag
    // itself is left out.
    return x || y ? { drag: { ...(x && { x }), ...(y && { y }) } } : {};
  }
}

/** Differs whenever the curve of a line may differ; undefined for what has no curve. */
function geometrySignature(
  node: GraphNode,
  item: Findings,
  { definitions }: LineContext,
): string | undefined {
  const { kind, fns, param, implicit, region, regression, range, thetaScale } = item;
  // Plain values and points end here, while a function definition goes on when a graph was
  // compiled for it.
  if (!fns && !param && !implicit && !region && !regression?.curve) return undefined;
  const boundary = region?.explicit;
  const shape = [
    kind,
    fns?.length ?? "",
    param?.fx.length ?? "",
    (region?.conds.map(({ op }) => op).join("") ?? "") + (boundary ? boundary.axis + boundary.op : ""),
    regression?.curve ? "c" : "",
  ];
  // The fitted numbers are listed because new data in a table can move the curve while the line's
  // text stays the same.
  const parameters = regression?.params.map(([name, value]) => `${name}=${numberText(value)}`) ?? [];
  // The range can come from the item's domain, which isn't in the tree, so it has a part of its
  // own. The last part covers what the tree refers to: for y = f(x) + 1 with f(x) = a x, another
  // value of a gives another signature.
  return [
    shape.join(),
    range?.map(numberText).join("..") ?? "",
    thetaScale ?? "",
    parameters.join(),
    dependencySignature([node], definitions.scope),
  ].join("\u0001");
}

/** What a parsed line is, with everything that drawing it needs. Never throws. */
export function classifyLine(node: GraphNode, context: LineContext): ItemAnalysis {
  const { id } = context;
  try {
    const findings = new LineClassifier(node, context).classify();
    // Kept inside the try, so a failure in the signature becomes the line's error as well.
    const sig = geometrySignature(node, findings, context);
    return { id, ...findings, ...(sig !== undefined && { sig }) };
  } catch (thrown) {
    return { id, kind: "error", ...failureOf(thrown) };
  }
}
