/** Those who want to hear of a change. */
export class Listeners<News extends readonly unknown[] = []> {
  private readonly all = new Set<(...news: News) => void>();

  /** Answers the function that ends this. */
  readonly add = (listener: (...news: News) => void): (() => void) => {
    this.all.add(listener);
    return () => {
      this.all.delete(listener);
    };
  };

  /** One that ends itself or another meanwhile disturbs nobody. */
  call(...news: News): void {
    for (const listener of [...this.all]) listener(...news);
  }
}
