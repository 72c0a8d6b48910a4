import type { CommandResult } from "../extension.ts";
import type { Ti84Machine } from "../machine.ts";

/** Values by the name that the screen and the VARS menu show. */
export type StatisticValues = Readonly<Record<string, number | undefined>>;

/** `x̄=3`; nothing behind the sign when the value doesn't exist. */
export const statLine = (machine: Ti84Machine, name: string, value: number | undefined): string =>
  `${name}=${value === undefined ? "" : machine.num(value)}`;

export const statLines = (machine: Ti84Machine, values: StatisticValues): string[] =>
  Object.entries(values).map(([name, value]) => statLine(machine, name, value));

/** Replaces the named statistics variables. One without a value is undefined then, not left as it was. */
export function storeStatistics(machine: Ti84Machine, values: StatisticValues): void {
  const stored: Record<string, number> = { ...machine.statv };
  for (const [name, value] of Object.entries(values)) {
    if (value !== undefined && Number.isFinite(value)) stored[name] = value;
    else delete stored[name];
  }
  machine.statv = stored;
}

/** Lines for the history, and the same lines to scroll through. */
export const resultOf = (
  machine: Ti84Machine,
  title: string,
  lines: readonly string[],
  out: readonly string[] = lines,
): CommandResult => ({ out, align: "left", view: () => machine.make("result", title, lines) });
