/*
 * Builds the chapter that lists the keys in groups, each with a marked picture and a table. The
 * table texts aren't written here: they come from the key reference of the ba2 model, and the
 * names of the second functions from the key labels. Rows are made once, when the module loads.
 */
import { findKey } from "../../../../packs/keyLabels.ts";
import reference from "../../../models/ba2.ts";
import type { ManualBlock, ManualChapter } from "../../../records.ts";
import { markedKeys, splitKeys, table } from "../../../writing/builders.ts";

/** What the key reference says, with the name of the second function before it. */
function keyRow(id: string): string[] {
  // An id without a reference entry, or without p, gets an empty cell instead of an exception. The
  // third cell is filled only when s has text, and it then needs the key's shift label for the
  // part before the colon.
  const { p = "", s } = reference.keys[id] ?? {};
  return [`{{${id}}}`, p, s ? `${findKey("ba2", id)?.shift}: ${s}` : ""];
}

/**
 * Row order follows the order of the ids in the string. This const must stay above the chapter,
 * which calls it while the module loads.
 */
const keyTable = (keys: string): ManualBlock =>
  table(["Key", "Alone", "After {{2nd}}"], splitKeys(keys).map(keyRow));

/**
 * Each group names its keys twice, once for the picture and once for the table, so a moved key
 * needs both strings changed. The table of functions also lists sub. No key stands in two tables.
 */
export const keyboard: ManualChapter = {
  id: "keyboard",
  title: "The keyboard, key by key",
  summary: "What every key does, alone and after 2ND.",
  sections: [
    {
      id: "top-keys",
      title: "Compute, enter and move",
      blocks: [
        markedKeys(
          "cpt enter up down on 2nd back",
          "These keys work out and store values, and move through the lines of a worksheet.",
        ),
        keyTable("cpt enter up down on 2nd back"),
      ],
    },
    {
      id: "worksheet-keys",
      title: "Money keys and cash flows",
      blocks: [
        markedKeys(
          "cf npv irr n iy pv pmt fv",
          "Three keys for amounts that change, five for loans and savings with equal payments.",
        ),
        keyTable("cf npv irr n iy pv pmt fv"),
      ],
    },
    {
      id: "scientific-keys",
      title: "Functions",
      blocks: [
        markedKeys(
          "pct sqrt sq recip div inv lp rp yx mul ln",
          "Powers, roots and logarithms, with angles and probability above them.",
        ),
        keyTable("pct sqrt sq recip div inv lp rp yx mul ln sub"),
      ],
    },
    {
      id: "worksheet-launch-keys",
      title: "Digits and their worksheets",
      blocks: [
        markedKeys(
          "7 8 9 4 5 6 1 2 3 0 dot neg",
          "A worksheet or a setting stands above each of these keys.",
        ),
        keyTable("7 8 9 4 5 6 1 2 3 0 dot neg"),
      ],
    },
    {
      id: "memory-clear-keys",
      title: "Memory, result and clear",
      blocks: [
        markedKeys("sto rcl add eq clr", "Store and recall, add, get the result and clear."),
        keyTable("sto rcl add eq clr"),
      ],
    },
  ],
};
