import { hasSlots, Legend } from "./Legend.tsx";
import { legendName } from "./spoken/keyNames.ts";

/** A legend in running text, where no button says the key's name: a typeset template is only a drawing. */
export function SpokenLegend({ text }: { readonly text: string }) {
  return (
    <>
      <Legend text={text} />
      {hasSlots(text) && <span className="visually-hidden">{legendName(text)}</span>}
    </>
  );
}
