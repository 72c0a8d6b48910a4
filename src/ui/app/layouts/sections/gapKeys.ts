import type { KeyDef } from "../../../../packs/pack.ts";

/** Makes the empty places of one section, each with an id of its own. */
export function gapKeys(): (width: number, style?: KeyDef["style"]) => KeyDef {
  let count = 0;
  return (w, style) => {
    count += 1;
    return { id: `_gap${count}`, label: "", w, style };
  };
}
