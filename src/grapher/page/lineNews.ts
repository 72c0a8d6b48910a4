import { typingPause } from "../../ui/page/useAnnouncement.tsx";

/** What has turned out to be wrong in lines, until somebody stops typing and hears one of it. */
export class LineNews {
  readonly #announce: (text: string) => void;
  readonly #problems = new Map<string, string>();
  #typedLine: string | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(announce: (text: string) => void) {
    this.#announce = announce;
  }

  /** A line says something else about itself now, or nothing any more. */
  readonly report = (id: string, problem: string, isTyped: boolean): void => {
    this.#problems.delete(id);
    if (problem !== "") this.#problems.set(id, problem);
    if (isTyped) this.#typedLine = id;
    // A slider that plays changes its own line without end.
    if (problem === "" && !isTyped) return;
    clearTimeout(this.#timer);
    this.#timer = setTimeout(() => this.#speak(), typingPause);
  };

  #speak(): void {
    const [first] = this.#problems.values();
    // One cause can have problems in many lines.
    const problem = this.#problems.get(this.#typedLine ?? "") ?? first;
    this.#problems.clear();
    if (problem !== undefined) this.#announce(problem);
  }
}
