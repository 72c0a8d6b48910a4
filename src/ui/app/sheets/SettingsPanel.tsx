/*
 * Draws the settings as a column of titled groups and keeps hardly any state of its own. Skin,
 * appearance, prefs and layout mode come in as props, a choice calls the matching callback, and
 * the controls show the change once new props arrive. The language goes another way: it is read
 * with a hook, and set and stored right here. SettingsPanel spreads its whole props object into
 * several groups, each of which takes what it needs, while the layout group gets the nested layout
 * record and is left out when there is none.
 */
import { type MouseEvent, type ReactNode, useId, useState } from "react";
import { ChoiceGroup, Row, ToggleRow } from "../../controls/index.ts";
import { CheckIcon } from "../../icons/index.ts";
import { APPEARANCES, type Appearance } from "../../page/index.ts";
import { offeredLanguages } from "../../services/languageFiles.ts";
import { isNativeApp } from "../../services/platform.ts";
import { writeJson } from "../../services/storage.ts";
import { type MessageKey, setLanguage, translate, useLanguage } from "../../services/texts.ts";
import { SKINS, type Skin } from "../../skins/index.ts";
import { LAYOUT_MODES, type LayoutMode, type Prefs } from "../settings.ts";
import { SyncSection } from "../sync/index.ts";
import "./settings.css";

export interface LayoutSettings {
  readonly setting: LayoutMode;
  readonly onSetting: (mode: LayoutMode) => void;
  readonly onArrange: () => void;
  /**
   * When false, the arrange button is disabled and its hint changes; the choice of mode stays
   * usable.
   */
  readonly allowArrange: boolean;
  /** The current family's name. */
  readonly family: string;
}

export interface SettingsPanelProps {
  readonly skin: string;
  readonly onSkin: (id: string) => void;
  readonly appearance: Appearance;
  readonly onAppearance: (appearance: Appearance) => void;
  readonly prefs: Prefs;
  readonly onPrefs: (prefs: Prefs) => void;
  readonly modelName: string;
  readonly layout?: LayoutSettings;
  readonly onReset: () => void;
  readonly onOnboarding: () => void;
  /** Groups of other parts of the application, before the calculator's own. */
  readonly children?: ReactNode;
}

function Group({ title, children }: { readonly title: MessageKey; readonly children: ReactNode }) {
  // A generated id ties the section to its own heading, so several groups on one page never share
  // a label.
  const id = useId();
  return (
    <section className="settings-group" aria-labelledby={id}>
      <h3 id={id}>{translate(title)}</h3>
      {children}
    </section>
  );
}

function swatchOf({ swatch: [body, keys, accent] }: Skin): string {
  // Two colours that meet at the same position give a hard edge instead of a blend: the body takes
  // 0 to 55%, the keys the next 25% and the accent the last 20% of the diagonal.
  return `linear-gradient(135deg, ${body} 0 55%, ${keys} 55% 80%, ${accent} 80%)`;
}

/**
 * A skin id that is not in SKINS gives null as the chosen value, so no tile is marked. The
 * non-null assertion on the swatch relies on the ids handed to the child function being those in
 * values, which are mapped from the same list.
 */
function SkinGroup({ skin, onSkin }: SettingsPanelProps) {
  return (
    <Group title="settings.skin">
      <ChoiceGroup
        className="skin-tiles"
        label={translate("settings.skin")}
        values={SKINS.map(({ id }) => id)}
        chosen={SKINS.find(({ id }) => id === skin)?.id ?? null}
        onChoose={onSkin}
      >
        {(id, isChosen) => (
          <>
            <span
              className="skin-swatch"
              style={{ backgroundImage: swatchOf(SKINS.find((one) => one.id === id)!) }}
            >
              {isChosen && (
                <span className="skin-check">
                  <CheckIcon size={18} />
                </span>
              )}
            </span>
            {translate(`skin.${id}`)}
          </>
        )}
      </ChoiceGroup>
    </Group>
  );
}

function AppearanceGroup({ appearance, onAppearance }: SettingsPanelProps) {
  return (
    <Group title="settings.appearance">
      <ChoiceGroup
        className="segments"
        label={translate("settings.appearance")}
        values={APPEARANCES}
        chosen={appearance}
        onChoose={onAppearance}
      >
        {(value) => translate(`appearance.${value}`)}
      </ChoiceGroup>
    </Group>
  );
}

interface PrefRow {
  /**
   * The entry of prefs that the row reads and writes. It goes straight into checked, so it must be
   * a boolean, and it is the React key too, so a field may have one row at most.
   */
  readonly field: keyof Prefs;
  readonly label: MessageKey;
  readonly hint?: MessageKey;
  /**
   * Drops the row unless isNativeApp() is true; a row without it shows everywhere.
   */
  readonly nativeOnly?: boolean;
}

/**
 * Drawn in array order, so a further switch takes a row here and no new markup.
 */
const prefRows: readonly PrefRow[] = [
  { field: "pixelGraph", label: "settings.pixelGraph", hint: "settings.pixelGraphHint" },
  { field: "drawGraphs", label: "settings.drawGraphs", hint: "settings.drawGraphsHint" },
  { field: "stackView", label: "settings.stackView", hint: "settings.stackViewHint" },
  { field: "bigKeys", label: "settings.bigKeys", hint: "settings.bigKeysHint" },
  { field: "historyDock", label: "settings.historyDock", hint: "settings.historyDockHint" },
  { field: "haptics", label: "settings.haptics", nativeOnly: true },
];

/**
 * A switch hands over a complete new prefs object and leaves the old one untouched: with bigKeys
 * false, turning it on sends a copy of prefs in which bigKeys alone is true.
 */
function DisplayGroup({ prefs, onPrefs }: SettingsPanelProps) {
  return (
    <Group title="settings.display">
      {prefRows
        .filter(({ nativeOnly }) => !nativeOnly || isNativeApp())
        .map(({ field, label, hint }) => (
          <ToggleRow
            key={field}
            label={translate(label)}
            hint={hint && translate(hint)}
            checked={prefs[field]}
            onChange={(checked) => onPrefs({ ...prefs, [field]: checked })}
          />
        ))}
    </Group>
  );
}

function LayoutGroup({ setting, onSetting, onArrange, allowArrange, family }: LayoutSettings) {
  return (
    <Group title="settings.layout">
      <ChoiceGroup
        className="segments"
        label={translate("settings.layout")}
        values={LAYOUT_MODES}
        chosen={setting}
        onChoose={onSetting}
      >
        {(mode) => translate(`layout.${mode}`)}
      </ChoiceGroup>
      <p className="settings-note">{translate("settings.layoutHint", { family })}</p>
      <Row
        label={translate("layout.arrange")}
        hint={translate(allowArrange ? "layout.arrangeHint" : "layout.arrangeExam")}
      >
        <button type="button" className="btn" disabled={!allowArrange} onClick={onArrange}>
          {translate("layout.arrangeButton")}
        </button>
      </Row>
    </Group>
  );
}

function LanguageGroup() {
  const current = useLanguage();
  // With fewer than two languages there is nothing to choose. The return stands below the hook
  // because React needs the same hooks to run in each render.
  if (offeredLanguages.length < 2) return null;
  // A select needs a value that one of its options has. If the current language is "fr" and only
  // "en" and "de" are offered, the list shows "en", while the language itself stays as it is until
  // something is chosen.
  const shown = offeredLanguages.some(({ code }) => code === current) ? current : "en";
  // The choice is stored under its own key, apart from prefs, so neither onPrefs nor the parent
  // takes part in it.
  const choose = (code: string) => {
    setLanguage(code);
    writeJson("lang", code);
  };
  return (
    <Group title="settings.language">
      <label className="row">
        <span className="row-words">{translate("settings.languageLabel")}</span>
        <select className="field" value={shown} onChange={(event) => choose(event.target.value)}>
          {offeredLanguages.map(({ code, name }) => (
            <option key={code} value={code} lang={code}>
              {name}
            </option>
          ))}
        </select>
      </label>
    </Group>
  );
}

/** Resets at the second press, since nothing brings the calculator's memory back. */
function ResetButton({ onReset }: Pick<SettingsPanelProps, "onReset">) {
  const [isArmed, setArmed] = useState(false);
  // The detail of a click counts quick clicks in a row: 1 for the first, 2 for the second of a
  // double click. A click made with the keyboard has 0, so Enter or Space can both arm and
  // confirm.
  const press = (event: MouseEvent) => {
    // A trembling hand clicks twice; only a press of its own confirms.
    if (event.detail > 1) return;
    // Armed is still false at the first press, so that press only sets it. The second one calls
    // onReset and clears it, and a third would have to arm again.
    if (isArmed) onReset();
    setArmed(!isArmed);
  };
  // Losing the focus disarms the button, so a half-made reset does not wait for a later press.
  return (
    <button
      type="button"
      className={isArmed ? "btn danger" : "btn"}
      aria-label={translate(isArmed ? "a11y.resetConfirm" : "a11y.resetCalc")}
      onClick={press}
      onBlur={() => setArmed(false)}
    >
      {translate(isArmed ? "settings.resetConfirm" : "settings.resetButton")}
    </button>
  );
}

/**
 * The armed state lives inside ResetButton, so arming it draws that button again and not the whole
 * group.
 */
function CalculatorGroup({ modelName, onReset, onOnboarding }: SettingsPanelProps) {
  return (
    <Group title="settings.calculator">
      <Row label={translate("settings.reset")} hint={translate("settings.resetHint", { model: modelName })}>
        <ResetButton onReset={onReset} />
      </Row>
      <Row label={translate("settings.onboarding")}>
        <button
          type="button"
          className="btn"
          aria-label={translate("a11y.onboardingShow")}
          onClick={onOnboarding}
        >
          {translate("settings.onboardingButton")}
        </button>
      </Row>
    </Group>
  );
}

/** The person's choices; every change goes to the page, which keeps and applies them. */
export function SettingsPanel(props: SettingsPanelProps) {
  return (
    <div className="settings">
      <SkinGroup {...props} />
      <AppearanceGroup {...props} />
      <DisplayGroup {...props} />
      {props.layout && <LayoutGroup {...props.layout} />}
      <LanguageGroup />
      <SyncSection />
      {props.children}
      <CalculatorGroup {...props} />
      <p className="settings-note">{translate("settings.about")}</p>
    </div>
  );
}
