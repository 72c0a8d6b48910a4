let deadline = Number.POSITIVE_INFINITY;

/** Gives a search this much time together with all that it starts, or what is left of an enclosing one. */
export function withSearchTime<Result>(milliseconds: number, search: () => Result): Result {
  const enclosing = deadline;
  deadline = Math.min(enclosing, Date.now() + milliseconds);
  try {
    return search();
  } finally {
    deadline = enclosing;
  }
}

/** From then on every method declines, and the search ends with what was found. */
export function isSearchOver(): boolean {
  return Date.now() > deadline;
}
