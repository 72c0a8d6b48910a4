import type { TypedKey } from "../keys/computerKeys.ts";

/** Names of functions, and of the one constant that some of these models have. */
const names = "sin sen cos tan tg ln log lg exp abs sqrt pi".split(" ");

/** Nobody who spells a name waits so long for its next letter: l for the logarithm, and then n for its sign. */
const longestPause = 1000;

/**
 * Models that show one number have a shortcut on many letters, and their functions follow the number: ln would take a
 * logarithm and then change its sign. Each letter acts at once; where a name comes of them, all that they did is undone.
 */
export class RefusedNames {
  private readonly keyOfPi: readonly string[] | undefined;
  private readonly remember: () => () => void;
  private word = "";
  private lastTime = 0;
  private undo = () => {};
  /** Letters without a key, which are only told when no name comes of them. */
  private keyless: readonly TypedKey[] = [];

  /** `remember` answers what puts the calculator back into its present state. */
  constructor(keyOfPi: readonly string[] | undefined, remember: () => () => void) {
    this.keyOfPi = keyOfPi;
    this.remember = remember;
  }

  /**
   * What to press now that the key has been typed. `isArmed`: a layer is on, in which no name begins. On some models the
   * first letter of sin is a shift key, behind which the next one still belongs to the name.
   */
  read(key: TypedKey, isArmed: boolean): readonly TypedKey[] {
    if (isArmed && !this.word) return [key];
    const time = Date.now();
    const isLate = this.word !== "" && time - this.lastTime > longestPause;
    this.lastTime = time;
    if (isLate) return [...this.end(), ...this.read(key, false)];
    const spelled = this.word + key.sign.toLowerCase();
    if (!names.some((name) => name.startsWith(spelled)))
      return this.word ? [...this.end(), ...this.read(key, false)] : [key];
    if (!this.word) this.undo = this.remember();
    this.word = spelled;
    if (names.includes(spelled)) {
      this.undo();
      this.end();
      return [{ sign: spelled, ids: spelled === "pi" ? this.keyOfPi : undefined }];
    }
    if (key.ids) return [key];
    this.keyless = [...this.keyless, key];
    return [];
  }

  /** The letters that wait, since no more are coming. */
  end(): readonly TypedKey[] {
    const { keyless } = this;
    this.word = "";
    this.keyless = [];
    return keyless;
  }
}
