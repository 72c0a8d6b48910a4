/*
 * Stack commands, each handed on to the machine's stack object.
 */
import { type CommandTable, plain } from "./command.ts";

export const stackCommands: CommandTable = {
  ENTER: plain((m) => m.st.enter()),
  "X<>Y": plain((m) => m.st.swap()),
  "R↓": plain((m) => m.st.rollDown()),
  "R↑": plain((m) => m.st.rollUp()),
  CLX: plain((m) => m.st.clx()),
  CLST: plain((m) => {
    m.st.clearAll();
    // The next number typed then raises the stack instead of replacing X.
    m.st.lift = true;
  }),
  LASTX: plain((m) => m.st.push(m.st.lastX)),
};
