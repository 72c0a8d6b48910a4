/*
 * Measures, cuts, searches and evaluates strings and turns values into text. Each entry gives the
 * range of argument counts and an `impl` that checks its arguments and raises a calculator error
 * for bad ones. Positions start at 1 for the user and are shifted to 0 for slicing.
 */
import {
  type CalcValue,
  type EagerFunctionSpec,
  evaluateSource,
  expectInteger,
  expectText,
  formatValue,
  isCalcError,
  raiseCalcError,
  realValue,
  stringValue,
} from "../../../numeric/index.ts";
import { numberFormat, stripNegativeZero } from "../numberText.ts";
import { defaultMode } from "../state.ts";

/** Positions and lengths count whole characters. */
const characters = (value: CalcValue | undefined): string[] => [...expectText(value)];

const valueAsText: EagerFunctionSpec = {
  min: 1,
  max: 1,
  impl: ([value], { env }) => {
    if (!value || value.k === "done") return raiseCalcError("DATA TYPE");
    if (value.k === "str") return value;
    // Built from the default mode, so the text doesn't follow the machine's display settings; only
    // the angle comes from the environment.
    const format = { ...numberFormat(defaultMode, 10), listSep: ",", angle: env.angle };
    return stringValue(stripNegativeZero(formatValue(value, format).replaceAll("\n", "")));
  },
};

/** The functions that read, search and evaluate strings. */
export const stringFunctions: Readonly<Record<string, EagerFunctionSpec>> = {
  sub: {
    min: 3,
    max: 3,
    impl: ([text, first, count]) => {
      const all = characters(text);
      // For "ABCDE", 2, 3 the start is 1 and 1 + 3 stays within 5, which gives "BCD". A count of 0
      // gives an empty text.
      const start = expectInteger(first) - 1;
      const length = expectInteger(count);
      if (start < 0 || length < 0 || start + length > all.length) return raiseCalcError("INVALID DIM");
      return stringValue(all.slice(start, start + length).join(""));
    },
  },
  length: {
    min: 1,
    max: 1,
    impl: ([text]) => realValue(characters(text).length),
  },
  inString: {
    min: 2,
    max: 3,
    impl: ([text, wanted, first]) => {
      const all = characters(text);
      const pattern = expectText(wanted);
      const start = first ? expectInteger(first) : 1;
      if (start < 1) return raiseCalcError("DOMAIN");
      const rest = all.slice(start - 1).join("");
      const found = start > all.length ? -1 : rest.indexOf(pattern);
      // `indexOf` counts UTF-16 units, so the part before the match is counted again in
      // characters. Searching "ABCB" for "B" from 3 looks in "CB", finds it at 1 and returns 3 + 1
      // = 4; no match gives 0.
      return realValue(found < 0 ? 0 : start + [...rest.slice(0, found)].length);
    },
  },
  expr: {
    min: 1,
    max: 1,
    impl: ([text], { env }) => {
      const source = expectText(text);
      try {
        const value = evaluateSource(source, env, { setAns: false });
        return value.k === "done" ? raiseCalcError("SYNTAX") : value;
      } catch (thrown) {
        // A place in the string is none in the line that evaluates it.
        if (isCalcError(thrown)) thrown.pos = undefined;
        throw thrown;
      }
    },
  },
  toString: valueAsText,
};
