import { benchSet } from "../../scripts/bench/bench.ts";
import { evaluateText, newContext } from "./index.ts";
import { ordinaryProblems } from "./ordinaryProblems.ts";

benchSet({
  name: "A hundred school and university problems",
  works: new Map(
    [...ordinaryProblems.keys()].map((problem) => [problem, () => evaluateText(problem, newContext())]),
  ),
  nineInTen: 5,
  // The time after which an evaluation is given up.
  all: 10_000,
});
