import { casFail } from "../tree/errors.ts";

/** For one matrix command: large matrices of long numbers or terms would hold the page for minutes. */
const MILLISECONDS = 3000;

/** A check to call between the rows; it ends the work with "Too complex" once the time is over. */
export function workLimit(): () => void {
  const deadline = Date.now() + MILLISECONDS;
  return () => {
    if (Date.now() > deadline) casFail("Too complex");
  };
}
