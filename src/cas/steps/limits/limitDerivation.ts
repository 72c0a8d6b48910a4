import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, fnOf, sym } from "../../tree/expr.ts";
import { freeOf, substitute } from "../../tree/traversal.ts";
import { Derivation, type StepDetails } from "../derivation.ts";
import { inWrittenOrder } from "../display/asWritten.ts";
import { stepText } from "../display/stepText.ts";
import { equivalent } from "../equivalence.ts";
import { writtenAt } from "./writtenAt.ts";

/** The limit of one expression after the other, all equal, until the value can be read off. */
export class LimitDerivation extends Derivation {
  readonly x: string;
  readonly point: Expr;
  readonly answer: Expr;
  private inner: Expr;

  constructor(f: Expr, x: string, point: Expr, answer: Expr) {
    super(fnOf("limit", f, sym(x), point));
    this.x = x;
    this.point = point;
    this.answer = answer;
    this.inner = f;
  }

  /** Goes on with the limit of another expression; one that reads the same needs no line. */
  rewrite(ruleKey: string, f: Expr, details: StepDetails = {}): void {
    if (stepText(f) === stepText(this.inner)) return;
    this.inner = f;
    this.step(ruleKey, fnOf("limit", f, sym(this.x), this.point), { ...details, focus: f });
  }

  at(e: Expr): Expr {
    return substitute(e, new Map([[this.x, this.point]]));
  }

  written(e: Expr): Expr {
    return inWrittenOrder(writtenAt(e, this.x, this.point));
  }

  /** The last line: the value at the point. False when that isn't the limit. */
  finishBySubstitution(value: Expr): boolean {
    if (!equivalent(value, this.answer)) return false;
    const { inner, x, point, answer } = this;
    this.step("directSubstitution", answer, {
      vars: { a: toDisplayText(point) },
      ...(freeOf(inner, x) ? {} : { work: this.written(inner) }),
      focus: answer,
    });
    return true;
  }
}
