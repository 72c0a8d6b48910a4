import type { ModelFamily } from "../../packs/pack.ts";
import { getModelInfo, modelRegistry, registryEntry } from "../../packs/registry.ts";
import { type ExamState, isModelAllowed } from "../../teaching/index.ts";
import { track } from "../services/analytics.ts";
import { modelName, modelStatus } from "../services/modelNames.ts";
import { translate } from "../services/translation.ts";
import { useStableCallback } from "../stable.ts";
import type { FamilyModels, StoredSettings } from "./settings.ts";

/** The model that the family switch would show; none while all of the family are hidden or yet to come. */
export function familyModelFor(
  family: ModelFamily,
  current: string,
  lastUsed: FamilyModels,
  exam: ExamState | null,
): string | undefined {
  if (registryEntry(current).family === family) return current;
  const candidates = [getModelInfo(lastUsed[family]), ...modelRegistry];
  return candidates.find(
    (entry) => entry?.family === family && modelStatus(entry) !== "soon" && isModelAllowed(entry.id, exam),
  )?.id;
}

/** The ways to change the current model. */
export function useModelChoice(
  settings: StoredSettings,
  exam: ExamState | null,
  showToast: (text: string) => void,
) {
  const { model, setModel, familyModels, setFamilyModels } = settings;

  /** Without the checks: for the exam's own switches. */
  const switchModel = useStableCallback((id: string) => {
    const entry = registryEntry(id);
    setModel(entry.id);
    setFamilyModels((models) => ({ ...models, [entry.family]: entry.id }));
  });

  /** True when the model became current; otherwise a toast has said why not. */
  const selectModel = useStableCallback((id: string): boolean => {
    const entry = registryEntry(id);
    const refusal =
      modelStatus(entry) === "soon"
        ? "toast.comingSoon"
        : // Asked of the practice itself: one that has just started isn't on the page yet.
          isModelAllowed(entry.id)
          ? null
          : "exam.modelHidden";
    if (refusal) {
      showToast(translate(refusal, { model: modelName(entry.id) }));
      return false;
    }
    switchModel(entry.id);
    track("model_selected", { model: entry.id, family: entry.family });
    return true;
  });

  const selectFamily = useStableCallback((family: ModelFamily) => {
    const next = familyModelFor(family, model, familyModels, exam);
    if (next) selectModel(next);
    else showToast(translate("toast.familySoon", { family: translate(`family.${family}`) }));
  });

  return { switchModel, selectModel, selectFamily };
}
