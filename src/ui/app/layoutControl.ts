import { useEffect, useState } from "react";
import type { ModelFamily } from "../../packs/pack.ts";
import { type ExamState, isFeatureAllowed } from "../../teaching/index.ts";
import type { LayoutKind, Size } from "../display/index.ts";
import { isCoarsePointer } from "../services/coarsePointer.ts";
import { isNativeApp } from "../services/platform.ts";
import { translate } from "../services/translation.ts";
import { useStableCallback, useStableRecord } from "../stable.ts";
import { type FormFactor, formFactor, resolveLayoutMode } from "./layouts/layoutMode.ts";
import type { LayoutControl } from "./page.ts";
import type { LayoutMode, StoredSettings } from "./settings.ts";

const hasCoarsePointer = isNativeApp() || isCoarsePointer();

/** The screen size that the layout choice and arrangements are kept for. */
export function formFactorOf(kind: LayoutKind): FormFactor {
  return formFactor(kind, hasCoarsePointer);
}

interface LayoutSituation {
  readonly settings: StoredSettings;
  readonly family: ModelFamily;
  readonly kind: LayoutKind;
  readonly viewport: Size;
  readonly exam: ExamState | null;
  readonly closeSheet: () => void;
  readonly showToast: (text: string) => void;
}

/** The person's choice of layout for this family on this screen size, and the arranging of its tiles. */
export function useLayoutControl(situation: LayoutSituation): LayoutControl {
  const { settings, family, kind, viewport, exam, closeSheet, showToast } = situation;
  const { model, layoutModes, setLayoutModes } = settings;
  const [isArranging, setArranging] = useState(false);
  const entry = `${family}:${formFactorOf(kind)}`;
  const setting = layoutModes[entry] ?? "auto";
  const resolved = resolveLayoutMode(setting, kind, viewport.w, viewport.h);
  const allowArrange = isFeatureAllowed("arrange", exam);
  const arranging = isArranging && allowArrange && resolved === "spread";

  const setSetting = useStableCallback((mode: LayoutMode) =>
    setLayoutModes((modes) => ({ ...modes, [entry]: mode })),
  );
  const startArranging = useStableCallback(() => {
    closeSheet();
    if (!allowArrange) {
      showToast(translate("layout.arrangeExam"));
      return;
    }
    if (resolved !== "spread") setSetting("spread");
    setArranging(true);
  });
  const finishArranging = useStableCallback(() => setArranging(false));

  // Another model's tiles must not be stored over the ones that were being arranged.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new model ends arranging
  useEffect(() => setArranging(false), [model]);
  // Arranging that an exam or another layout has ended doesn't come back with them.
  useEffect(() => {
    if (isArranging && !arranging) setArranging(false);
  }, [isArranging, arranging]);

  return useStableRecord({
    setting,
    resolved,
    arranging,
    allowArrange,
    setSetting,
    startArranging,
    finishArranging,
  });
}
