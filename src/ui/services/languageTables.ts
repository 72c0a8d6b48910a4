export type LanguageTable = Readonly<Record<string, string>>;

/** The texts of one subject, a table a language, each fetched when it is first needed. */
export class LanguageTables {
  private readonly tables = new Map<string, LanguageTable>();
  private readonly loading = new Map<string, Promise<void>>();

  constructor(
    private readonly loaderOf: (code: string) => (() => Promise<LanguageTable>) | undefined,
    private readonly onArrival: (code: string, table: LanguageTable) => void,
  ) {}

  get(code: string): LanguageTable | undefined {
    return this.tables.get(code);
  }

  /** Fetches a language's table once; never rejects, and a failed fetch is tried again the next time. */
  load(code: string): Promise<void> {
    if (this.tables.has(code)) return Promise.resolve();
    const inFlight = this.loading.get(code);
    if (inFlight) return inFlight;
    const load = this.loaderOf(code);
    if (!load) return Promise.resolve();
    const request = load()
      .then((table) => {
        this.tables.set(code, table);
        this.onArrival(code, table);
      })
      .catch(() => {})
      .finally(() => this.loading.delete(code));
    this.loading.set(code, request);
    return request;
  }
}
