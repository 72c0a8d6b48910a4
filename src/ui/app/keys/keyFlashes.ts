import { Listeners } from "../../../base/listeners.ts";

/** Makes the on-screen keypad light a key; a new `n` makes every request a new one. */
export interface FlashRequest {
  readonly id: string;
  readonly n: number;
}

/** The latest request, which only the keypad with that key follows: a typed key draws nothing else again. */
export class KeyFlashes {
  private readonly listeners = new Listeners();
  private latest: FlashRequest | null = null;

  readonly subscribe = this.listeners.add;

  readonly current = (): FlashRequest | null => this.latest;

  readonly flash = (id: string): void => {
    this.latest = { id, n: (this.latest?.n ?? 0) + 1 };
    this.listeners.call();
  };
}
