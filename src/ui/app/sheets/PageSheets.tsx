/*
 * Draws the page's sheets, all mounted together, each reading from `usePage` whether it is open.
 * Most follow `sheet`, which holds one name at a time, so those exclude each other. The steps,
 * class and class setup sheets have conditions of their own. Larger contents are fetched on
 * demand, and `sheetContents` lists some of them for fetching ahead.
 */
import type { ComponentType } from "react";
import { examHiddenModels } from "../../../teaching/index.ts";
import { isDuoLayout } from "../../display/index.ts";
import { componentOnDemand } from "../../page/index.ts";
import { modelName } from "../../services/modelNames.ts";
import { isAndroid } from "../../services/platform.ts";
import { translate } from "../../services/translation.ts";
import { Sheet } from "../../sheet/index.ts";
import { HistoryPanelOnDemand, PageHistory } from "../history/PageHistory.tsx";
import { usePage } from "../page.ts";
import { shareMenu } from "../stage/ShareButton.tsx";
import { StepsPanelOnDemand } from "../steps/StepsPanelOnDemand.ts";
import { ClassSetupSheet } from "./ClassSetupSheet.tsx";
import { DataSheet } from "./DataSheet.tsx";
import { GraphsSheet } from "./GraphsSheet.tsx";
import { LibrarySheet } from "./LibrarySheet.tsx";
import { Onboarding } from "./Onboarding.tsx";

/**
 * These wrappers are made once, outside any component. One made during a render would be a new
 * component type each time, losing its fetched code and its state.
 */
const ModelPicker = componentOnDemand(async () => (await import("./ModelPicker.tsx")).ModelPicker);
const ExamSection = componentOnDemand(
  async () => (await import("../../../teaching/exam/ExamSection.tsx")).ExamSection,
);
const TeacherSection = componentOnDemand(
  async () => (await import("../../../teaching/setup/TeacherSection.tsx")).TeacherSection,
);
const SettingsPanel = componentOnDemand(async () => {
  // A group that came later would push the ones below it away from a finger.
  const groups = Promise.all([ExamSection.fetch(), !isAndroid && TeacherSection.fetch()]);
  // The groups started loading above, so all the downloads run side by side. On Android the second
  // entry is just `false`, which `Promise.all` passes through. If one download fails, the whole
  // panel counts as not fetched and is tried again when next needed.
  const [panel] = await Promise.all([import("./SettingsPanel.tsx"), groups]);
  return panel.SettingsPanel;
});

/** What the sheets show that people open again and again. */
export const sheetContents = [ModelPicker, HistoryPanelOnDemand, SettingsPanel, shareMenu];

function ModelsSheet() {
  // `selectModel` returns false for a refused model, and then the sheet stays open for another
  // choice.
  const { sheet, closeSheet, settings, exam, selectModel } = usePage();
  return (
    <Sheet open={sheet === "models"} onClose={closeSheet} title={translate("models.title")}>
      <ModelPicker
        current={settings.model}
        hidden={examHiddenModels(exam)}
        onPick={(id) => selectModel(id) && closeSheet()}
      />
    </Sheet>
  );
}

function HistorySheet() {
  const { sheet, closeSheet } = usePage();
  return (
    <Sheet
      open={sheet === "history"}
      onClose={closeSheet}
      title={translate("history.title")}
      className="history-sheet"
    >
      <PageHistory />
    </Sheet>
  );
}

function StepsSheet() {
  // Follows `stepsInput` and not `sheet`, so closing means setting the input to null. With a book
  // page the explanation has its place there, and during an exam this sheet stays shut.
  const { stepsInput, showSteps, exam, hasBookPage } = usePage();
  return (
    <Sheet
      open={stepsInput !== null && !exam && !hasBookPage}
      onClose={() => showSteps(null)}
      title={translate("steps.title")}
    >
      {stepsInput !== null && <StepsPanelOnDemand input={stepsInput} />}
    </Sheet>
  );
}

function SettingsSheet() {
  const page = usePage();
  const { sheet, closeSheet, settings, kind, layout, family, setOnboarded } = page;
  const layoutSettings = {
    setting: layout.setting,
    onSetting: layout.setSetting,
    onArrange: layout.startArranging,
    allowArrange: layout.allowArrange,
    family: translate(`family.${family}`),
  };
  return (
    <Sheet open={sheet === "settings"} onClose={closeSheet} title={translate("settings.title")}>
      <SettingsPanel
        skin={settings.skin}
        onSkin={settings.setSkin}
        appearance={settings.appearance}
        onAppearance={settings.setAppearance}
        prefs={settings.prefs}
        onPrefs={settings.setPrefs}
        modelName={modelName(settings.model)}
        // A dual-screen device has one layout while it is held as two.
        layout={isDuoLayout(kind) ? undefined : layoutSettings}
        onReset={page.resetCalculator}
        onOnboarding={() => {
          // Setting `onboarded` to false opens `ClassSheet`, so this sheet makes way first.
          closeSheet();
          setOnboarded(false);
        }}
      >
        <ExamSection model={settings.model} />
        {!isAndroid && <TeacherSection />}
      </SettingsPanel>
    </Sheet>
  );
}

function ClassSheet() {
  const { onboarded, setOnboarded, selectModel } = usePage();
  // Runs for a recommendation, for skipping and for closing the sheet. Each counts as onboarded,
  // which also lets a waiting class setup appear. The model changes only if one is named:
  // `done("ti84")` selects it, `done()` keeps the current one.
  const done = (model?: string) => {
    setOnboarded(true);
    if (model !== undefined) selectModel(model);
  };
  return (
    <Sheet open={!onboarded} onClose={done} title={translate("onboarding.title")} hideHeader>
      <Onboarding onDone={done} />
    </Sheet>
  );
}

/** The page's sheets, in order; each decides whether it is open. */
const sheets: readonly ComponentType[] = [
  ModelsSheet,
  HistorySheet,
  StepsSheet,
  SettingsSheet,
  GraphsSheet,
  LibrarySheet,
  DataSheet,
  ClassSheet,
  ClassSetupSheet,
];

/**
 * The list never changes, so a place in it is a stable key.
 */
export function PageSheets() {
  return sheets.map((PageSheet, place) => <PageSheet key={place} />);
}
