import type { Alternative, StatSample } from "../../../numeric/index.ts";
import { Ti84Error } from "../errors.ts";
import type { Ti84Machine } from "../machine.ts";
import { wizardValue } from "../screens/formFields.ts";
import { tokenizeEntry } from "../tokens.ts";
import { optionalFrequencies, textNumbers } from "./data.ts";

export const alternatives: readonly Alternative[] = ["ne", "lt", "gt"];

/** What a test reads from its form. */
export class TestContext {
  readonly machine: Ti84Machine;
  /** Lists were chosen, not summary numbers; so it is for tests without the choice. */
  readonly data: boolean;
  readonly alt: Alternative;
  readonly pooled: boolean;
  private readonly memory: string;

  constructor(machine: Ti84Machine, memory: string) {
    this.machine = machine;
    this.memory = memory;
    this.data = this.raw("inpt") !== "1";
    this.alt = alternatives[Number(this.raw("alt"))] ?? "ne";
    this.pooled = this.raw("pooled") === "1";
  }

  /** A row's text as typed. */
  raw(id: string): string {
    return wizardValue(this.machine, this.memory, id);
  }

  /** A row's number. */
  n(id: string): number {
    const text = this.raw(id);
    if (text === "") throw new Ti84Error("ARGUMENT");
    return this.machine.evalNum(tokenizeEntry(text));
  }

  /** A row's list. */
  l(id: string): number[] {
    return textNumbers(this.machine, this.raw(id));
  }

  /** A row's frequencies for `count` values. */
  f(id: string, count: number): number[] | undefined {
    return optionalFrequencies(this.machine, tokenizeEntry(this.raw(id)), count);
  }

  private listSample(listId: string, frequencyId: string): StatSample {
    const data = this.l(listId);
    const freq = this.f(frequencyId, data.length);
    return freq ? { data, freq } : { data };
  }

  /** The sample of a test that has one. */
  sample(needsDeviation = false): StatSample {
    if (this.data) return this.listSample("list", "freq");
    return { xbar: this.n("xbar"), n: this.n("n"), ...(needsDeviation && { sx: this.n("sx") }) };
  }

  /** Both samples of a test that compares two; one that compares only deviations has no rows for the means. */
  samples(given: "means" | "deviations" | "both"): [StatSample, StatSample] {
    const sample = (which: 1 | 2): StatSample => {
      if (this.data) return this.listSample(`l${which}`, `f${which}`);
      return {
        xbar: given === "deviations" ? 0 : this.n(`x${which}`),
        n: this.n(`n${which}`),
        ...(given !== "means" && { sx: this.n(`sx${which}`) }),
      };
    };
    return [sample(1), sample(2)];
  }
}
