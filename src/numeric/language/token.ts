export type TokenType =
  | "num"
  | "str"
  | "var"
  | "const"
  | "ans"
  | "fn"
  | "list"
  | "mat"
  | "yfn"
  | "strvar"
  | "op"
  | "neg"
  | "post"
  | "perm"
  | "cmp"
  | "and"
  | "or"
  | "xor"
  | "store"
  | "conv"
  | "lp"
  | "rp"
  | "lb"
  | "rb"
  | "lk"
  | "rk"
  | "comma"
  | "colon"
  | "eof";

export interface Token {
  readonly type: TokenType;
  readonly value: string;
  /** Offsets in the source text of the first character and of the one behind the last. */
  readonly pos: number;
  readonly end: number;
  /** True on a function that was written together with its opening parenthesis. */
  readonly paren?: boolean | undefined;
}
