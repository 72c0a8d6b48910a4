import { languages } from "../../locales/languages.ts";
import { inOwnDirection } from "./direction.ts";

export type LanguageTable = Readonly<Record<string, string>>;

export type MessageParams = Readonly<Record<string, string | number>>;

function isRightToLeft(code: string): boolean {
  return languages.some((language) => language.code === code && language.rtl);
}

/** With the marks and blanks that a language needs on a screen and nobody should have to type into a table. */
async function prepareTable(code: string, table: LanguageTable): Promise<LanguageTable> {
  const { rtl, spacedMarks } = languages.find((language) => language.code === code) ?? {};
  if (!rtl && !spacedMarks) return table;
  const { isolateNotation, keepMarks } = await import("./notation.ts");
  const prepare = rtl ? isolateNotation : keepMarks;
  return Object.fromEntries(Object.entries(table).map(([key, text]) => [key, prepare(text)]));
}

/** Fills placeholders. In a right-to-left text each value keeps the direction of its own first letter. */
export function fillText(text: string, params: MessageParams, code: string): string {
  const write = isRightToLeft(code) ? inOwnDirection : String;
  return text.replace(/\{([A-Za-z0-9_]+)\}/g, (written, name: string) =>
    Object.hasOwn(params, name) ? write(String(params[name])) : written,
  );
}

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
      .then((table) => prepareTable(code, table))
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
