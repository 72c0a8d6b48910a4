import { useEffect } from "react";
import { typingPause, useAnnouncement } from "../page/useAnnouncement.tsx";
import { useStableCallback } from "../stable.ts";

export interface SpokenResultsProps {
  readonly query: string;
  /** Best first, those of a manual in English; undefined while some are still on their way. */
  readonly titles: readonly { readonly title: string; readonly lang?: "en" }[] | undefined;
  /** Said when there are none. */
  readonly nothing: string;
}

const spokenTitles = 3;

/** Tells people who can't see the list what a search has found, once they have stopped typing. */
export function SpokenResults({ query, titles, nothing }: SpokenResultsProps) {
  const [announcement, announce] = useAnnouncement();
  const best = titles?.slice(0, spokenTitles);
  const say = useStableCallback(() => {
    if (!best?.length) announce(nothing);
    else {
      // One sentence each: a title may hold commas.
      announce(
        best.map(({ title, lang }, index) => (
          <p key={index} lang={lang}>
            {title}
          </p>
        )),
      );
    }
  });
  const words = best?.map(({ title }) => title).join("\n");
  // biome-ignore lint/correctness/useExhaustiveDependencies: another question may find the same
  useEffect(() => {
    if (words === undefined) return;
    const timer = setTimeout(say, typingPause);
    return () => clearTimeout(timer);
  }, [query, words, say]);
  return announcement;
}
