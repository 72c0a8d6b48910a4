/*
 * Lists the machine's programs with buttons to save and copy them, and stores new ones that are
 * typed or read from files. Both ways in end in `store` of `ProgramsTab`, which calls
 * `storePrograms`, reports failures and offers the way back. `ProgramsTab` also holds the one
 * failure message that saving, reading and storing share. What the form looks like, such as its
 * name field and file kinds, follows from `programForm` for the model.
 */
import { useId, useState } from "react";
import type { ProgramText } from "../../../machines/contract.ts";
import { copyText } from "../../../ui/services/clipboard.ts";
import { leftToRight } from "../../../ui/services/direction.ts";
import { pickFiles } from "../../../ui/services/files.ts";
import { type MessageKey, translate } from "../../../ui/services/texts.ts";
import { programErrorText } from "../programs/programErrorText.ts";
import {
  type OfferedProgram,
  type ProgramFileKind,
  programDownload,
  readProgramFile,
} from "../programs/programFiles.ts";
import { Failure, FileButton, Note, saveAndTell } from "./parts.tsx";
import type { ExchangeInputs } from "./sheetInputs.ts";
import { programForm, programNameOfFile, storePrograms } from "./storingPrograms.ts";

interface StoredProgramProps {
  readonly program: ProgramText;
  readonly hasVariableFiles: boolean;
  readonly toast: (text: string) => void;
  readonly onFailure: (text: string | null) => void;
}

/**
 * One stored program with its listing. It keeps no state: results go to `toast`, errors to the
 * message of the whole tab.
 */
function StoredProgram({ program, hasVariableFiles, toast, onFailure }: StoredProgramProps) {
  const nameId = useId();
  const { name, text } = program;
  const save = async (kind: ProgramFileKind) => {
    try {
      const file = programDownload(program, kind);
      // An old message goes once the file could be made, before the saving starts. If
      // `programDownload` throws, the catch replaces the message instead.
      onFailure(null);
      await saveAndTell(file.name, file.data, toast);
    } catch (error) {
      onFailure(programErrorText(error));
    }
  };
  const copy = async () => toast(translate((await copyText(text)) ? "io.copied" : "io.copyFailed"));
  // The message key doubles as the React key, so a label may occur once in this list. Only models
  // with variable files get the .8xp button.
  const actions: readonly (readonly [MessageKey, () => void])[] = [
    ["io.saveTxt", () => save("txt")],
    ...(hasVariableFiles ? [["io.save8xp", () => save("8xp")] as const] : []),
    ["history.copy", copy],
  ];
  return (
    <li className="io-program">
      <div className="io-line">
        <h3 id={nameId}>{name}</h3>
        <span className="io-hint">
          {translate("io.lines", { n: text === "" ? 0 : text.split("\n").length })}
        </span>
        <div className="io-line">
          {actions.map(([label, run]) => (
            <button key={label} type="button" className="btn io-chip" aria-describedby={nameId} onClick={run}>
              {translate(label)}
            </button>
          ))}
        </div>
      </div>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: without it the keyboard can't scroll a long program */}
      <section className="io-listing" tabIndex={0} aria-labelledby={nameId}>
        <pre dir="ltr">{text}</pre>
      </section>
    </li>
  );
}

interface ProgramImportProps {
  readonly modelId: string;
  /** Answers how many of the programs were stored. */
  readonly onStore: (programs: readonly OfferedProgram[]) => number;
  readonly onFailure: (text: string | null) => void;
  /**
   * Comes from the tab rather than from state here, because a failed save of a stored program
   * shows in the same place.
   */
  readonly failure: string | null;
}

function ProgramImport({ modelId, onStore, onFailure, failure }: ProgramImportProps) {
  const form = programForm(modelId);
  const { hasVariableFiles, nameLength, replacesMemory, example } = form;
  const [name, setName] = useState("");
  const [text, setText] = useState("");
  const textId = useId();
  // Without a name length the model gets no name field; the name then stays empty and doesn't
  // block the button.
  const hasName = nameLength !== undefined;

  const openFiles = async () => {
    // Where each program takes the whole memory, only the last of several would remain.
    const files = await pickFiles(
      hasVariableFiles ? ".8xp,.txt,text/plain" : ".txt,text/plain",
      !replacesMemory,
    );
    // Nothing was picked, so an earlier message stays.
    if (files.length === 0) return;
    onFailure(null);
    try {
      const programs: OfferedProgram[] = [];
      // Files are read in turn, which keeps their order, and one file may hold several programs.
      // If one can't be read, the loop ends before `onStore`, so none of them is stored.
      for (const file of files) programs.push(...(await readProgramFile(file)));
      // Names of files are fitted to the model here. A typed name goes on as it is, so that an
      // invalid one is refused and explained instead of changed.
      onStore(programs.map((program) => ({ ...program, name: programNameOfFile(form, program.name) })));
    } catch (error) {
      onFailure(translate("io.readError", { error: programErrorText(error) }));
    }
  };
  const storeTyped = () => {
    // When nothing was stored, name and text stay in the fields for the person to correct.
    if (onStore([{ name, text, isTyped: true }]) === 0) return;
    setName("");
    setText("");
  };

  return (
    <section>
      <h3>{translate("io.importProgram")}</h3>
      {replacesMemory && <Note>{translate("io.replacesMemory")}</Note>}
      <div className="io-line">
        <FileButton hint={leftToRight(hasVariableFiles ? ".8xp, .txt" : ".txt")} onPress={openFiles} />
      </div>
      {hasName && (
        <label className="io-choice">
          {translate("io.programName")}
          <input
            className="field"
            value={name}
            maxLength={nameLength}
            autoCapitalize={hasVariableFiles ? "characters" : "off"}
            autoComplete="off"
            spellCheck={false}
            onChange={(event) => setName(event.target.value)}
          />
        </label>
      )}
      <label htmlFor={textId}>{translate("io.programText")}</label>
      <textarea
        id={textId}
        className="io-text io-code"
        dir="ltr"
        rows={6}
        spellCheck={false}
        autoCapitalize="off"
        placeholder={example}
        value={text}
        onChange={(event) => setText(event.target.value)}
      />
      {failure !== null && <Failure text={failure} />}
      <button
        type="button"
        className="btn primary"
        disabled={text.trim() === "" || (hasName && name.trim() === "")}
        onClick={storeTyped}
      >
        {translate("io.storeProgram")}
      </button>
    </section>
  );
}

/** The calculator's programs, as files and from files. */
export function ProgramsTab({ machine, modelId, locked, onChanged, toast, offerReturn }: ExchangeInputs) {
  const [failure, setFailure] = useState<string | null>(null);
  // Stands below `useState`, as hooks have to run on each render in the same order.
  if (!machine.setProgram) return <Note>{translate("io.programsUnsupported")}</Note>;

  const form = programForm(modelId);
  // Read on each render and not kept in state, so the list can't fall behind the machine.
  const programs = machine.getPrograms?.() ?? [];
  const store = (offered: readonly OfferedProgram[]) => {
    // Has to come before `storePrograms`: it shows whether anything changed and is the state to
    // return to.
    const before = machine.serialize();
    const { stored, failures } = storePrograms(machine, form, offered);
    // An empty string becomes null, because the message is drawn for whatever isn't null.
    setFailure(failures || null);
    // Of a text with a line that can't be read, some models keep the other lines.
    if (stored.length > 0 || machine.serialize() !== before) {
      onChanged();
      const [only = ""] = stored;
      // One offered program is told by its name, several by a number: of three with one refused,
      // the message gets 2.
      const name = offered.length === 1 ? only : stored.length;
      // Behind the change, which counts as a use.
      offerReturn(before, stored.length > 0 ? translate("io.programStored", { name }) : failures);
    }
    // `ProgramImport` clears its fields by this count.
    return stored.length;
  };
  // Saving and copying stay possible while locked. The message is drawn here in that case, since
  // `ProgramImport`, which otherwise shows it, is absent.
  return (
    <>
      {programs.length === 0 && <Note>{translate("io.programsNone")}</Note>}
      <ul className="io-programs">
        {programs.map((program) => (
          <StoredProgram
            key={program.name}
            program={program}
            hasVariableFiles={form.hasVariableFiles ?? false}
            toast={toast}
            onFailure={setFailure}
          />
        ))}
      </ul>
      {locked ? (
        <>
          {failure !== null && <Failure text={failure} />}
          <Note>{translate("io.examLocked")}</Note>
        </>
      ) : (
        <ProgramImport modelId={modelId} onStore={store} failure={failure} onFailure={setFailure} />
      )}
    </>
  );
}
