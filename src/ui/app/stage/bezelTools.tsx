import type { ComponentType, ReactNode } from "react";
import { isCompactLayout } from "../../display/index.ts";
import { LayersIcon, LayoutIcon, MoveIcon, PixelGridIcon, TextIcon } from "../../icons/index.ts";
import { type MessageKey, translate } from "../../services/translation.ts";
import { keypadSections } from "../layouts/sections/keypadSections.ts";
import { usePage, useShownCalculator } from "../page.ts";

interface BezelSwitchProps {
  readonly label: MessageKey;
  readonly title?: MessageKey;
  readonly pressed: boolean;
  readonly disabled?: boolean;
  readonly onPress: () => void;
  readonly children: ReactNode;
}

function BezelSwitch({ label, title = label, pressed, disabled, onPress, children }: BezelSwitchProps) {
  return (
    <button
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
  const { prefs, setPrefs } = usePage().settings;
  if (useShownCalculator().screen?.kind !== "graph") return null;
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

/** Opens the letter keys, which the spread layout keeps closed. */
function LettersSwitch() {
  const { layout, kind, settings } = usePage();
  const { model, letters, setLetters } = settings;
  const { pack } = useShownCalculator();
  if (!pack || isCompactLayout(kind) || layout.resolved !== "spread") return null;
  if (!keypadSections(pack).some(({ id }) => id === "letters")) return null;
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

function SpreadSwitch() {
  const { layout, kind } = usePage();
  if (isCompactLayout(kind)) return null;
  const isSpread = layout.resolved === "spread";
  return (
    <BezelSwitch
      label="layout.spreadToggle"
      pressed={isSpread}
      onPress={() => layout.setSetting(isSpread ? "device" : "spread")}
    >
      <LayoutIcon size={16} />
    </BezelSwitch>
  );
}

function ArrangeSwitch() {
  const { layout, kind } = usePage();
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

/** The buttons at the end of the display's label strip, in order; each decides whether it shows. */
export const bezelTools: readonly ComponentType[] = [
  PixelGraphSwitch,
  StackSwitch,
  LettersSwitch,
  SpreadSwitch,
  ArrangeSwitch,
];
