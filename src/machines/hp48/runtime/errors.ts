/*
 * Turns whatever was thrown into an RplError and gives its message a number. RplRuntime.call
 * normalizes with the name of the command, while runTrap does it without a name and then stores
 * message and number. Errors of the numeric and symbolic engines are translated by class first,
 * then by message or kind.
 */
import { CasError } from "../../../cas/index.ts";
import { isCalcError } from "../../../numeric/index.ts";
import { Value42Error, type Value42Message } from "../../value42/index.ts";
import { RplError, type RplMessage } from "../objects/errors.ts";

const errorNumbers: Readonly<Record<RplMessage, number>> = {
  "Insufficient Memory": 1,
  "Too Few Arguments": 513,
  "Bad Argument Type": 514,
  "Bad Argument Value": 515,
  "Undefined Name": 516,
  "Undefined Local Name": 515,
  "Invalid Syntax": 262,
  "Infinite Result": 773,
  "Undefined Result": 772,
  Overflow: 771,
  "Invalid Dimension": 1281,
  Interrupted: 19,
};
/**
 * Stands for a message that the table lacks, such as "Illegal Name" from Directories.create.
 */
const OWN_MESSAGE = 458752;

/** What ERRN answers. */
export const rplErrorNumber = (message: string): number =>
  Object.hasOwn(errorNumbers, message) ? errorNumbers[message as RplMessage] : OWN_MESSAGE;

const valueMessages: Readonly<Partial<Record<Value42Message, RplMessage>>> = {
  "Divide by 0": "Infinite Result",
  "Invalid Type": "Bad Argument Type",
  "Invalid Data": "Bad Argument Value",
  "Out of Range": "Overflow",
  "Dimension Error": "Invalid Dimension",
  "Singular Matrix": "Infinite Result",
};

function messageOf(thrown: unknown): RplMessage {
  if (thrown instanceof Value42Error)
    return valueMessages[thrown.message as Value42Message] ?? "Bad Argument Value";
  if (thrown instanceof CasError)
    return thrown.is("Division by zero") ? "Infinite Result" : "Bad Argument Value";
  if (isCalcError(thrown)) {
    // As Interrupted, it can't be caught by runTrap, and call doesn't put the stack back.
    if (thrown.kind === "ITERATIONS") return "Interrupted";
    if (thrown.kind === "OVERFLOW") return "Overflow";
    return thrown.kind === "DIVIDE BY 0" ? "Infinite Result" : "Bad Argument Value";
  }
  // JavaScript engines word a stack overflow differently, so the text is matched and not the
  // class.
  const isExhausted =
    thrown instanceof Error &&
    /call stack|too much recursion|Invalid (array|string) length/i.test(thrown.message);
  return isExhausted ? "Insufficient Memory" : "Bad Argument Value";
}

/** Any failure in the words of the stack language, with the name of the command in which it arose. */
export function normalizeRplError(thrown: unknown, cmd = ""): RplError {
  if (!(thrown instanceof RplError)) return new RplError(messageOf(thrown), cmd);
  // The innermost command keeps the blame: an outer call finds cmd filled and passes the same
  // error on.
  return thrown.cmd === "" && cmd !== "" ? new RplError(thrown.message, cmd) : thrown;
}
