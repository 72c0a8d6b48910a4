/*
 * Draws the arrow keys of a pack as four buttons on one disc. DirectionPad goes through the
 * directions in a fixed order and gives each part the pack's key id, which is what a press
 * reports. The state stays with the caller, which says where the disc lies and which key Tab
 * reaches.
 */
import type { Dpad } from "../packs/pack.ts";
import type { PixelRect } from "./keyMetrics.ts";
import { useKeyPress } from "./useKeyPress.ts";

/** Clockwise from the top, which is also the order of the focus. */
export const directions = ["up", "right", "down", "left"] as const;
export type Direction = (typeof directions)[number];

interface PartProps {
  readonly direction: Direction;
  readonly name: string;
  readonly id: string;
  /**
   * Tab stops at one key of the whole keypad, so the parts that aren't it get tabIndex -1 and are
   * focused from code.
   */
  readonly isTabStop: boolean;
  readonly press: (id: string, byPointer: boolean) => void;
}

function DirectionPart({ direction, name, id, isTabStop, press }: PartProps) {
  // The arrows repeat while held, whatever ids the pack gives them.
  const handlers = useKeyPress(id, true, press);
  return (
    <button
      type="button"
      className={`dpad-part ${direction}`}
      data-key={id}
      aria-label={name}
      tabIndex={isTabStop ? 0 : -1}
      {...handlers}
    >
      <span className="key-cap dpad-arrow" aria-hidden="true">
        <svg viewBox="0 0 24 24" aria-hidden="true">
          <path d="M5 16 L12 8 L19 16" />
        </svg>
      </span>
    </button>
  );
}

export interface DirectionPadProps {
  readonly dpad: Dpad;
  readonly disc: PixelRect;
  readonly tabStop: string | undefined;
  /**
   * While this is undefined, the bare direction such as "up" is the spoken name.
   */
  readonly nameOf: ((direction: Direction) => string) | undefined;
  readonly press: (id: string, byPointer: boolean) => void;
}

/** The four arrow keys as sectors of one disc, around a hub that presses nothing. */
export function DirectionPad({ dpad, disc, tabStop, nameOf, press }: DirectionPadProps) {
  return (
    <div className="dpad" style={disc}>
      {directions.map((direction) => (
        <DirectionPart
          key={direction}
          direction={direction}
          name={nameOf?.(direction) ?? direction}
          id={dpad[direction]}
          isTabStop={dpad[direction] === tabStop}
          press={press}
        />
      ))}
      <span className="dpad-hub" aria-hidden="true" />
    </div>
  );
}
