/*
 * Builds the soft keys that clear the sketches or add a tangent or normal. A line key leaves the
 * current mode, makes sure that a Y function is selected and starts a trace. EXE there takes the
 * slope at the traced point, appends a straight segment to the sketches in the graph state and
 * shows the point and slope in a message.
 */
import { raiseCalcError } from "../../../numeric/index.ts";
import { nsDerivative } from "../../natural/builtIns/index.ts";
import type { Point } from "../../screen.ts";
import type { SoftKeyItem } from "../softKeys.ts";
import type { GraphScreen } from "./graphScreen.ts";
import { MessageMode } from "./modes/message.ts";
import { TraceMode } from "./modes/trace.ts";
import { withinTime } from "./plot.ts";

/** Draws a tangent or a normal where EXE is pressed on a curve. */
class TangentMode extends TraceMode {
  private readonly kind: "Tang" | "Norm";

  constructor(screen: GraphScreen, kind: "Tang" | "Norm") {
    super(screen, true);
    this.kind = kind;
  }

  protected override confirm(): void {
    const { screen, kind } = this;
    const { machine, tracer, selected } = screen;
    const { g } = machine;
    if (!selected) return;
    const t = tracer.parameter;
    // Where the curve has no real value this raises DOMAIN, before a slope is sought or a sketch
    // is added.
    const y = selected.exact(t) ?? raiseCalcError("DOMAIN");
    const slope = withinTime(() => nsDerivative(selected.unrounded, t));

    const [x0, y0] = [t.toNumber(), y.toNumber()];
    // A slope of 2 gives a normal with rise -0.5. A slope of 0 gives an infinite one, which the
    // check below turns into a vertical line through x0.
    const rise = kind === "Tang" ? slope : -1 / slope;
    const { xmin, xmax, ymin, ymax } = g.win;
    const at = (x: number): Point => [x, y0 + rise * (x - x0)];
    const ends: readonly Point[] = Number.isFinite(rise)
      ? [at(xmin), at(xmax)]
      : [
          [x0, ymin],
          [x0, ymax],
        ];
    g.sketches = [...g.sketches, { id: kind, color: "black", segments: [ends] }];
    screen.enterMode(
      new MessageMode(screen, [`X=${machine.numD(t)}  Y=${machine.numD(y)}`, `dy/dx=${machine.num(slope)}`]),
    );
  }
}

function startTangent(screen: GraphScreen, kind: "Tang" | "Norm"): void {
  if (screen.yFunctions.length === 0) return;
  // Up and down keep this trace among the Y functions, so it has to begin on one.
  if (screen.selected?.type !== "Y") screen.cycle(1, true);
  screen.enterMode(new TangentMode(screen, kind));
}

export const sketchItems = (screen: GraphScreen): SoftKeyItem[] => [
  {
    label: "Cls",
    run: () => {
      screen.leaveMode();
      screen.machine.g.sketches = [];
    },
  },
  ...(["Tang", "Norm"] as const).map((kind) => ({
    label: kind,
    run: () => {
      screen.leaveMode();
      startTangent(screen, kind);
    },
  })),
];
