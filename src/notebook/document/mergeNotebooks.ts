import type { NotebookCell, NotebookDoc } from "./notebook.ts";
import { parseNotebook, serializeNotebook } from "./notebookFile.ts";

const isSame = (a: unknown, b: unknown): boolean => JSON.stringify(a) === JSON.stringify(b);

/** What only one side has changed since `base`, it has changed for both; where both have, the own side wins. */
const merged = <Value>(base: Value, own: Value, other: Value): Value => (isSame(own, base) ? other : own);

const idsOf = ({ cells }: NotebookDoc): string[] => cells.map(({ id }) => id);

function isRearranged(base: NotebookDoc, notebook: NotebookDoc): boolean {
  const [before, now] = [new Set(idsOf(base)), new Set(idsOf(notebook))];
  const commonIn = (one: NotebookDoc) => idsOf(one).filter((id) => before.has(id) && now.has(id));
  return !isSame(commonIn(base), commonIn(notebook));
}

/** The cells of both, in the order of the side that has moved some; the other's new ones stay behind their neighbours. */
function mergedOrder(base: NotebookDoc, own: NotebookDoc, other: NotebookDoc): readonly string[] {
  const [leading, following] = (isRearranged(base, own) ? [own, other] : [other, own]).map(idsOf);
  const order = [...leading!];
  following!.forEach((id, place) => {
    if (!order.includes(id)) order.splice(order.indexOf(following![place - 1]!) + 1, 0, id);
  });
  return order;
}

/** One notebook from two that were `base` before they were changed apart. */
export function mergeNotebooks(
  ...notebooks: [base: NotebookDoc, own: NotebookDoc, other: NotebookDoc]
): NotebookDoc {
  // As they are stored: a field without a value would look like a change.
  const [base, own, other] = notebooks.map((one) =>
    parseNotebook(serializeNotebook(one)),
  ) as typeof notebooks;
  const [before, ours, theirs] = [base, own, other].map(
    ({ cells }) => new Map(cells.map((cell) => [cell.id, cell])),
  );
  const cells = mergedOrder(base, own, other).flatMap((id): NotebookCell[] => {
    const [was, here, there] = [before!.get(id), ours!.get(id), theirs!.get(id)];
    // A cell that the other side has deleted stays where it was changed.
    const cell = isSame(there, was) ? here : (merged(was, here, there) ?? there);
    return cell ? [cell] : [];
  });
  const { angle, mode, showApprox } = own.settings;
  return {
    version: 1,
    title: merged(base.title, own.title, other.title),
    cells,
    settings: {
      angle: merged(base.settings.angle, angle, other.settings.angle),
      mode: merged(base.settings.mode, mode, other.settings.mode),
      showApprox: merged(base.settings.showApprox, showApprox, other.settings.showApprox),
    },
  };
}
