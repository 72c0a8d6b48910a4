/** An error that the display shows as "Error" and its number. What a number means, each model decides. */
export class HpError extends Error {
  readonly code: number;

  constructor(code: number) {
    super(`Error ${code}`);
    this.name = "HpError";
    this.code = code;
  }
}

export function hpFail(code: number): never {
  throw new HpError(code);
}
