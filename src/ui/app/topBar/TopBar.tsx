/*
 * Draws the bar at the top of the calculator page: the brand, the switch between families, then
 * the row of tools. Each tool without props reads what it needs from hooks and may render nothing,
 * so the bar maps over the list without knowing which tools will show. Clicks go back through the
 * page's own functions, such as openSheet, or change shared state such as the preferences. The bar
 * itself only measures the room that is left and chooses between a menu, a tight row and a full
 * one.
 */
import { memo } from "react";
import { isFeatureAllowed, openPresenter } from "../../../teaching/index.ts";
import { isDuoLayout } from "../../display/index.ts";
import { AppLogo, HelpIcon, HistoryIcon, PresenterIcon, SettingsIcon, SplitIcon } from "../../icons/index.ts";
import { modelName } from "../../services/modelNames.ts";
import { isNativeApp } from "../../services/platform.ts";
import { setFaceoff, usePosture } from "../../services/posture.ts";
import { translate, useLanguage } from "../../services/translation.ts";
import { useKeys, usePage } from "../page.ts";
import { useScreenShape } from "../stage/dualScreen.tsx";
import { BarButton } from "./BarButton.tsx";
import { FamilySwitch } from "./FamilySwitch.tsx";
import { PageLinks } from "./PageLinks.tsx";
import { TutorIcon } from "./TutorIcon.tsx";
import "./topBar.css";

/** Beside a wide calculator it shows and hides the docked history, elsewhere it opens the sheet. */
function HistoryButton() {
  const { exam, canDockHistory, settings, openSheet } = usePage();
  const { prefs, setPrefs } = settings;
  // Stands below the hook, which has to run on each render, also when the button is hidden.
  if (!isFeatureAllowed("history", exam)) return null;
  const label = translate("topbar.history");
  if (!canDockHistory) {
    return (
      <BarButton label={label} onClick={() => openSheet("history")}>
        <HistoryIcon size={22} />
      </BarButton>
    );
  }
  // The change builds on the current preferences and copies the others, so that two quick clicks
  // toggle twice and nothing else is lost.
  return (
    <BarButton
      label={label}
      pressed={prefs.historyDock}
      onClick={() => setPrefs((current) => ({ ...current, historyDock: !current.historyDock }))}
    >
      <SplitIcon size={22} />
    </BarButton>
  );
}

/** Opens the window for the projector, where the page has the room of a computer. */
function PresentButton() {
  const { kind } = usePage();
  if (isNativeApp() || kind === "phone-portrait" || kind === "narrow" || isDuoLayout(kind)) return null;
  return (
    <BarButton
      label={translate("topbar.present")}
      title={translate("topbar.presentHint")}
      onClick={openPresenter}
    >
      <PresenterIcon size={22} />
    </BarButton>
  );
}

/** On a device that can lie open between two people: turns one half to face the other person. */
function TutorButton() {
  const { known, posture, faceUp, faceoff } = usePosture();
  // While one half is turned, the button stays in any posture, because it is also the way to turn
  // it back.
  if (!known || (posture !== "flat" && !faceoff)) return null;
  return (
    <BarButton
      label={translate("duo.tutor")}
      title={translate("duo.tutorHint")}
      className={faceUp && !faceoff ? "duo-suggest" : ""}
      pressed={faceoff}
      onClick={() => setFaceoff(!faceoff)}
    >
      <TutorIcon size={22} />
    </BarButton>
  );
}

function HelpButton() {
  const { openHelp } = useKeys();
  // Wrapped in a function, so that openHelp doesn't get the click event as its argument.
  return (
    <BarButton className="help-btn" label={translate("help.title")} onClick={() => openHelp()}>
      <HelpIcon size={21} />
    </BarButton>
  );
}

function SettingsButton() {
  const { openSheet } = usePage();
  return (
    <BarButton label={translate("topbar.settings")} onClick={() => openSheet("settings")}>
      <SettingsIcon size={22} />
    </BarButton>
  );
}

/** The buttons at the bar's end, in order. */
const tools = [PageLinks, HistoryButton, PresentButton, TutorButton, HelpButton, SettingsButton];

/** The width that the three families side by side need with the buttons beside them: pixels, and letter sizes. */
const needs = { inTwoLines: [488, 12], inOneLine: [564, 17.25], withName: [564, 22.7] } as const;

/**
 * Without props, memo skips the renders of the parent; what changes here has to come in through
 * the hooks.
 */
export const TopBar = memo(function TopBar() {
  useLanguage();
  const { kind, settings } = usePage();
  const { viewport, bookWidth } = useScreenShape();
  // The computed size is in pixels, so "16px" gives 16. It is read anew on each render.
  const letter = Number.parseFloat(getComputedStyle(document.documentElement).fontSize);
  // An open book takes its width from the bar. With letters of 16 pixels, two lines need 488 + 12
  // × 16 = 680; at exactly 680 nothing is lacking.
  const lacks = ([pixels, letters]: readonly [number, number]) =>
    viewport.w - bookWidth < pixels + letters * letter;
  const isPhone =
    lacks(needs.inTwoLines) || kind === "phone-portrait" || kind === "narrow" || isDuoLayout(kind);
  const name = translate("app.name");
  // Again with 16 pixels, a wide page is tight below 927.2 and any other below 840, so 900 is
  // tight only on a wide one. This is decided apart from the menu, and both can hold at once.
  return (
    <nav
      className={lacks(kind === "wide" ? needs.withName : needs.inOneLine) ? "top-bar is-tight" : "top-bar"}
    >
      <h1 className="visually-hidden">{`${name}: ${modelName(settings.model)}`}</h1>
      <div className="brand" role="img" aria-label={name}>
        <AppLogo size={kind === "narrow" ? 24 : 28} />
        <span>{name}</span>
      </div>
      <FamilySwitch asMenu={isPhone} />
      <span className="spacer" />
      {tools.map((Tool, place) => (
        <Tool key={place} />
      ))}
    </nav>
  );
});
