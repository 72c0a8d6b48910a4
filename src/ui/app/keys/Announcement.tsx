import { useEffect, useState } from "react";
import type { LiveCalculator } from "../host/useCalculator.ts";

const announceDelay = 260;

/** Nothing is heard before the first key, so this follows the page. A failed fetch is tried again with the next key. */
const fetchNews = () => import("../../display/spoken/screenNews.ts").catch(() => null);

/** What has changed on the display, once a burst of presses or a long calculation is over. */
function useScreenNews(live: LiveCalculator): string {
  const [text, setText] = useState("");
  useEffect(() => {
    let heard = live.current();
    let timer: ReturnType<typeof setTimeout> | undefined;
    const speak = async () => {
      const fetched = await fetchNews();
      if (!fetched) return;
      const now = live.current();
      const news = now.screen && heard.screen ? fetched.screenNews(now.screen, heard.screen) : "";
      heard = now;
      // The same text twice is made to differ, or it would be read once.
      if (news) setText((last) => (news === last ? `${news}\u00a0` : news));
    };
    const listen = () => {
      clearTimeout(timer);
      // Another model's first screen is no news of the last one's.
      if (!heard.screen || heard.modelId !== live.current().modelId) heard = live.current();
      else timer = setTimeout(speak, announceDelay);
    };
    void fetchNews();
    const stop = live.subscribe(listen);
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [live]);
  return text;
}

/** Speaks for the display to people who can't see it. */
export function Announcement({ live }: { readonly live: LiveCalculator }) {
  return (
    <div className="visually-hidden" aria-live="polite" aria-atomic="true">
      {useScreenNews(live)}
    </div>
  );
}
