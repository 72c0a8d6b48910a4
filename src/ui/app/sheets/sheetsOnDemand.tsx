import { useEffect, useState } from "react";
import { hasSetupParam } from "../../../teaching/index.ts";
import { laterLcds } from "../../display/index.ts";
import { fetchAhead, overlayOnDemand } from "../../page/index.ts";
import { usePage, useShownCalculator } from "../page.ts";

const AllSheets = overlayOnDemand<{ readonly onClose: () => void }>(
  async () => (await import("./PageSheets.tsx")).PageSheets,
  ({ onClose }) => onClose(),
);

async function fetchContents(): Promise<void> {
  const { sheetContents } = await import("./PageSheets.tsx");
  await Promise.allSettled(sheetContents.map((part) => part.fetch()));
}

/**
 * The page's sheets. The first key can be pressed without them, so their code follows when the calculator stands;
 * only a sheet that is open from the start comes at once.
 */
export function PageSheets() {
  const { sheet, stepsInput, showSteps, onboarded, setOnboarded } = usePage();
  const isReady = useShownCalculator().machine !== null;
  const [hasSetup, setSetup] = useState(hasSetupParam);
  const [isFetched, setFetched] = useState(false);
  useEffect(() => {
    const fetchSheets = () => AllSheets.fetch().then(() => setFetched(true));
    return isReady ? fetchAhead([...laterLcds, { fetch: fetchSheets }, { fetch: fetchContents }]) : undefined;
  }, [isReady]);
  const isOpen = sheet !== null || stepsInput !== null || !onboarded || hasSetup;
  const closeAll = () => {
    // Closes every other sheet, too.
    showSteps(null);
    setOnboarded(true);
    setSetup(false);
  };
  return (isFetched || isOpen) && <AllSheets onClose={closeAll} />;
}
