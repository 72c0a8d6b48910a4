import { translate } from "../../ui/services/texts.ts";
import type { ItemError } from "../analysis/index.ts";

/** The small digits and letters that Unicode has. */
const lowered: Readonly<Record<string, string>> = Object.fromEntries(
  [..."0123456789aehijklmnoprstuvx"].map((sign, index) => [sign, [..."₀₁₂₃₄₅₆₇₈₉ₐₑₕᵢⱼₖₗₘₙₒₚᵣₛₜᵤᵥₓ"][index]!]),
);

/** a_12 and a_{12} as a₁₂. A subscript that Unicode can't write stays as it was typed. */
export function withSubscripts(text: string): string {
  return text.replace(/_(?:\{(\w+)\}|(\w+))/g, (typed, braced?: string, plain?: string) => {
    const signs = [...(braced ?? plain ?? "")].map((sign) => lowered[sign]);
    return signs.every((sign) => sign !== undefined) ? signs.join("") : typed;
  });
}

export function errorText({ key, vars = {} }: ItemError): string {
  const shown = Object.entries(vars).map(([name, value]) => [
    name,
    typeof value === "string" ? withSubscripts(value) : value,
  ]);
  return translate(key, Object.fromEntries(shown));
}
