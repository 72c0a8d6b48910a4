import {
  type CasContext,
  type CasOptions,
  compileWithIntegrals,
  containsCall,
  contextHooks,
  type Expr,
  evaluateExpr,
  fnOf,
  namesToKnow,
  parse,
  sym,
  withSettings,
} from "../../../cas/index.ts";
import type { RealFunction } from "../../../numeric/index.ts";
import type { EditItems } from "../../natural/editor/items.ts";
import { sourceOf } from "../../natural/editor/source.ts";
import type { AngleUnit } from "../../screen.ts";
import { typedSource } from "../numberText.ts";
import { type GraphFunction, type GraphMode, variableOf } from "./functions.ts";

interface Compiled {
  readonly f: RealFunction;
  readonly expr: Expr;
  /** A name without a value, other than the variable. */
  readonly undef?: string | undefined;
}

/** A function that can be drawn. */
export interface CompiledFunction extends Compiled {
  /** Its number in the list. */
  readonly i: number;
  /** y(t) of a parametric curve, whose `f` is x(t). */
  readonly g?: RealFunction | undefined;
}

/** A real function of a simplified expression, in the page's angle unit. */
export function realFunctionOf(expr: Expr, variable: string, angle: AngleUnit): RealFunction {
  const f = compileWithIntegrals(expr, variable);
  return (x) => withSettings({ angle }, () => f(x));
}

/** A name that nobody can type. */
const DRAWN = "_drawn";

/** The simplified expression of a function, in which the variable stays a letter. */
function simplified(statement: Expr, known: CasContext, variable: string, angle: AngleUnit): Expr {
  const options: CasOptions = { mode: "exact", angle, complex: "real" };
  try {
    return evaluateExpr(statement, known, options).value;
  } catch (failure) {
    // normPdf(x,0,1) has no value before x has one. A definition waits for it.
    evaluateExpr(fnOf("_define", fnOf(DRAWN, sym(variable)), statement), known, options);
    const drawn = known.fns.get(DRAWN);
    // An item of x, as in x(1,5), or one whose place x tells, has none.
    if (!drawn || containsCall(drawn.body, "_index")) throw failure;
    return drawn.body;
  }
}

function compile(items: EditItems, context: CasContext, variable: string, angle: AngleUnit): Compiled {
  const vars = new Map(context.vars);
  // A number stored in x doesn't turn the parabola x² into a line.
  vars.delete(variable);
  const known: CasContext = { vars, fns: new Map(context.fns) };
  const statement = parse(typedSource(sourceOf(items)), contextHooks(known, false));
  const expr = simplified(statement, known, variable, angle);
  return {
    f: realFunctionOf(expr, variable, angle),
    expr,
    undef: namesToKnow(expr).find((name) => name !== variable),
  };
}

/** The functions that are on, without those that can't be read. */
export function compileFunctions(
  mode: GraphMode,
  fns: readonly GraphFunction[],
  context: CasContext,
  angle: AngleUnit,
): readonly CompiledFunction[] {
  const read = (items: EditItems) => compile(items, context, variableOf(mode), angle);
  return fns.flatMap(({ items, items2, on }, i): CompiledFunction[] => {
    if (!on || items.length === 0 || (mode === "par" && items2.length === 0)) return [];
    try {
      const first = read(items);
      if (mode !== "par") return [{ i, ...first }];
      const second = read(items2);
      return [{ i, ...first, g: second.f, undef: first.undef ?? second.undef }];
    } catch {
      return [];
    }
  });
}
