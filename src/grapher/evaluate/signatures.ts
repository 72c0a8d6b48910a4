import type { GraphNode } from "../language/index.ts";
import { type GraphEntry, type GraphValue, isList } from "./graphValue.ts";

/** The shortest text that reads back as x. */
export const numberText = (x: number): string => (Object.is(x, -0) ? "-0" : String(x));

const entryText = (entry: GraphEntry) =>
  typeof entry === "number" ? numberText(entry) : `(${numberText(entry.x)},${numberText(entry.y)})`;

const listTexts = new WeakMap<object, string>();

/** A text that differs for different values. */
export function valueSignature(value: GraphValue): string {
  if (!isList(value)) return entryText(value);
  const text = listTexts.get(value) ?? `[${value.map(entryText).join(",")}]`;
  listTexts.set(value, text);
  return text;
}

const nodeNumbers = new WeakMap<GraphNode, number>();
let knownNodes = 0;

/**
 * A short text that differs for different trees. Equal lines share their tree, so it is the tree itself that
 * counts: written out, long functions that call each other would fill the memory.
 */
export function nodeSignature(node: GraphNode): string {
  const number = nodeNumbers.get(node) ?? ++knownNodes;
  nodeNumbers.set(node, number);
  return `#${number}`;
}
