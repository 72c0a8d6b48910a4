import { useRef } from "react";

const isWholeSelected = ({ value, selectionStart, selectionEnd }: HTMLInputElement): boolean =>
  selectionStart === 0 && selectionEnd === value.length;

/**
 * For a field in which each key of a number counts at once. Where the text turns out to be none, as 1/2 does behind its
 * 1, the value from before the typing is back.
 */
export function useTypedNumber(value: number) {
  const before = useRef<number | null>(null);
  const end = () => {
    before.current = null;
  };
  return {
    /** The value that counts now; `typed` is NaN for a text that is no number. */
    valueFor: (typed: number): number => {
      before.current ??= value;
      return Number.isFinite(typed) ? typed : before.current;
    },
    end,
    field: {
      onBlur: end,
      /** What replaces the whole text is another number. React's own event doesn't know of deletions. */
      ref: (input: HTMLInputElement) => {
        const beginAnew = () => isWholeSelected(input) && end();
        input.addEventListener("beforeinput", beginAnew);
        return () => input.removeEventListener("beforeinput", beginAnew);
      },
    },
  };
}
