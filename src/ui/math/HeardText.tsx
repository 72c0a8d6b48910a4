import { Fragment } from "react";
import { withSpokenMinus } from "../../base/spokenMinus.ts";

/** Between a number or name and the sign behind it; the sign of an exponent stays with it. */
const beforeSign = /(?<=[\p{L}\p{N}.)\]}!%°])(?<!ᴇ|[\d.]E)(?=[-+−*])/u;

/** A text as the model writes it, in which a listener hears every minus. A long one wraps before a sign, not in a number. */
export function HeardText({ children: text }: { readonly children: string }) {
  const heard = withSpokenMinus(text);
  const shown = text.split(beforeSign).map((part, index) => (
    <Fragment key={index}>
      {index > 0 && <wbr />}
      {part}
    </Fragment>
  ));
  if (heard === text) return shown;
  return (
    <span role="img" aria-label={heard}>
      {shown}
    </span>
  );
}
