import { useEffect } from "react";
import { typingPause, useAnnouncement } from "../../ui/page/useAnnouncement.tsx";
import { translate } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";

export interface SpokenResultsProps {
  readonly query: string;
  /** Best first, those of a manual in English; undefined while some are still on their way. */
  readonly titles: readonly { readonly title: string; readonly lang?: "en" }[] | undefined;
}

const spokenTitles = 3;

/** Tells people who can't see the list what a search has found, once they have stopped typing. */
export function SpokenResults({ query, titles }: SpokenResultsProps) {
  const [announcement, announce] = useAnnouncement();
  const best = titles?.slice(0, spokenTitles);
  const say = useStableCallback(() => {
    if (!best?.length) announce(translate("help.noResults", { q: query.trim() }));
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
