import { RplError, rplRaise } from "../objects/errors.ts";
import type { Directory, RplObject } from "../objects/objects.ts";
import { checkSize } from "../objects/size.ts";

export type Variables = Map<string, RplObject>;

/** A directory of its own, so that storing into one never changes the other. */
const copyDirectory = ({ v }: Directory): Directory => ({
  t: "dir",
  v: new Map([...v].map(([name, object]) => [name, object.t === "dir" ? copyDirectory(object) : object])),
});

/** An object as a variable keeps it, or hands it out. */
export const copyOf = (object: RplObject): RplObject =>
  object.t === "dir" ? copyDirectory(checkSize(object)) : object;

const MOST_PATH = 100;

/** The tree of global variables and the place in it. */
export class Directories {
  readonly home: Variables;
  private names: readonly string[] = [];

  constructor(home: Variables = new Map()) {
    this.home = home;
  }

  /** The directories from HOME to the current one. */
  get path(): readonly string[] {
    return this.names;
  }

  /** Goes as far as the directories exist. */
  setPath(names: readonly string[]): void {
    this.names = names;
    this.names = names.slice(0, this.chain().length - 1);
  }

  /** The variables of HOME, and of each directory down to the current one. */
  private chain(): Variables[] {
    const chain = [this.home];
    for (const name of this.names) {
      const inside = chain.at(-1)!.get(name);
      if (inside?.t !== "dir") break;
      chain.push(inside.v);
    }
    return chain;
  }

  get current(): Variables {
    return this.chain().at(-1)!;
  }

  /** The value in the nearest directory that has the name, and the path to that directory. */
  find(name: string): { readonly value: RplObject; readonly path: readonly string[] } | undefined {
    const chain = this.chain();
    for (let place = chain.length - 1; place >= 0; place--) {
      const value = chain[place]!.get(name);
      if (value) return { value, path: this.names.slice(0, place) };
    }
    return undefined;
  }

  store(name: string, object: RplObject): void {
    const { current } = this;
    if (current.get(name)?.t === "dir") throw new RplError("Directory Not Allowed");
    current.set(name, copyOf(object));
  }

  create(name: string): void {
    const { current } = this;
    if (current.has(name)) throw new RplError("Illegal Name");
    if (this.names.length >= MOST_PATH) rplRaise("Insufficient Memory");
    current.set(name, { t: "dir", v: new Map() });
  }
}
