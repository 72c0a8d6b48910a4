import { useEffect } from "react";
import { getLanguage, loadLanguageTable } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";
import type { GraphDocument } from "../document/graphDocument.ts";
import { decodeGraphLink, readGraphHash } from "../share/index.ts";

/** Opens the graph in the page's address, now and whenever the address changes. */
export function useSharedLink(open: (document: GraphDocument) => void, onDamaged: () => void): void {
  const opened = useStableCallback(open);
  const failed = useStableCallback(onDamaged);
  useEffect(() => {
    let isGone = false;
    const read = async () => {
      const { hash } = location;
      if (!hash.startsWith("#graph=")) return;
      const payload = readGraphHash(hash);
      const [document] = await Promise.all([
        // An address that begins like a link and holds other characters is one that was cut or changed.
        payload === null ? null : decodeGraphLink(payload).catch(() => null),
        // The person's own graph is put away under a title that stays in the language it is written in.
        loadLanguageTable(getLanguage()),
      ]);
      // The person has gone on meanwhile.
      if (isGone || location.hash !== hash) return;
      if (!document) {
        failed();
        return;
      }
      // Without an entry of its own: going back must not open the link again.
      history.replaceState(history.state, "", `${location.pathname}${location.search}#graph`);
      opened(document);
    };
    void read();
    window.addEventListener("hashchange", read);
    return () => {
      isGone = true;
      window.removeEventListener("hashchange", read);
    };
  }, [opened, failed]);
}
