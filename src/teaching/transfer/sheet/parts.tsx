/*
 * Small pieces that the tabs share: notes, failures, a file button, a tick box and a save that
 * reports success. The components hold no values of their own and hand clicks and changes to their
 * caller.
 */
import { type ReactNode, useId } from "react";
import { saveFile } from "../../../ui/services/files.ts";
import { translate } from "../../../ui/services/texts.ts";

export function Note({ children }: { readonly children: ReactNode }) {
  return <p className="io-note">{children}</p>;
}

/** Says at once what went wrong. */
export function Failure({ text }: { readonly text: string }) {
  // The alert role lets screen readers announce the text when it appears.
  return (
    <div role="alert" className="io-failure">
      {text}
    </div>
  );
}

interface FileButtonProps {
  readonly hint: string;
  readonly onPress: () => void;
}

export function FileButton({ hint, onPress }: FileButtonProps) {
  // A generated id ties the hint to its own button even with several on a page.
  const hintId = useId();
  return (
    <>
      <button type="button" className="btn" aria-describedby={hintId} onClick={onPress}>
        {translate("io.openFile")}
      </button>
      <span id={hintId} className="io-hint">
        {hint}
      </span>
    </>
  );
}

interface TickBoxProps {
  readonly checked: boolean;
  readonly onChange: (checked: boolean) => void;
  readonly children: ReactNode;
}

export function TickBox({ checked, onChange, children }: TickBoxProps) {
  return (
    <label className="io-tick">
      <input type="checkbox" checked={checked} onChange={(event) => onChange(event.target.checked)} />
      {children}
    </label>
  );
}

/** A cancelled save says nothing. */
export async function saveAndTell(name: string, data: Blob, toast: (text: string) => void): Promise<void> {
  // An error from `saveFile` isn't caught here; the caller has to handle it.
  if (await saveFile(name, data)) toast(translate("io.saved", { name }));
}
