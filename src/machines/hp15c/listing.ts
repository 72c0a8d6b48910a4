/*
 * Describes this model's programs to the code that reads and prints listings.
 */
import pack from "../../packs/hp15c.ts";
import { keyCodesOf } from "../rpn/keyCodes.ts";
import type { ListingSpec } from "../rpn/listing.ts";
import { KeyParser } from "./keys.ts";
import { isProgrammable, type Operation, tapeText } from "./operations.ts";

export const listing: ListingSpec<Operation> = {
  codes: keyCodesOf(pack),
  parser: (user) => {
    const parser = new KeyParser();
    return (key) => parser.feed(key, user);
  },
  // A digit is listed as its bare argument, "5", where tapeText would give "digit 5".
  name: (command) => (command.op === "digit" ? (command.arg ?? "") : tapeText(command)),
  programmable: isProgrammable,
  pad: 3,
  maxLines: 448,
};
