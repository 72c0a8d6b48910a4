/*
 * Supplies the small buttons of the display's label strip. The tools take their state from the
 * page and the shown calculator through hooks, and those that don't apply return null, so the list
 * itself can stay fixed. The on/off tools share BezelSwitch, which keeps no state: a press changes
 * the prefs, the letters or the layout, and the result comes back as pressed.
 */
import type { ComponentType, ReactNode } from "react";
import { flushSync } from "react-dom";
import { GraphsIcon, isFeatureAllowed } from "../../../teaching/index.ts";
import { isCompactLayout } from "../../display/index.ts";
import { LayersIcon, LayoutIcon, MoveIcon, PixelGridIcon, TextIcon } from "../../icons/index.ts";
import { type StartMessageKey, translate } from "../../services/translation.ts";
import { useLive } from "../host/useCalculator.ts";
import { usePage, useShownCalculator } from "../page.ts";
import { ShareButton } from "./ShareButton.tsx";

interface BezelSwitchProps {
  readonly id?: string;
  readonly label: StartMessageKey;
  readonly title?: StartMessageKey;
  readonly pressed: boolean;
  readonly disabled?: boolean;
  readonly onPress: () => void;
  readonly children: ReactNode;
}

/**
 * Without a title of its own, the tooltip repeats the label.
 */
function BezelSwitch({ id, label, title = label, pressed, disabled, onPress, children }: BezelSwitchProps) {
  return (
    <button
      id={id}
      type="button"
      className="bezel-btn"
      aria-pressed={pressed}
      aria-label={translate(label)}
      title={translate(title)}
      disabled={disabled}
      onClick={onPress}
    >
      {children}
    </button>
  );
}

function PixelGraphSwitch() {
  // The press hands setPrefs a function that flips the value it is given, not the one seen in this
  // render, and copies the other prefs along.
  const { prefs, setPrefs } = usePage().settings;
  // Reduces the live screen to a yes or no, which is all that this switch needs to know.
  const isGraph = useLive(useShownCalculator().live, ({ screen }) => screen?.kind === "graph");
  if (!isGraph) return null;
  return (
    <BezelSwitch
      label="settings.pixelGraph"
      pressed={prefs.pixelGraph}
      onPress={() => setPrefs((current) => ({ ...current, pixelGraph: !current.pixelGraph }))}
    >
      <PixelGridIcon size={16} />
    </BezelSwitch>
  );
}

function StackSwitch() {
  const { prefs, setPrefs } = usePage().settings;
  const { pack } = useShownCalculator();
  // Both conditions must hold: a segment display of another family has no switch, nor has an hp
  // model with another kind of display. While there is no pack, the first test fails too.
  if (pack?.screen.kind !== "segment" || pack.family !== "hp") return null;
  return (
    <BezelSwitch
      label="settings.stackView"
      pressed={prefs.stackView}
      onPress={() => setPrefs((current) => ({ ...current, stackView: !current.stackView }))}
    >
      <LayersIcon size={16} />
    </BezelSwitch>
  );
}

interface BezelToolProps {
  /** The model has letter keys that are shown only when asked for. */
  readonly hasLetters: boolean;
}

function LettersSwitch({ hasLetters }: BezelToolProps) {
  const { kind, settings } = usePage();
  // The letters are remembered for each model. One without an entry counts as closed, so its first
  // press turns undefined into true and leaves the other models alone.
  const { model, letters, setLetters } = settings;
  if (!hasLetters || isCompactLayout(kind)) return null;
  return (
    <BezelSwitch
      label="layout.letters"
      pressed={letters[model] ?? false}
      onPress={() => setLetters((open) => ({ ...open, [model]: !open[model] }))}
    >
      <TextIcon size={16} />
    </BezelSwitch>
  );
}

/**
 * The switch has the same id in either layout, so a lookup after the change finds the one now on
 * the page.
 */
const spreadSwitchId = "spread-switch";

function SpreadSwitch() {
  const { layout, kind } = usePage();
  if (isCompactLayout(kind)) return null;
  const isSpread = layout.resolved === "spread";
  const press = () => {
    // React must have the new layout in the document before the next statement runs. Without
    // flushSync the lookup could find the old button, and the focus would be lost when that one is
    // removed.
    flushSync(() => layout.setSetting(isSpread ? "device" : "spread"));
    // The other layout has a display of its own, and its switch takes over the focus.
    document.getElementById(spreadSwitchId)?.focus({ preventScroll: true });
  };
  return (
    <BezelSwitch id={spreadSwitchId} label="layout.spreadToggle" pressed={isSpread} onPress={press}>
      <LayoutIcon size={16} />
    </BezelSwitch>
  );
}

function ArrangeSwitch() {
  const { layout, kind } = usePage();
  // One button both starts and finishes arranging, and without allowArrange it can do neither.
  const { arranging, allowArrange } = layout;
  if (isCompactLayout(kind)) return null;
  return (
    <BezelSwitch
      label="layout.arrange"
      title={allowArrange ? "layout.arrangeHint" : "layout.arrangeExam"}
      pressed={arranging}
      disabled={!allowArrange}
      onPress={arranging ? layout.finishArranging : layout.startArranging}
    >
      <MoveIcon size={16} />
    </BezelSwitch>
  );
}

/**
 * Opens a dialog and has no on/off state, hence a plain button without aria-pressed. The arrow
 * function keeps the click event from reaching openGraphs as an argument.
 */
function GraphsButton() {
  const { openGraphs, exam } = usePage();
  if (!isFeatureAllowed("graphExamples", exam)) return null;
  return (
    <button
      type="button"
      className="bezel-btn"
      aria-haspopup="dialog"
      aria-label={translate("graphs.button")}
      title={translate("graphs.button")}
      onClick={() => openGraphs()}
    >
      <GraphsIcon size={16} />
    </button>
  );
}

/** The buttons at the end of the display's label strip, in order; each decides whether it shows. */
export const bezelTools: readonly ComponentType<BezelToolProps>[] = [
  ShareButton,
  GraphsButton,
  PixelGraphSwitch,
  StackSwitch,
  LettersSwitch,
  SpreadSwitch,
  ArrangeSwitch,
];
