/** Thrown by `setProgram` for a text that could be read but of which the calculator keeps nothing. */
export class NothingStored extends Error {
  override readonly name = "NothingStored";
}
