import { binary, expectReal, FunctionTable } from "../../numeric/index.ts";
import { crossProduct, naturalFunctions, roundingFunction, vectorOf } from "../natural/builtIns/index.ts";
import { estimateNames } from "./apps/estimates.ts";
import { statData } from "./apps/statisticsData.ts";
import { estimate, statMeasure, statVariables, toStatValue } from "./apps/statisticsValues.ts";
import type { Casio991Machine } from "./machine.ts";

/** The functions of one machine's expressions. Some of them read what that machine holds. */
export function modelFunctions(machine: Casio991Machine): FunctionTable {
  const functions = new FunctionTable(naturalFunctions);
  functions.registerFunctions({
    nsRnd: roundingFunction(() => {
      const { k, n } = machine.set.num;
      return { fix: k === "fix" ? n : null, sig: k === "sci" && n > 0 ? n : 10 };
    }),
    nsPreAns: { min: 1, max: 1, impl: () => machine.preAns },
    /** × in the Vector application. */
    nsVMul: {
      min: 2,
      max: 2,
      impl: ([a, b], { env }) => {
        const isVector = [a, b].every((value) => value?.k === "mat" && isThreeVector(value.v));
        return isVector ? crossProduct(vectorOf(a), vectorOf(b)) : binary("*", a!, b!, env);
      },
    },
    /** A statistics variable by its place in the list. */
    nsStv: {
      min: 1,
      max: 1,
      impl: ([place]) => {
        const name = statVariables[expectReal(place).toNumber()]?.name ?? "";
        return toStatValue(statMeasure(name, machine.statType, statData(machine)));
      },
    },
    /** A regression estimate by its place in the list, at a value. */
    nsEst: {
      min: 2,
      max: 2,
      impl: ([place, value]) => {
        const name = estimateNames[expectReal(place).toNumber()] ?? "ŷ";
        return toStatValue(estimate(name, expectReal(value).toNumber(), machine.statType, statData(machine)));
      },
    },
  });
  return functions;
}

const isThreeVector = (rows: readonly (readonly unknown[])[]): boolean =>
  rows.length === 1 ? rows[0]!.length === 3 : rows.length === 3 && rows.every((row) => row.length === 1);
