/** A line of the graph page as a tree. Nodes are never changed in place. */
export type GraphNode =
  | NumberNode
  | { readonly k: "const"; readonly name: GraphConstantName }
  | NameNode
  | { readonly k: "neg"; readonly a: GraphNode }
  | { readonly k: "fact"; readonly a: GraphNode }
  | { readonly k: "member"; readonly a: GraphNode; readonly prop: "x" | "y" }
  | { readonly k: "bin"; readonly op: BinaryOperator; readonly a: GraphNode; readonly b: GraphNode }
  | CallNode
  /** f′(x), with the number of primes as `order`. */
  | {
      readonly k: "prime";
      readonly name: string;
      readonly order: number;
      readonly args: readonly GraphNode[];
    }
  /** d/dv of `a`. */
  | { readonly k: "deriv"; readonly v: string; readonly a: GraphNode }
  | { readonly k: "point"; readonly a: GraphNode; readonly b: GraphNode }
  | { readonly k: "list"; readonly items: readonly GraphNode[] }
  | { readonly k: "range"; readonly start: GraphNode; readonly second?: GraphNode; readonly end: GraphNode }
  | { readonly k: "index"; readonly a: GraphNode; readonly i: GraphNode }
  | PieceNode
  | RelationNode
  | { readonly k: "comp"; readonly body: GraphNode; readonly binds: readonly ListBinding[] }
  | {
      readonly k: "loop";
      readonly op: LoopOperator;
      readonly body: GraphNode;
      readonly v: string;
      readonly lo: GraphNode;
      readonly hi: GraphNode;
    };

export type GraphConstantName = "π" | "τ" | "∞" | "e";
export type BinaryOperator = "+" | "-" | "*" | "/" | "^";
export type LoopOperator = "sum" | "prod" | "int";
export type RelationSymbol = "=" | "~" | "<" | ">" | "≤" | "≥";

export interface NumberNode {
  readonly k: "num";
  readonly v: number;
}

export interface NameNode {
  readonly k: "id";
  /** One letter, with a subscript after "_" if it has one. */
  readonly name: string;
  /** What it was written to depend on, as in y(x) = 2x + 3. */
  readonly of?: string;
}

export interface CallNode {
  readonly k: "call";
  readonly name: string;
  readonly args: readonly GraphNode[];
  /** The subscript of log. */
  readonly base?: GraphNode;
}

/** Braces: the value of the first case whose condition holds, else `other`. A case without a value is worth 1. */
export interface PieceNode {
  readonly k: "piece";
  readonly cases: readonly PieceCase[];
  readonly other?: GraphNode;
}

export interface PieceCase {
  readonly cond: GraphNode;
  readonly val?: GraphNode;
}

export interface RelationNode {
  readonly k: "rel";
  readonly ops: readonly RelationSymbol[];
  /** One more than there are symbols. */
  readonly terms: readonly GraphNode[];
}

export interface ListBinding {
  readonly v: string;
  readonly list: GraphNode;
}

/** The node with each of its direct parts replaced by what `change` makes of it. */
export function mapParts(node: GraphNode, change: (part: GraphNode) => GraphNode): GraphNode {
  switch (node.k) {
    case "num":
    case "const":
    case "id":
      return node;
    case "neg":
    case "fact":
    case "member":
    case "deriv":
      return { ...node, a: change(node.a) };
    case "bin":
    case "point":
      return { ...node, a: change(node.a), b: change(node.b) };
    case "call":
      return { ...node, args: node.args.map(change), ...(node.base && { base: change(node.base) }) };
    case "prime":
      return { ...node, args: node.args.map(change) };
    case "list":
      return { ...node, items: node.items.map(change) };
    case "range":
      return {
        ...node,
        start: change(node.start),
        ...(node.second && { second: change(node.second) }),
        end: change(node.end),
      };
    case "index":
      return { ...node, a: change(node.a), i: change(node.i) };
    case "piece":
      return {
        ...node,
        cases: node.cases.map(({ cond, val }) => ({ cond: change(cond), ...(val && { val: change(val) }) })),
        ...(node.other && { other: change(node.other) }),
      };
    case "rel":
      return { ...node, terms: node.terms.map(change) };
    case "comp":
      return {
        ...node,
        body: change(node.body),
        binds: node.binds.map(({ v, list }) => ({ v, list: change(list) })),
      };
    case "loop":
      return { ...node, body: change(node.body), lo: change(node.lo), hi: change(node.hi) };
  }
}

/** The node's direct parts. */
export function partsOf(node: GraphNode): readonly GraphNode[] {
  const parts: GraphNode[] = [];
  mapParts(node, (part) => {
    parts.push(part);
    return part;
  });
  return parts;
}

export const binary = (op: BinaryOperator, a: GraphNode, b: GraphNode): GraphNode => ({ k: "bin", op, a, b });

/** 6E-12 as the product 6·10^-12, where the e of a computer's notation would read as Euler's number. */
export function scientificProduct(node: GraphNode): GraphNode | undefined {
  const [digits, exponent] = node.k === "num" ? String(node.v).split("e") : [];
  if (exponent === undefined) return undefined;
  const power = binary("^", { k: "num", v: 10 }, { k: "num", v: Number(exponent) });
  return binary("*", { k: "num", v: Number(digits) }, power);
}

/** A name, and that one when it is given. */
export function isIdNode(node: GraphNode, name?: string): node is NameNode {
  return node.k === "id" && (name === undefined || node.name === name);
}

/** The number that is written here, with its sign; none for anything that has to be computed. */
export function numberValueOf(node: GraphNode): number | undefined {
  if (node.k === "num") return node.v;
  return node.k === "neg" && node.a.k === "num" ? -node.a.v : undefined;
}

/** What a comparison becomes when its sides change places. */
export const FLIPPED_RELATION = { "<": ">", ">": "<", "≤": "≥", "≥": "≤" } as const;
