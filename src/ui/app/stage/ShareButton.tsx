/*
 * Shows a button and the menu it opens for the display. One state, place, is both the position of
 * the menu and the sign that it is open, with null for closed; the button and a press on the
 * display both set it. The menu is drawn once its code, the machine, the pack, a screen and the
 * display's element are all there.
 */
import { useRef, useState } from "react";
import type { MenuPlace } from "../../controls/MenuPopover.tsx";
import { ShareIcon } from "../../icons/index.ts";
import { onDemand, usePart } from "../../page/index.ts";
import { modelName } from "../../services/modelNames.ts";
import { translate } from "../../services/translation.ts";
import { getSkin } from "../../skins/index.ts";
import { usePage, useShownCalculator } from "../page.ts";
import { useDisplayPress } from "./useDisplayPress.ts";

export const shareMenu = onDemand(
  async () => (await import("../../../teaching/share/ShareMenu.tsx")).ShareMenu,
);

/** Opens the menu that copies and saves the display; so does a long press or a right click on the display. */
export function ShareButton() {
  const { settings, exam, openSheet, showToast } = usePage();
  const { live, machine, pack, modelId } = useShownCalculator();
  const button = useRef<HTMLButtonElement>(null);
  const [place, setPlace] = useState<MenuPlace | null>(null);
  const ShareMenu = usePart(shareMenu, place !== null);
  useDisplayPress(button, (x, y) => setPlace({ x, y, edge: "right" }));

  // The menu opens 4 pixels below the button and in line with its right edge: a right of 300 and a
  // bottom of 40 give x 300 and y 44.
  const toggle = () => {
    const { right = 0, bottom = 0 } = button.current?.getBoundingClientRect() ?? {};
    setPlace(place ? null : { x: right, y: bottom + 4, edge: "right" });
  };
  // Read while rendering. Opening the menu sets place and so renders again, which picks up the
  // screen of that moment.
  const { screen } = live.current();
  // The ref is still empty in the first render, so display is undefined then. The search starts
  // from the button's own bezel and finds the display that belongs to it.
  const display = button.current?.closest(".bezel")?.querySelector(".lcd");
  return (
    <>
      <button
        ref={button}
        type="button"
        className="bezel-btn"
        aria-haspopup="menu"
        aria-expanded={place !== null}
        aria-label={translate("io.menu")}
        title={translate("io.menu")}
        onClick={toggle}
      >
        <ShareIcon size={16} />
      </button>
      {place && ShareMenu && machine && pack && screen && display && (
        <ShareMenu
          at={place}
          opener={button}
          onClose={() => setPlace(null)}
          shared={{
            screen,
            copied: machine.copiedScreen?.(),
            display,
            lcd: getSkin(settings.skin).lcd,
            modelName: modelName(modelId),
            powersFromRight: !pack.powersFromLeft,
          }}
          machine={machine}
          locked={exam !== null}
          onExchange={openSheet}
          toast={showToast}
        />
      )}
    </>
  );
}
