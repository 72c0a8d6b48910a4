/** The tree that a line of the expression language becomes. */
interface Placed {
  /** Offset in the source text of the token that made the node; functions that build nodes leave it out. */
  readonly pos?: number | undefined;
}

export type ConstantName = "π" | "e" | "i";
export type ConversionName = "Frac" | "Dec" | "DMS" | "Rect" | "Polar";
export type ComparisonOperator = "=" | "≠" | "<" | ">" | "≤" | "≥";
export type BinaryOperator =
  "+" | "-" | "*" | "/" | "^" | "xroot" | "nPr" | "nCr" | "∠" | ComparisonOperator | "and" | "or" | "xor";
export type PostfixOperator = "!" | "²" | "³" | "°" | "ʳ" | "ᵀ" | "'" | '"' | "%" | "⁻¹";

export interface NumberNode extends Placed {
  readonly t: "num";
  readonly v: string;
}
export interface StringNode extends Placed {
  readonly t: "str";
  readonly v: string;
}
export interface VariableNode extends Placed {
  readonly t: "var";
  readonly name: string;
}
export interface ConstantNode extends Placed {
  readonly t: "const";
  readonly name: ConstantName;
}
export interface AnswerNode extends Placed {
  readonly t: "ans";
}
export interface StringReferenceNode extends Placed {
  readonly t: "strref";
  readonly name: string;
}
export interface ListReferenceNode extends Placed {
  readonly t: "listref";
  readonly name: string;
}
export interface MatrixReferenceNode extends Placed {
  readonly t: "matref";
  readonly name: string;
}
export interface IndexNode extends Placed {
  readonly t: "index";
  readonly target: ListReferenceNode | MatrixReferenceNode;
  readonly args: readonly ExprNode[];
}
export interface YReferenceNode extends Placed {
  readonly t: "yref";
  readonly name: string;
  readonly arg?: ExprNode | undefined;
}
export interface CallNode extends Placed {
  readonly t: "call";
  readonly name: string;
  readonly args: readonly ExprNode[];
}
export interface ListNode extends Placed {
  readonly t: "list";
  readonly items: readonly ExprNode[];
}
export interface MatrixNode extends Placed {
  readonly t: "matlit";
  readonly rows: readonly (readonly ExprNode[])[];
}
export interface NegationNode extends Placed {
  readonly t: "neg";
  readonly a: ExprNode;
}
export interface BinaryNode extends Placed {
  readonly t: "bin";
  readonly op: BinaryOperator;
  readonly a: ExprNode;
  readonly b: ExprNode;
  readonly implicit?: boolean | undefined;
}
export interface PostfixNode extends Placed {
  readonly t: "post";
  readonly op: PostfixOperator;
  readonly a: ExprNode;
}
export interface ConversionNode extends Placed {
  readonly t: "conv";
  readonly to: ConversionName;
  readonly a: ExprNode;
}
export interface StoreNode extends Placed {
  readonly t: "store";
  readonly a: ExprNode;
  readonly target: ExprNode;
}
export interface SequenceNode extends Placed {
  readonly t: "seq";
  readonly items: readonly ExprNode[];
}

export type ExprNode =
  | NumberNode
  | StringNode
  | VariableNode
  | ConstantNode
  | AnswerNode
  | StringReferenceNode
  | ListReferenceNode
  | MatrixReferenceNode
  | IndexNode
  | YReferenceNode
  | CallNode
  | ListNode
  | MatrixNode
  | NegationNode
  | BinaryNode
  | PostfixNode
  | ConversionNode
  | StoreNode
  | SequenceNode;

export interface ParseOptions {
  /** `right`: 2^3^2 is 2^9; `left`: it is 8^2. */
  readonly powAssoc: "right" | "left";
  /** True where 6/2(1+2) means 6/(2(1+2)). */
  readonly implicitHigher: boolean;
  /** The notation of textbook displays: 1⌟2 is a fraction, and 5‾3 an error, since it is drawn like 5-3. */
  readonly textbook?: boolean | undefined;
  /** Between digits a blank parts thousands and does nothing else: 1 250 is a number, and 1 1/2 an error. */
  readonly spacedNumbers?: boolean | undefined;
}

export const DEFAULT_PARSE: ParseOptions = { powAssoc: "right", implicitHigher: false };
