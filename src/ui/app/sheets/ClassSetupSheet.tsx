/*
 * Offers a pending class setup in a sheet and applies it when accepted. The code for it is fetched
 * only when a setup is waiting, and nothing is drawn until that code is there and onboarding is
 * done.
 */
import { useState } from "react";
import { forgetClassSetup, pendingClassSetup } from "../../../teaching/index.ts";
import { onDemand, usePart } from "../../page/index.ts";
import { translate } from "../../services/translation.ts";
import { Sheet } from "../../sheet/index.ts";
import { usePage } from "../page.ts";

const classSetup = onDemand(async () => {
  // Both modules are merged into one part, so the prompt can't appear before the function that
  // accepting needs.
  const [prompt, { acceptClassSetup }] = await Promise.all([
    import("../../../teaching/setup/ClassSetupPrompt.tsx"),
    import("../../../teaching/setup/acceptSetup.ts"),
  ]);
  return { ...prompt, acceptClassSetup };
});

/** Offers what a teacher's link brings, once and after the first question to a new person. */
export function ClassSetupSheet() {
  const { onboarded, settings, selectModel, showGraph, showToast } = usePage();
  const [setup, setSetup] = useState(pendingClassSetup);
  const part = usePart(classSetup, setup !== null);
  if (!setup || !part || !onboarded) return null;
  const { ClassSetupPrompt, acceptClassSetup } = part;
  const close = () => {
    forgetClassSetup();
    setSetup(null);
  };
  const accept = () => {
    // Closing first is fine for the call below: `setup` in this closure keeps its value after the
    // state becomes null.
    close();
    acceptClassSetup(setup, {
      model: settings.model,
      selectModel,
      setPixelGraph: (pixelGraph) => settings.setPrefs((prefs) => ({ ...prefs, pixelGraph })),
      // The question has said that the graph replaces what is there.
      showGraph: (graph, model) => showGraph(graph, model, true),
      showToast,
    });
  };
  return (
    <Sheet open onClose={close} title={translate("teacher.apply.title")}>
      <ClassSetupPrompt setup={setup} onAccept={accept} onDismiss={close} />
    </Sheet>
  );
}
