/** Makes the on-screen keypad light a key; a new `n` makes every request a new one. */
export interface FlashRequest {
  readonly id: string;
  readonly n: number;
}

/** The latest request, which only the keypad with that key follows: a typed key draws nothing else again. */
export class KeyFlashes {
  private readonly listeners = new Set<() => void>();
  private latest: FlashRequest | null = null;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  readonly current = (): FlashRequest | null => this.latest;

  readonly flash = (id: string): void => {
    this.latest = { id, n: (this.latest?.n ?? 0) + 1 };
    for (const listener of [...this.listeners]) listener();
  };
}
