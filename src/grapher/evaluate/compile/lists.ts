/*
 * Compiles points, lists, ranges, indexing, coordinates and comprehensions. The parts of a node
 * are compiled once, and the returned code combines their values at run time. Work that can grow
 * is held in check twice: a length above LONGEST_LIST is refused, and spendSteps charges ranges,
 * indexing and comprehension bodies to the evaluation.
 */
import { overRows } from "../arithmetic.ts";
import { joinLists, LONGEST_LIST, listTooLong } from "../builtIns/index.ts";
import { spendSteps } from "../effort.ts";
import { type Cell, cellAccessor } from "../environment.ts";
import { GraphError } from "../graphError.ts";
import {
  entriesOf,
  type GraphEntry,
  type GraphList,
  type GraphValue,
  isList,
  isPoint,
  NAN_POINT,
  toNumber,
} from "../graphValue.ts";
import { type Compiler, numberCode, valueCode } from "./code.ts";

export const compilePoint: Compiler<"point"> = ({ a, b }, context, compile) => {
  const [x, y] = [compile(a, context).run, compile(b, context).run];
  return valueCode((env) => {
    const coordinates = [x(env), y(env)];
    if (coordinates.some(isPoint)) throw new GraphError("grapher.err.pointCoord");
    return overRows(coordinates, ([left, right]) =>
      typeof left === "number" && typeof right === "number" ? { x: left, y: right } : NAN_POINT,
    );
  });
};

export const compileList: Compiler<"list"> = ({ items }, context, compile) => {
  const codes = items.map((item) => compile(item, context).run);
  return valueCode((env) => joinLists(codes.map((run) => run(env))));
};

/** Steps of 0.1 add up to 0.30000000000000004. */
function withoutRounding(value: number): number {
  const short = Math.round(value * 1e10) / 1e10;
  // Only a tiny error is rounded off: 0.30000000000000004 becomes 0.3, while 1/3 is about 3e-11
  // away from its short form and stays as it is.
  return Math.abs(short - value) < 1e-12 ? short : value;
}

function range(start: number, second: number | undefined, end: number): GraphList {
  const step = second === undefined ? (end >= start ? 1 : -1) : second - start;
  if (step === 0 || ![start, end, step].every(Number.isFinite)) return [];
  // The small addend saves a last entry that division just misses: 0.3 / 0.1 is
  // 2.9999999999999996, which would otherwise floor to 2. A step that leads away from the end
  // gives a count of zero or less, as [1, 0...5] does with -3, and so an empty list.
  const count = Math.floor((end - start) / step + 1e-9) + 1;
  if (count > LONGEST_LIST) listTooLong();
  spendSteps(Math.max(0, count));
  return Array.from({ length: Math.max(0, count) }, (_, k) => withoutRounding(start + k * step));
}

export const compileRange: Compiler<"range"> = ({ start, second, end }, context, compile) => {
  const [from, to] = [compile(start, context).run, compile(end, context).run];
  const next = second && compile(second, context).run;
  return valueCode((env) => range(toNumber(from(env)), next && toNumber(next(env)), toNumber(to(env))));
};

/**
 * Places count from 1. Index 0 reads list[-1] and 1.5 reads list[0.5]; both are undefined and
 * become NaN.
 */
function entryAt(list: GraphList, index: GraphEntry): GraphEntry {
  // No entry stands at a place that is no whole number.
  return (typeof index === "number" ? list[index - 1] : undefined) ?? Number.NaN;
}

export const compileIndex: Compiler<"index"> = ({ a, i }, context, compile) => {
  const [indexed, index] = [compile(a, context).run, compile(i, context).run];
  // The written form decides, not the value: L[L > 4] filters, whereas a list of numbers is taken
  // as places even if it holds just 0 and 1. A relation without lists keeps the whole list or
  // nothing.
  const isFilter = i.k === "rel";
  return valueCode((env) => {
    const list = indexed(env);
    if (!isList(list)) throw new GraphError("grapher.err.indexNonList");
    spendSteps(list.length);
    const chosen = index(env);
    if (isFilter) return list.filter((_, k) => (isList(chosen) ? chosen[k] : chosen) === 1);
    return isList(chosen) ? chosen.map((place) => entryAt(list, place)) : entryAt(list, chosen);
  });
};

export const compileMember: Compiler<"member"> = ({ a, prop }, context, compile) => {
  const code = compile(a, context);
  const coordinate = (entry: GraphEntry) => (isPoint(entry) ? entry[prop] : Number.NaN);
  if (code.isNumber) return numberCode(() => Number.NaN);
  return valueCode((env) => {
    const value = code.run(env);
    return isList(value) ? value.map(coordinate) : coordinate(value);
  });
};

export const compileComprehension: Compiler<"comp"> = ({ body, binds }, context, compile) => {
  const cells = binds.map((): Cell => ({ v: Number.NaN }));
  // Compiled in the outer context, so the list of one variable cannot refer to another variable of
  // the same comprehension.
  const lists = binds.map(({ list }) => compile(list, context).run);
  const locals = new Map(context.locals);
  binds.forEach(({ v }, i) => void locals.set(v, cellAccessor(cells[i]!)));
  const { run } = compile(body, { ...context, locals });
  return valueCode((env) => {
    const bound = lists.map((list) => entriesOf(list(env)));
    if (bound.reduce((count, list) => count * list.length, 1) > LONGEST_LIST) listTooLong();
    const result: GraphEntry[] = [];
    // Nested loops by recursion, the last variable running fastest: a from [1, 2] and b from [10,
    // 20] give a b as 10, 20, 20, 40. The cells must be filled before the body runs, as it reads
    // them.
    const fill = (index: number) => {
      if (index < bound.length) {
        for (const entry of bound[index]!) {
          cells[index]!.v = entry;
          fill(index + 1);
        }
        return;
      }
      spendSteps(1);
      const value: GraphValue = run(env);
      if (isList(value)) {
        // A body that yields lists is flattened into the result, so the earlier check on the
        // number of combinations does not bound its length.
        if (result.length + value.length > LONGEST_LIST) listTooLong();
        for (const entry of value) result.push(entry);
      } else result.push(value);
    };
    fill(0);
    return result;
  });
};
