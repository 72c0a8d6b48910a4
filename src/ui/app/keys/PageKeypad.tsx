import { useSyncExternalStore } from "react";
import { Keypad, type KeypadProps } from "../../../keypad/index.ts";
import type { ActiveCalculator } from "../host/machineHost.ts";
import { useLive } from "../host/useCalculator.ts";
import { useKeys, usePage, useShownCalculator } from "../page.ts";

function armedLayer({ screen }: ActiveCalculator): KeypadProps["layer"] {
  if (screen?.ind.shift) return "shift";
  return screen?.ind.alpha ? "alpha" : undefined;
}

/** A model with two shift keys tells first which of them it was. */
function armedPart({ screen }: ActiveCalculator): number | undefined {
  const part = ["◀", "▶"].indexOf(screen?.ind.extra?.[0] ?? "");
  return part < 0 ? undefined : part;
}

/** Keys of the machine in use. They follow its armed layer and light up for the computer keyboard. */
export function PageKeypad(props: Omit<KeypadProps, "onPress" | "layer" | "part" | "flash" | "haptics">) {
  const { haptics } = usePage().settings.prefs;
  const { pressKey, flashes, keypadProps } = useKeys();
  const { live } = useShownCalculator();
  const layer = useLive(live, armedLayer);
  const part = useLive(live, armedPart);
  const flash = useSyncExternalStore(flashes.subscribe, () => {
    const latest = flashes.current();
    return props.pack.rows.some((row) => row.some((key) => key.id === latest?.id)) ? latest : null;
  });
  return (
    <Keypad
      {...props}
      onPress={pressKey}
      layer={layer}
      part={part}
      flash={flash}
      haptics={haptics}
      rootProps={keypadProps}
    />
  );
}
