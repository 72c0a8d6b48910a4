/*
 * Shows hints as translated notes, one paragraph each, and draws nothing when the list is empty or
 * not given.
 */
import { translate } from "../../ui/services/texts.ts";
import type { Hint } from "../evaluate/hint.ts";

export const hintMessage = ({ text, names }: Hint): string => translate(text, names);

export function Hints({ hints = [] }: { readonly hints?: readonly Hint[] }) {
  return hints.map((hint, index) => (
    <p key={index} className="nb-note">
      {hintMessage(hint)}
    </p>
  ));
}
