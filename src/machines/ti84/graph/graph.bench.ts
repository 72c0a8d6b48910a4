/*
 * Times the drawing of ordinary functions, of a family given by a list, and of an integral, each
 * against a limit counted in frames.
 */
import { bench } from "../../../../scripts/bench/bench.ts";
import { FRAME } from "../../../../scripts/bench/report.ts";
import "../features.ts";
import { Ti84Machine } from "../machine.ts";
import { tokenizeEntry } from "../tokens.ts";
import { drawPicture } from "./picture.ts";

function graphOf(...equations: string[]): () => unknown {
  const machine = new Ti84Machine();
  equations.forEach((equation, index) => {
    machine.changeSlot(`Y${index + 1}`, { toks: tokenizeEntry(equation) });
  });
  // The machine and its equations are set up beforehand, so only drawPicture is timed.
  return () => drawPicture(machine);
}

bench("ti84: a graph of X²−4, sin(X) and 1/X", graphOf("X²−4", "sin(X)", "1/X"), { under: 3 * FRAME });
bench("ti84: a family of three sine curves", graphOf("sin({1,2,3}X)"), { under: 3 * FRAME });
bench("ti84: a graph of an integral", graphOf("fnInt(sin(T),T,0,X)"), { under: FRAME });
