import type { Expr } from "./expr.ts";
import { sameExpr } from "./identity.ts";

const LINEAR_SEARCH = 8;

/** Finds equal trees by their hashes; the items keep the order in which they came. */
export class ExprIndex {
  readonly items: Expr[] = [];
  private buckets: Map<number, number[]> | null = null;

  /** The place of an equal tree, or −1. */
  indexOf(x: Expr): number {
    if (this.buckets === null) {
      for (let i = 0; i < this.items.length; i++) if (sameExpr(this.items[i]!, x)) return i;
      return -1;
    }
    const bucket = this.buckets.get(x.hash);
    if (bucket) for (const i of bucket) if (sameExpr(this.items[i]!, x)) return i;
    return -1;
  }

  push(x: Expr): number {
    const index = this.items.push(x) - 1;
    if (this.buckets !== null) this.enter(this.buckets, index);
    else if (this.items.length > LINEAR_SEARCH) {
      this.buckets = new Map();
      for (let i = 0; i <= index; i++) this.enter(this.buckets, i);
    }
    return index;
  }

  private enter(buckets: Map<number, number[]>, index: number): void {
    const hash = this.items[index]!.hash;
    const bucket = buckets.get(hash);
    if (bucket) bucket.push(index);
    else buckets.set(hash, [index]);
  }
}

/** A map whose keys are trees, for results that are worth remembering. */
export class ExprMap<Value> {
  private readonly index = new ExprIndex();
  private readonly values: Value[] = [];

  get size(): number {
    return this.values.length;
  }

  get(x: Expr): Value | undefined {
    const place = this.index.indexOf(x);
    return place < 0 ? undefined : this.values[place];
  }

  set(x: Expr, value: Value): void {
    const place = this.index.indexOf(x);
    if (place >= 0) this.values[place] = value;
    else {
      this.index.push(x);
      this.values.push(value);
    }
  }
}
