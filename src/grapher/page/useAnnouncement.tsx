import { type ReactNode, useCallback, useState } from "react";

/** A text for screen readers only, and the function that says the next one. */
export function useAnnouncement(): [ReactNode, (text: string) => void] {
  const [said, setSaid] = useState({ text: "", count: 0 });
  const announce = useCallback((text: string) => setSaid(({ count }) => ({ text, count: count + 1 })), []);
  return [
    // The same words are read again only when they stand in a new element.
    <div key="announcement" className="visually-hidden" aria-live="polite">
      <span key={said.count}>{said.text}</span>
    </div>,
    announce,
  ];
}
