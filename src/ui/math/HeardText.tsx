import { withSpokenMinus } from "../../base/spokenMinus.ts";

/** A text as the model writes it, in which a listener hears every minus. */
export function HeardText({ children: text }: { readonly children: string }) {
  const heard = withSpokenMinus(text);
  if (heard === text) return text;
  return (
    <span role="img" aria-label={heard}>
      {text}
    </span>
  );
}
