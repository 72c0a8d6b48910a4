import { freeVariables, type GraphScope, reachedFunctions, toPointList } from "../evaluate/index.ts";
import { type GraphNode, isIdNode, partsOf } from "../language/index.ts";

const words = (text: string): ReadonlySet<string> => new Set(text.split(" "));

/** With a single input, these are given a list. */
const ofOneList = words("gcd lcm min max mean median var stdev stdevp total product length");
const ofListsOrPoints = words("sort unique join distance midpoint");
/** What stands in these nodes is a number, even where the whole is a list or a point. */
const ofNumbers = words("list range comp loop point index member");

/** Whether the node is a list or a point whenever the name is one. */
function follows(node: GraphNode, name: string): boolean {
  if (isIdNode(node, name)) return true;
  if (ofNumbers.has(node.k) || (node.k === "call" && ofOneList.has(node.name))) return false;
  return partsOf(node).some((part) => follows(part, name));
}

/** Whether the node is written or stored as a point, or computed from one. */
function isOfPoints(node: GraphNode, scope: GraphScope): boolean {
  const value = isIdNode(node) ? scope.consts.get(node.name) : undefined;
  if (node.k === "point" || (value !== undefined && toPointList(value))) return true;
  return (node.k === "bin" || node.k === "neg") && partsOf(node).some((part) => isOfPoints(part, scope));
}

/** The functions that the node calls with a point. */
function givenPoints(node: GraphNode, scope: GraphScope): readonly string[] {
  const isGiven = node.k === "call" && node.args.some((arg) => isOfPoints(arg, scope));
  return [...(isGiven ? [node.name] : []), ...partsOf(node).flatMap((part) => givenPoints(part, scope))];
}

/** Tells which functions of a document are drawn over x, whatever letter their input has. */
export class FunctionInputs {
  readonly #scope: GraphScope;
  readonly #findUses: () => ReadonlySet<string>;
  #usedOtherwise: ReadonlySet<string> | undefined;
  /** Whether an input has to be a list or a point, by the function's name and the input's place. */
  readonly #known = new Map<string, boolean>();

  constructor(lines: readonly GraphNode[], isDefinition: (node: GraphNode) => boolean, scope: GraphScope) {
    this.#scope = scope;
    this.#findUses = () => {
      const curves = lines.filter(
        (node) => !isDefinition(node) && ["t", "θ"].some((name) => freeVariables(node).has(name)),
      );
      const ofCurves = curves.flatMap((node) => [...reachedFunctions(node, scope.fns).keys()]);
      return new Set([...ofCurves, ...lines.flatMap((node) => givenPoints(node, scope))]);
    };
  }

  /** Whether a curve in t or θ is made of the function, or somebody gives it points. */
  #isUsedOtherwise(name: string): boolean {
    this.#usedOtherwise ??= this.#findUses();
    return this.#usedOtherwise.has(name);
  }

  /** The letter that stands for x in the function's graph; none where it has no such graph. */
  drawnInput(name: string): string | undefined {
    const [input = "y", another] = this.#scope.fns.get(name)?.params ?? [];
    if (input === "x" && another === undefined) return input;
    const isDrawn = input !== "y" && another === undefined && !this.#isUsedOtherwise(name);
    return isDrawn && !this.#isNoNumber(name, 0) ? input : undefined;
  }

  #isNoNumber(name: string, place: number): boolean {
    const key = `${place} ${name}`;
    const known = this.#known.get(key);
    if (known !== undefined) return known;
    // A function that leads back to itself is asked about only once.
    this.#known.set(key, false);
    const { params, body } = this.#scope.fns.get(name) ?? {};
    const input = params?.[place];
    const answer = body !== undefined && input !== undefined && this.#needsMore(body, input);
    this.#known.set(key, answer);
    return answer;
  }

  /** Whether the name has to be a list or a point here, as in total(L) and P.x. */
  #needsMore(node: GraphNode, name: string): boolean {
    const isGiven = (part: GraphNode) => follows(part, name);
    const isTaken =
      ((node.k === "member" || node.k === "index") && isGiven(node.a)) ||
      (node.k === "comp" && node.binds.some(({ list }) => isGiven(list))) ||
      (node.k === "call" &&
        node.args.some(
          (arg, place) =>
            isGiven(arg) &&
            (ofListsOrPoints.has(node.name) ||
              (ofOneList.has(node.name) && node.args.length === 1) ||
              this.#isNoNumber(node.name, place)),
        ));
    return isTaken || partsOf(node).some((part) => this.#needsMore(part, name));
  }
}
