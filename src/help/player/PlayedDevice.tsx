/*
 * Draws a model's display above or beside its keypad and lets a pointer act out the presses. The
 * measured room gives one width, from which the display and the keypad both take their size. The
 * player's `shown` frame decides the display, the marked key and the flash, while its `aim` frame
 * decides where the pointer heads. Key positions are read from the drawn keypad, so they have to
 * be measured again whenever its width changes.
 */
import { type CSSProperties, type RefObject, useLayoutEffect, useRef, useState } from "react";
import { chooseKeypadGeometry, Keypad, keypadAspect } from "../../keypad/index.ts";
import type { ModelPack } from "../../packs/pack.ts";
import { DemoPointer, prefersReducedMotion, type Size, useElementSize } from "../../ui/display/index.ts";
import { isCoarsePointer } from "../../ui/services/coarsePointer.ts";
import { bezelAspect, DisplayBezel } from "./DisplayBezel.tsx";
import { PLAY_SPEEDS, type Player } from "./usePlayer.ts";

/**
 * Width divided by height, as are all aspects here: a keypad 260 wide would be about 419 high. It
 * is a wish; the real aspect is read back from the geometry that was chosen.
 */
const wantedKeypadAspect = 0.62;
/** What the device's body adds to the width of its display. */
const bodyWidth = 32;

const keysAspectOf = (pack: ModelPack): number =>
  keypadAspect(chooseKeypadGeometry(pack, wantedKeypadAspect));

/** Its keys stand above each other rather than side by side. */
export const isUpright = (pack: ModelPack): boolean => keysAspectOf(pack) <= 1;

/** On a phone held sideways the keys have their place beside the display. */
const isSideways = (room: Size): boolean => room.w > room.h;

/** The width that the display and the keypad share. */
function deviceWidth(pack: ModelPack, keysAspect: number, room: Size, isFull: boolean): number {
  // A room that isn't measured yet is 0 by 0 and so not sideways. Half the width goes to each
  // part, and the height limits the keys: a room of 800 by 360 with an aspect of 0.62 gives the
  // smallest of 367, 208.3 and 400, thus 208.
  if (isFull && isSideways(room)) {
    return Math.floor(Math.min((room.w - 66) / 2, (room.h - 24) * keysAspect, 400));
  }
  // Before measuring, 292 stands in for the room, which leaves 260 beside the body. Wide keypads
  // may grow to 400, upright ones to 260.
  if (!isFull) return Math.max(180, Math.min(keysAspect > 1 ? 400 : 260, (room.w || 292) - bodyWidth));
  if (room.w === 0) return 300;
  // Display and keypad stand above each other, so their heights, width / aspect each, must fit
  // together. With 700 of height and aspects of 2 and 0.62, 654 / (0.5 + 1.613) gives about 309.
  const byHeight = (room.h - 46) / (1 / bezelAspect(pack) + 1 / keysAspect);
  return Math.max(180, Math.floor(Math.min(room.w - 24, byHeight, 560)));
}

interface Spot {
  readonly x: number;
  readonly y: number;
}

/**
 * Measured from the keypad's own corner, since the pointer is drawn inside it. Without a key, or
 * when the key isn't drawn, the pointer waits near the lower right.
 */
function spotOf(keypad: HTMLElement, key: string | undefined): Spot {
  const box = keypad.getBoundingClientRect();
  const element = key === undefined ? null : keypad.querySelector(`[data-key="${CSS.escape(key)}"]`);
  const cap = (element?.querySelector(".key-cap") ?? element)?.getBoundingClientRect();
  if (!cap) return { x: 0.8 * box.width, y: 0.97 * box.height };
  return { x: cap.left + cap.width / 2 - box.left, y: cap.top + 0.55 * cap.height - box.top };
}

interface PointerProps {
  readonly player: Player;
  readonly keypad: RefObject<HTMLElement | null>;
  readonly width: number;
}

/** Heads for the key that comes next. */
function PlayerPointer({ player, keypad, width }: PointerProps) {
  const { frames, aim, shown, isPlaying, speed } = player;
  const [place, setPlace] = useState<{ spot: Spot; isFirst: boolean }>();
  // Frame 0 has no key, so the pointer rests in its waiting place until `aim` moves on.
  const key = frames?.[aim]?.key;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a keypad of another size has its keys elsewhere
  useLayoutEffect(() => {
    if (!keypad.current) return;
    const spot = spotOf(keypad.current, key);
    // The first place is taken at once, with a move time of 0; there is no earlier place to travel
    // from.
    setPlace((last) => ({ spot, isFirst: last === undefined }));
  }, [keypad, key, aim, width]);
  if (!place) return null;
  // Must match the time that usePlayer waits before it shows the aimed frame, or the key would
  // react before or after the pointer arrives. The 300 is for steps by hand.
  const move = isPlaying ? PLAY_SPEEDS[speed].move : 300;
  return (
    <DemoPointer
      {...place.spot}
      scale={Math.max(0.7, width / 300)}
      move={place.isFirst || prefersReducedMotion() ? 0 : move}
      tap={frames?.[shown]?.key === undefined ? 0 : shown}
      finger={isCoarsePointer()}
    />
  );
}

function useMarkedKey(keypad: RefObject<HTMLElement | null>, key: string | undefined, shown: number): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same key may be pressed twice
  useLayoutEffect(() => {
    if (key === undefined) return;
    const element = keypad.current?.querySelector(`[data-key="${CSS.escape(key)}"]`);
    element?.classList.add("hm-hit");
    // Takes the mark from the same element that got it, before the next key is marked.
    return () => element?.classList.remove("hm-hit");
  }, [keypad, key, shown]);
}

interface PlayedDeviceProps {
  readonly player: Player;
  readonly pack: ModelPack;
  readonly isFull: boolean;
}

/**
 * The keypad is inert, and its display comes from frames, so a press has nothing to do.
 */
const ignorePress = () => {};

/** The model's display and keys, which only the player presses. */
export function PlayedDevice({ player, pack, isFull }: PlayedDeviceProps) {
  const room = useRef<HTMLDivElement>(null);
  const keypad = useRef<HTMLDivElement>(null);
  const { frames, shown, screen } = player;
  const size = useElementSize(room);
  const keysAspect = keysAspectOf(pack);
  const width = deviceWidth(pack, keysAspect, size, isFull);
  const height = Math.round(width / keysAspect);
  const key = frames?.[shown]?.key;
  useMarkedKey(keypad, key, shown);
  const ind = screen?.ind;
  // Beside each other, the two parts need more than one shared width, so the body gets no width
  // here.
  const isBeside = isFull && isSideways(size);
  const body: CSSProperties = { width: isBeside ? undefined : width + bodyWidth };
  return (
    <div ref={room} className="hm-device-room">
      <div className={`hm-device-body${isBeside ? " is-beside" : ""}`} style={body}>
        <DisplayBezel screen={screen} pack={pack} max={width} />
        <div ref={keypad} className="hm-keypad" aria-hidden="true" inert style={{ width, height }}>
          <Keypad
            pack={pack}
            width={width}
            height={height}
            onPress={ignorePress}
            layer={ind?.shift ? "shift" : ind?.alpha ? "alpha" : undefined}
            flash={key === undefined ? null : { id: key, n: shown }}
            haptics={false}
          />
          {frames && <PlayerPointer player={player} keypad={keypad} width={width} />}
        </div>
      </div>
    </div>
  );
}
