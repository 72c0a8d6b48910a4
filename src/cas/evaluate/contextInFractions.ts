import type { Expr } from "../tree/expr.ts";
import { withSettings } from "../tree/settings.ts";
import type { CasContext, UserFunction } from "./context.ts";

/** Long lists of decimals may be stored: only what is looked up is converted, and only once. */
class ConvertedMap<Value> extends Map<string, Value> {
  private readonly convert: (value: Value) => Value;

  constructor(decimals: ReadonlyMap<string, Value>, convert: (value: Value) => Value) {
    super(decimals);
    this.convert = convert;
  }

  override get(name: string): Value | undefined {
    const value = super.get(name);
    if (value === undefined) return undefined;
    const converted = this.convert(value);
    this.set(name, converted);
    return converted;
  }
}

/** A copy of what is stored, with fractions in place of decimals. */
export const contextInFractions = (
  { vars, fns }: CasContext,
  inFractions: (value: Expr) => Expr,
): CasContext => ({
  vars: new ConvertedMap(vars, inFractions),
  fns: new ConvertedMap<UserFunction>(fns, ({ params, body }) => ({
    params,
    body: withSettings({ letters: "any" }, () => inFractions(body)),
  })),
});
