import { type GraphNode, parseLine } from "../language/index.ts";
import { failureOf, type LineFailure } from "./lineError.ts";
import { RecentValues } from "./recentValues.ts";

export interface ParsedLine {
  readonly node?: GraphNode;
  readonly failure?: LineFailure;
}

/** While a slider plays, only one line of the document changes. */
const recentLines = new RecentValues<ParsedLine>(1000);

function parse(text: string, userFns: ReadonlySet<string>): ParsedLine {
  try {
    return { node: parseLine(text, { userFns }) };
  } catch (thrown) {
    return { failure: failureOf(thrown) };
  }
}

/** The tree of a line, or what is wrong with it. */
export function readLine(text: string, userFns: ReadonlySet<string>): ParsedLine {
  const key = `${[...userFns].join()}\n${text}`;
  const line = recentLines.get(key) ?? parse(text, userFns);
  recentLines.set(key, line);
  return line;
}
