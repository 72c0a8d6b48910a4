import type { GraphSpec, Machine } from "../../machines/contract.ts";
import type { Screen } from "../../machines/screen.ts";

/** The calculator in use, as far as a playback needs it. */
export interface PlayedCalculator {
  readonly loadGraph: (spec: GraphSpec) => boolean;
  /** Draws and stores what has been changed without a key. */
  readonly refresh: () => unknown;
  /** Puts another machine in the place of the person's own, which waits as it is until `takeBack`. */
  readonly lend: (machine: Machine) => void;
  readonly takeBack: () => void;
  readonly live: {
    readonly subscribe: (listener: () => void) => () => void;
    readonly current: () => {
      readonly modelId: string;
      readonly machine: Machine | null;
      readonly screen: Screen | null;
      /** Counted up by everything that somebody does to the machine. */
      readonly actions: number;
    };
  };
}

/** The person's calculator as it was before a lesson. It can come back until something but the lesson changes it. */
export class StateBefore {
  private readonly calculator: PlayedCalculator;
  private readonly machine: Machine | null;
  readonly state: string | undefined;
  private actions: number | undefined;

  constructor(calculator: PlayedCalculator) {
    const { machine, actions } = calculator.live.current();
    this.calculator = calculator;
    this.machine = machine;
    this.state = machine?.serialize();
    this.actions = actions;
  }

  get canComeBack(): boolean {
    const { machine, actions } = this.calculator.live.current();
    return machine === this.machine && actions === this.actions;
  }

  /** Something that the lesson does: it can be taken back. */
  include(action: () => void): void {
    const { canComeBack } = this;
    action();
    this.actions = canComeBack ? this.calculator.live.current().actions : undefined;
  }

  comeBack(): void {
    if (this.state === undefined || !this.canComeBack) return;
    // A restored machine would keep a screen open that the lesson has opened.
    this.machine?.reset();
    this.machine?.restore(this.state);
    this.calculator.refresh();
  }
}
