import { type ReactNode, useCallback, useState } from "react";

/** In milliseconds. Whoever types with a screen reader hears the letters, and nothing should talk over them. */
export const typingPause = 1000;

/** What only screen readers say, and the function that gives them the next words. */
export function useAnnouncement(): [ReactNode, (words: ReactNode) => void] {
  const [said, setSaid] = useState<{ words: ReactNode; count: number }>({ words: "", count: 0 });
  const announce = useCallback(
    (words: ReactNode) => setSaid(({ count }) => ({ words, count: count + 1 })),
    [],
  );
  return [
    // The same words are read again only when they stand in a new element.
    <div key="announcement" className="visually-hidden" aria-live="polite">
      <span key={said.count}>{said.words}</span>
    </div>,
    announce,
  ];
}
