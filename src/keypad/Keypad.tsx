/*
 * Draws the keys of a pack at a given size and turns pointer, keyboard and focus events into
 * presses and moves of the focus. Geometry and metrics are worked out together and shared by the
 * buttons, the arrow pad and the keyboard navigation. Elements are found again by their data-key
 * attribute, both for the flash and for the focus. The spoken names come from a part loaded on
 * demand, and until it is there the printed labels serve as names and arrow keys don't move the
 * focus.
 */
import {
  type CSSProperties,
  type FocusEvent,
  type HTMLAttributes,
  type KeyboardEvent,
  memo,
  useCallback,
  useDeferredValue,
  useEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import type { KeyLayer, ModelPack } from "../packs/pack.ts";
import { onDemand, usePart } from "../ui/page/index.ts";
import { hapticTick } from "../ui/services/haptics.ts";
import { translate, useLanguage } from "../ui/services/translation.ts";
import { DirectionPad } from "./DirectionPad.tsx";
import { chooseKeypadGeometry, keypadGeometry } from "./geometry.ts";
import { KeyButton } from "./KeyButton.tsx";
import { discBox, type KeypadMetrics, keypadMetrics } from "./keyMetrics.ts";

const flashTime = 110;

const spokenKeys = onDemand(() => import("./spoken/index.ts"));

/** One part of a keypad that is drawn in several places. */
export interface KeypadSectionOptions {
  readonly id: string;
  readonly label: string;
  readonly cellMax: number;
}

export interface KeypadProps {
  readonly pack: ModelPack;
  readonly width: number;
  readonly height: number;
  readonly onPress: (id: string) => void;
  /** The layer that the machine has armed. */
  readonly layer?: KeyLayer;
  /** Which half of the shift legends that is, on a model with two shift keys. */
  readonly part?: number;
  /** Lights a key; every new record lights it again. */
  readonly flash?: { readonly id: string; readonly n: number } | null;
  readonly haptics?: boolean;
  readonly rootProps?: HTMLAttributes<HTMLDivElement>;
  readonly section?: KeypadSectionOptions;
}

/**
 * The event may come from an element inside the button, so the search goes upwards; outside a key
 * the result is undefined.
 */
function keyOf(target: EventTarget): string | undefined {
  return target instanceof Element ? target.closest<HTMLElement>("[data-key]")?.dataset.key : undefined;
}

/**
 * Ids go into a selector and are escaped for it: "2nd" becomes "\32 nd", which the selector reads
 * as "2nd" again.
 */
function findKeyElement(root: HTMLElement | null, id: string): HTMLElement | null | undefined {
  return root?.querySelector<HTMLElement>(`[data-key="${CSS.escape(id)}"]`);
}

function useDrawnKeys({ pack, width, height, section }: KeypadProps) {
  // Only these two values of the section count for the drawing, so a caller may pass a new section
  // object on each render without a new layout.
  const isSection = section !== undefined;
  const cellMax = section?.cellMax;
  return useMemo(() => {
    // A section has a fixed arrangement, while a whole keypad chooses one by its proportions. The
    // lower bound of 1 avoids a division by zero before the height is known.
    const geometry = isSection
      ? keypadGeometry(pack, false, 1)
      : chooseKeypadGeometry(pack, width / Math.max(1, height));
    const metrics = keypadMetrics(geometry, width, height, cellMax);
    const dpad = pack.dpad && geometry.dpad && { ids: pack.dpad, disc: discBox(geometry.dpad, metrics) };
    return { keys: geometry.keys, metrics, dpad };
  }, [pack, width, height, isSection, cellMax]);
}

function sharedSizes({ gap, legendFont }: KeypadMetrics): CSSProperties {
  const styles = {
    "--key-gap": `${gap}px`,
    "--key-legend-font": `${legendFont}px`,
  };
  return styles as CSSProperties;
}

/** Gives a key pressed elsewhere the pressed look for a moment. */
function useFlash(root: React.RefObject<HTMLElement | null>, flash: KeypadProps["flash"]): void {
  // The effect depends on the record itself and not on its id, so a new record for the same key
  // starts the time afresh.
  useEffect(() => {
    const key = flash && findKeyElement(root.current, flash.id);
    if (!key) return;
    const end = () => key.classList.remove("is-down");
    key.classList.add("is-down");
    const timer = setTimeout(end, flashTime);
    // A new flash or an unmount within the 110 ms must also take the class off, or the earlier key
    // would stay down.
    return () => {
      clearTimeout(timer);
      end();
    };
  }, [root, flash]);
}

/** Draws a pack's keys and reports which of them are pressed. */
export const Keypad = memo(function Keypad(props: KeypadProps) {
  const { pack, onPress, layer, part, flash, haptics, rootProps = {}, section } = props;
  useLanguage();
  const root = useRef<HTMLDivElement>(null);
  const drawn = useDrawnKeys(props);
  const { keys, metrics, dpad } = drawn;
  useFlash(root, flash);

  // The picture of the key that arms a layer doesn't wait for the words of all others.
  const heardLayer = useDeferredValue(layer);
  const spoken = usePart(spokenKeys);

  const [focusedKey, setFocusedKey] = useState<string>();
  // The grid keys come first and the arrows last, so the first grid key is the tab stop until a
  // key has had the focus.
  const ids = [...keys.map(({ key }) => key.id), ...Object.values(dpad?.ids ?? {})];
  // After a change of pack the focused key may no longer exist; falling back to the first one
  // keeps the keypad reachable with Tab.
  const tabStop = ids.find((id) => id === focusedKey) ?? ids[0];

  // The ref lets press keep one identity for good and still call the newest onPress; otherwise
  // each new callback would redraw every memoized key.
  const latest = useRef({ onPress, haptics });
  latest.current = { onPress, haptics };
  const press = useCallback((id: string, byPointer: boolean) => {
    // Haptics are on unless they are set to false, and a press from the keyboard gives no tick.
    if (byPointer && latest.current.haptics !== false) hapticTick();
    latest.current.onPress(id);
  }, []);

  const onFocus = (event: FocusEvent<HTMLDivElement>) => {
    const id = keyOf(event.target);
    if (id !== undefined) setFocusedKey(id);
    rootProps.onFocus?.(event);
  };
  const onKeyDown = (event: KeyboardEvent<HTMLDivElement>) => {
    rootProps.onKeyDown?.(event);
    const id = keyOf(event.target);
    // Combinations with Alt, Ctrl or Meta are left to the browser and the page.
    if (id === undefined || event.altKey || event.ctrlKey || event.metaKey) return;
    if (!spoken?.isNavigationKey(event.key)) return;
    // The event is used up even where there is no next key, so an arrow at the edge doesn't scroll
    // the page.
    event.preventDefault();
    event.stopPropagation();
    const next = spoken.nextKey(drawn, id, event.key);
    if (next === undefined) return;
    setFocusedKey(next);
    findKeyElement(root.current, next)?.focus();
  };

  // rootProps come first so that the keypad's own attributes win; class, style and the two
  // handlers are merged instead. On a model with two shift keys both have the same style, so
  // isArmed compares the part as well.
  return (
    // biome-ignore lint/a11y/useSemanticElements: the keys are no form fields
    <div
      {...rootProps}
      ref={root}
      role="group"
      aria-label={section?.label ?? translate("a11y.keypad")}
      className={`keypad ${rootProps.className ?? ""}`.trim()}
      dir="ltr"
      data-layer={layer}
      data-family={pack.family}
      data-section={section?.id}
      style={{ ...rootProps.style, width: props.width, height: props.height, ...sharedSizes(metrics) }}
      onFocus={onFocus}
      onKeyDown={onKeyDown}
    >
      {keys.map((placed) => (
        <KeyButton
          key={placed.key.id}
          placed={placed}
          metrics={metrics}
          alphaBelow={pack.family === "hp"}
          name={spoken?.keyName(placed.key) ?? placed.key.label}
          description={spoken?.legendOnLayer(placed.key, heardLayer, part)}
          isTabStop={placed.key.id === tabStop}
          isArmed={
            /^(shift|alpha)$/.test(placed.key.style ?? "")
              ? placed.key.style === layer && pack.keyInfo?.prefixes[placed.key.id]?.part === part
              : undefined
          }
          press={press}
        />
      ))}
      {dpad && (
        <DirectionPad
          dpad={dpad.ids}
          disc={dpad.disc}
          tabStop={tabStop}
          nameOf={spoken?.arrowName}
          press={press}
        />
      )}
    </div>
  );
});
