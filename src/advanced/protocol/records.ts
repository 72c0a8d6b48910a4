import type { LogicOperator, RelationOperator } from "../../cas/index.ts";

/** An expression as plain data. The order of the members is part of a request's key. */
export type WireNode =
  | { readonly k: "num"; readonly n: string; readonly d: string }
  | { readonly k: "flt"; readonly v: number }
  | { readonly k: "sym"; readonly s: string }
  | { readonly k: "add" | "mul" | "list"; readonly a: readonly WireNode[] }
  | { readonly k: "logic"; readonly op: LogicOperator; readonly a: readonly WireNode[] }
  | { readonly k: "not"; readonly a: WireNode }
  | { readonly k: "pow"; readonly b: WireNode; readonly e: WireNode }
  | { readonly k: "rel"; readonly op: RelationOperator; readonly a: WireNode; readonly b: WireNode }
  | { readonly k: "fn"; readonly f: string; readonly a: readonly WireNode[] }
  | { readonly k: "mat"; readonly rows: readonly (readonly WireNode[])[] }
  | { readonly k: "bool"; readonly v: boolean }
  | { readonly k: "undef" };

export interface AdvRequest {
  readonly v: 1;
  readonly tree: WireNode;
  /** The functions that a differential equation asks for. */
  readonly funcs: readonly string[];
  /** What those functions depend on. */
  readonly ivar: string;
  /** Answers in decimals. */
  readonly approx?: true;
}

export type AdvResult =
  | {
      readonly ok: true;
      /** Null for an answer that only its LaTeX can tell. */
      readonly tree: WireNode | null;
      readonly latex: string;
      readonly notes: readonly string[];
    }
  | { readonly ok: false; readonly error: string; readonly detail?: string };

/** The steps of a start, in this order. */
const loadingStages = ["runtime", "packages", "start"] as const;
export type LoadingStage = (typeof loadingStages)[number];

export type PageMessage =
  | { readonly type: "init"; readonly base: string; readonly wheels: readonly string[] }
  | { readonly type: "run"; readonly id: number; readonly req: AdvRequest };

export type WorkerMessage =
  | { readonly type: "progress"; readonly stage: LoadingStage }
  | { readonly type: "ready" }
  | { readonly type: "fatal"; readonly error: "init" | "missing" | "boot" }
  | { readonly type: "result"; readonly id: number; readonly res: AdvResult };
