type Holder = Record<string, unknown>;

/** For tests: a saved text with another value at a place such as `env.vars.A`, also within lists and inner texts. */
export function withValue(saved: string, place: string, value: unknown): string {
  const put = (holder: unknown, [name, ...rest]: readonly string[]): unknown => {
    if (name === undefined) return value;
    const isText = typeof holder === "string";
    const held: unknown = isText ? JSON.parse(holder) : (holder ?? {});
    const copy = (Array.isArray(held) ? [...held] : { ...(held as Holder) }) as Holder;
    copy[name] = put(copy[name], rest);
    return isText ? JSON.stringify(copy) : copy;
  };
  return put(saved, place.split(".")) as string;
}

/** For tests: what stands at such a place. */
export function valueIn(saved: string, place: string): unknown {
  return place.split(".").reduce<unknown>((holder, name) => {
    const held = typeof holder === "string" ? JSON.parse(holder) : holder;
    return (held as Holder | null | undefined)?.[name];
  }, saved);
}
