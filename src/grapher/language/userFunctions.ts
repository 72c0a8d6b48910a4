import { typedLine } from "./tokenizableText.ts";
import { tokenizeGraphLine } from "./tokenizeGraphLine.ts";

const SIGNATURE =
  /^\s*([A-Za-z](?:_(?:\{\s*[A-Za-z0-9]+\s*\}|[A-Za-z0-9]+))?)\s*\(([^()[\]]*)\)\s*=(?![=<>])/;

/** Stands among the functions where a line gives E a value: 2E3 is a product there, and elsewhere a number. */
export const DEFINED_E = "E=";

function parameterName(text: string): string | undefined {
  try {
    const [name, end] = tokenizeGraphLine(text);
    return name?.t === "id" && end?.t === "eof" ? name.v : undefined;
  } catch {
    return undefined;
  }
}

/** The functions that lines such as f(x) = x² define, with their parameters. The last of a name counts. */
export function userFunctionSignatures(texts: Iterable<string>): Map<string, readonly string[]> {
  const signatures = new Map<string, readonly string[]>();
  for (const text of texts) {
    const line = typedLine(text);
    if (/^\s*E\s*=(?!=)/.test(line)) signatures.set(DEFINED_E, []);
    const match = SIGNATURE.exec(line);
    const name = match?.[1]?.replace(/[{}\s]/g, "");
    if (!match || !name || ["x", "y", "r", "e"].includes(name)) continue;
    const parameters = match[2]!.split(",").map(parameterName);
    const isSound = parameters.every((parameter) => parameter !== undefined);
    if (isSound && new Set(parameters).size === parameters.length) signatures.set(name, parameters);
  }
  return signatures;
}
