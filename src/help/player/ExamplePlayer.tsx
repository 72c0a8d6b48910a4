/*
 * Plays an example key by key. usePlayer loads the frames and walks through them, and the count,
 * the step's text, the device, the progress bar and the controls are all drawn from the one player
 * object that it returns. A frame's index doubles as the number of keys pressed so far, since
 * frame 0 is the display before any key. Narrow windows and coarse pointers get the full layout,
 * inside a sheet when there is a way to close it.
 */
import { type CSSProperties, type ReactNode, useEffect, useRef, useState } from "react";
import { KeySequence } from "../../keypad/index.ts";
import { packsByModel } from "../../packs/allPacks.ts";
import { prefersReducedMotion } from "../../ui/display/index.ts";
import { CloseIcon } from "../../ui/icons/index.ts";
import { isCoarsePointer } from "../../ui/services/coarsePointer.ts";
import { translate, useLanguage } from "../../ui/services/texts.ts";
import { Sheet } from "../../ui/sheet/index.ts";
import { skinCssVars } from "../../ui/skins/index.ts";
import { useStableCallback } from "../../ui/stable.ts";
import { familyColors, familyOf } from "../art/colors.ts";
import { manualPlainText } from "../manualText.ts";
import type { PlayedExample } from "../playback/frames.ts";
import { shownSkin } from "./DisplayBezel.tsx";
import { isUpright, PlayedDevice } from "./PlayedDevice.tsx";
import { PlayerControls } from "./PlayerControls.tsx";
import { type Player, usePlayer } from "./usePlayer.ts";
import "../playback/keyMark.css";
import "./player.css";

/** Up to this window width the player takes the whole window. */
const widestPhone = 700;

export interface ExamplePlayerProps {
  readonly model: string;
  /**
   * Keep the same object between renders: the frames are loaded again, and playing starts over,
   * when its identity changes.
   */
  readonly ex: PlayedExample;
  /** Hears of every change of the step in view; -1 before any. */
  readonly onStep?: (step: number) => void;
  /**
   * Without it there is no close button, and the full layout is drawn in place instead of in a
   * sheet.
   */
  readonly onClose?: () => void;
  /** Draws a title or a step's text; plain text without it. */
  readonly say?: (text: string) => ReactNode;
}

function CountLine({ player, model }: { readonly player: Player; readonly model: string }) {
  const { frames, shown, last } = player;
  // Frame 0 has no key and reads as ready. Five key presses make six frames, so `last` is 5 and
  // frame 3 reads as press 3 of 5.
  const key = frames?.[shown]?.key;
  return (
    <p className="hm-count" role="status">
      {key !== undefined && (
        <>
          {translate("manual.pressOf", { n: shown, total: last })} <KeySequence model={model} keys={[key]} />
        </>
      )}
      {key === undefined &&
        (frames ? translate("manual.ready", { total: last }) : translate("common.loading"))}
    </p>
  );
}

/** Shows how an example is keyed in, on a calculator of its own. */
export function ExamplePlayer({ model, ex, onStep, onClose, say }: ExamplePlayerProps) {
  useLanguage();
  // Decided once, when the player is mounted. Switching later would move the content into or out
  // of the sheet, and React would mount it anew.
  const [isFull] = useState(() => window.innerWidth <= widestPhone || isCoarsePointer());
  const player = usePlayer(model, ex);
  const { frames, hasFailed, shown, aim, last } = player;
  const root = useRef<HTMLDivElement>(null);

  // While the pointer travels, `aim` is one frame ahead of `shown`, so a new step counts as in
  // view as soon as the pointer sets off for its first key. With frames of the steps -1, 0, 0, 1,
  // `shown` 2 and `aim` 3 give step 1.
  const step = frames?.[Math.max(shown, aim)]?.step ?? -1;
  useEffect(() => {
    // The button that opened the player may have made room for it.
    if (!isFull) root.current?.focus({ preventScroll: true });
  }, [isFull]);
  // The effect below depends on this wrapper and not on `onStep` itself, which a parent may create
  // anew with each render.
  const reportStep = useStableCallback((current: number) => onStep?.(current));
  useEffect(() => reportStep(step), [reportStep, step]);
  useEffect(() => {
    const behavior = prefersReducedMotion() ? "auto" : "smooth";
    if (frames && !isFull) root.current?.scrollIntoView({ block: "nearest", behavior });
  }, [frames, isFull]);

  const pack = packsByModel[model];
  // Has to stay below the hooks, which React needs in the same order on every render.
  if (hasFailed || !pack) return null;
  const text = say ?? ((written: string) => manualPlainText(model, written));
  const family = familyOf(model);
  const colors = { ...skinCssVars(shownSkin(), family), "--fam": familyColors[family] } as CSSProperties;
  const name = translate("manual.watch");
  const shownStep = frames?.[shown]?.step ?? -1;
  const look = ["hm-player", isFull && "is-full", !isFull && isUpright(pack) && "is-upright"];
  const content = (
    // biome-ignore lint/a11y/useSemanticElements: these are no form fields
    <div
      ref={root}
      className={look.filter(Boolean).join(" ")}
      role="group"
      aria-label={name}
      tabIndex={-1}
      style={colors}
    >
      {isFull && <h3>{text(ex.title)}</h3>}
      <CountLine player={player} model={model} />
      <p className="hm-say">
        {shownStep >= 0 && <b>{shownStep + 1}</b>} {text(ex.steps[Math.max(0, step)]?.say ?? "")}
      </p>
      <PlayedDevice player={player} pack={pack} isFull={isFull} />
      <div className="hm-progress" aria-hidden="true">
        <div style={{ width: `${last > 0 ? (100 * shown) / last : 0}%` }} />
      </div>
      <div className="hm-player-end">
        <PlayerControls player={player} />
        {!isFull && onClose && (
          <button type="button" className="btn" aria-label={translate("common.close")} onClick={onClose}>
            <CloseIcon size={18} />
          </button>
        )}
      </div>
    </div>
  );
  if (!isFull || !onClose) return content;
  return (
    <Sheet open onClose={onClose} title={name} variant="full">
      {content}
    </Sheet>
  );
}
