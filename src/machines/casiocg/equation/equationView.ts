/*
 * Shows the first screen of Equation and opens a grid or the solver from its soft keys. SIMUL and
 * POLY lead to a second row of keys with the sizes 2 to 6, and the chosen size goes to the opening
 * function.
 */
import type { Screen } from "../../screen.ts";
import type { CasioCgMachine } from "../machine.ts";
import { type SoftKeyItem, softKeyBar } from "../softKeys.ts";
import { CgView } from "../views/cgView.ts";
import { openPolynomial, openSimultaneous } from "./coefficients.ts";
import { openSolver } from "./solver.ts";

const sizes = [2, 3, 4, 5, 6] as const;

/** Chooses the kind of equation: the first screen of Equation. */
export class EquationView extends CgView {
  private readonly machine: CasioCgMachine;

  constructor(machine: CasioCgMachine) {
    super();
    this.machine = machine;
    // Comes after the assignment, because showKeys reads this.machine.
    this.showKeys();
  }

  private showKeys(): void {
    const { machine } = this;
    const sized = (open: (machine: CasioCgMachine, size: number) => void): SoftKeyItem[] =>
      sizes.map((size) => ({
        label: String(size),
        run: () => {
          // Puts the first row of keys back before the grid covers this view, so closing the grid
          // doesn't return to the sizes.
          this.showKeys();
          open(machine, size);
        },
      }));
    this.bar = softKeyBar([
      { label: "SIMUL", sub: sized(openSimultaneous) },
      { label: "POLY", sub: sized(openPolynomial) },
      { label: "SOLVER", run: () => openSolver(machine) },
    ]);
  }

  key(): void {}

  screen(): Screen {
    const lines = ["Equation", "F1:Simultaneous", "F2:Polynomial", "F3:Solver"].map((text) => ({ text }));
    return { kind: "text", ind: this.machine.indicators(), lines };
  }
}
