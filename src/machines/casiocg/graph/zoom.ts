/*
 * Builds the zoom soft keys, which change the window at once, enter a pointer mode or open the
 * factor list. The zooms computed here go through zoomTo, which remembers the window for PRE and
 * ORIG. The two ways back use moveWindow instead, so that they don't count as zooms themselves,
 * and look after those remembered windows on their own.
 */
import { expectReal, raiseCalcError } from "../../../numeric/index.ts";
import type { CasioCgMachine } from "../machine.ts";
import type { SoftKeyItem } from "../softKeys.ts";
import { ParameterList } from "../views/parameterList.ts";
import type { GraphScreen } from "./graphScreen.ts";
import { BoxMode, ScaleMode } from "./modes/pointer.ts";
import { withinTime } from "./plot.ts";
import { round12, X_DOTS, Y_DOTS } from "./window.ts";

function openFactor(machine: CasioCgMachine): void {
  const row = (label: string, name: "x" | "y") => ({
    label,
    value: machine.num(machine.g.factor[name]),
    set: (value: Parameters<typeof expectReal>[0]) => {
      const factor = expectReal(value).toNumber();
      // Written as a negation so that NaN is refused along with 0 and negative factors.
      if (!(factor > 0)) raiseCalcError("DOMAIN");
      machine.g.factor = { ...machine.g.factor, [name]: factor };
    },
  });
  machine.push(
    new ParameterList(machine, { title: "Factor", rows: () => [row("Xfact", "x"), row("Yfact", "y")] }),
  );
}

/** Fits the height to the y functions. */
function zoomAuto({ machine, yFunctions }: GraphScreen): void {
  const { xmin, xmax } = machine.g.win;
  let [lowest, highest] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
  withinTime(() => {
    for (const { f } of yFunctions) {
      for (let i = 0; i <= X_DOTS; i++) {
        const y = f(xmin + (i * (xmax - xmin)) / X_DOTS);
        // Gaps and infinities are passed over; a single NaN would stick in Math.min and Math.max
        // and spoil both bounds.
        if (!Number.isFinite(y)) continue;
        lowest = Math.min(lowest, y);
        highest = Math.max(highest, y);
      }
    }
  });
  // The starting infinities are still in place when no function gave a finite value; the window
  // then stays as it is.
  if (lowest > highest) return;
  const [ymin, ymax] = [round12(lowest), round12(highest)];
  // A constant curve would give a window without height, so y = 2 is shown from 1 to 3.
  machine.g.zoomTo(ymin === ymax ? { ymin: ymin - 1, ymax: ymax + 1 } : { ymin, ymax });
}

function zoomOriginal({ machine: { g } }: GraphScreen): void {
  if (!g.orig) return;
  g.moveWindow(g.orig);
  // ORIG is used up here, and the next zoom sets it again from the window it starts in.
  g.orig = undefined;
}

/** One unit as long on the x axis as on the y axis. */
function zoomSquare({ machine: { g } }: GraphScreen): void {
  const { xmin, xmax, ymin, ymax } = g.win;
  const centre = (xmin + xmax) / 2;
  // The height of one dot times the dots across gives the width: from -3.1 to 3.1 that is 6.2 /
  // 186 * 378 / 2 = 6.3 on either side of the centre.
  const half = (((ymax - ymin) / Y_DOTS) * X_DOTS) / 2;
  g.zoomTo({ xmin: round12(centre - half), xmax: round12(centre + half) });
}

/** One dot for each whole number. */
function zoomInteger({ machine: { g } }: GraphScreen): void {
  const { xmin, xmax, ymin, ymax } = g.win;
  // Whole centres and even dot counts make the bounds whole too: a centre at 0 gives -189 to 189
  // and -93 to 93.
  const [x, y] = [Math.round((xmin + xmax) / 2), Math.round((ymin + ymax) / 2)];
  g.zoomTo({ xmin: x - X_DOTS / 2, xmax: x + X_DOTS / 2, ymin: y - Y_DOTS / 2, ymax: y + Y_DOTS / 2 });
}

function zoomPrevious({ machine: { g } }: GraphScreen): void {
  if (!g.prev) return;
  const { win } = g;
  g.moveWindow(g.prev);
  // The two windows change places, so a second PRE undoes the first.
  g.prev = win;
}

const zooms: readonly (readonly [label: string, run: (screen: GraphScreen) => void])[] = [
  ["BOX", (screen) => screen.enterMode(new BoxMode(screen))],
  ["FACT", ({ machine }) => openFactor(machine)],
  ["IN", (screen) => screen.enterMode(new ScaleMode(screen, "in"))],
  ["OUT", (screen) => screen.enterMode(new ScaleMode(screen, "out"))],
  ["AUTO", zoomAuto],
  ["ORIG", zoomOriginal],
  ["SQR", zoomSquare],
  ["INTG", zoomInteger],
  ["PRE", zoomPrevious],
];

export const zoomItems = (screen: GraphScreen): SoftKeyItem[] =>
  zooms.map(([label, run]) => ({
    label,
    run: () => {
      // This has to come before run, or it would end the mode that BOX, IN or OUT has just
      // entered.
      screen.leaveMode();
      run(screen);
    },
  }));
