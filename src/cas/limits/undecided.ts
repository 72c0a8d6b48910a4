/** Ends a search whose outcome can't be told; the entry answers with nothing. */
export class Undecided extends Error {}

/** The function takes no real values beside the point, so there is nothing to approach from there. */
export class NotReal extends Undecided {}

/** All known terms of a series cancelled each other; more of them are needed to see what it is. */
export class NeedsMoreTerms extends Error {}
