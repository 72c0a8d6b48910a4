import type { EngineModule } from "../../machines/contract.ts";
import { withWorkOf } from "../../machines/losesWork.ts";
import { keepUnfinished } from "../../machines/savedWork.ts";
import type { PlayedCalculator } from "./playedCalculator.ts";
import type { LeftLesson } from "./storedLesson.ts";

/** Changes the saved text of the calculator in use. */
function rewrite({ live, refresh }: PlayedCalculator, change: (state: string) => string): void {
  const { machine, screen } = live.current();
  // A busy machine would lose its work.
  if (!machine || screen?.ind.busy) return;
  const state = machine.serialize();
  const changed = change(state);
  if (changed === state) return;
  machine.restore(changed);
  refresh();
}

/** What the person has named on the lesson's calculator goes to their own, where it has nothing of that name. */
export function bringWork(
  calculator: PlayedCalculator,
  { savedForm, create }: EngineModule,
  { now, atEnd }: LeftLesson,
): void {
  const onNew = create().serialize();
  rewrite(calculator, (own) => withWorkOf(savedForm, own, { now, since: atEnd, onNew }));
}

/** The line that was being typed in the state `before` is there again. */
export function bringLine(calculator: PlayedCalculator, { savedForm }: EngineModule, before: string): void {
  rewrite(calculator, (own) => keepUnfinished(savedForm, own, before));
}
