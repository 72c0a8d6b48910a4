import { type PointerEvent, useEffect, useRef, useState } from "react";
import { translate } from "../../ui/services/texts.ts";
import type { KeypadTarget } from "../list/listControl.ts";
import { deleteBack, type Edited, type Field, insertAtCaret, moveCaret } from "./editText.ts";
import { functionKeys, functionsKey, type GraphKey, mainKeys, sideKeys } from "./keys.ts";
import "./keypad.css";

export interface GraphKeypadProps {
  readonly target: KeypadTarget;
  /** Hands over to the system's keyboard. */
  readonly onAbc: () => void;
}

const edits: Readonly<Record<string, (field: Field) => Edited>> = {
  left: (field) => moveCaret(field, -1),
  right: (field) => moveCaret(field, 1),
  back: deleteBack,
};

function fieldOf(el: HTMLInputElement): Field {
  const start = el.selectionStart ?? el.value.length;
  return { text: el.value, start, end: el.selectionEnd ?? start };
}

function edit({ el, apply }: KeypadTarget, change: (field: Field) => Edited): void {
  if (document.activeElement !== el) el.focus({ preventScroll: true });
  const field = fieldOf(el);
  const { text, caret } = change(field);
  if (el.maxLength >= 0 && text.length > el.maxLength) return;
  if (text === field.text) el.setSelectionRange(caret, caret);
  else apply(text, caret);
}

function styleOf({ label, action }: GraphKey): string {
  if (action) return "is-action";
  if (/^[\d.]$/.test(label)) return "is-number";
  return label.length > 3 ? "is-long" : "";
}

/** A touch belongs to the key that it began on, wherever the finger is lifted. */
const isOver = ({ clientX, clientY, currentTarget }: PointerEvent) =>
  currentTarget.contains(document.elementFromPoint(clientX, clientY));

/** The keyboard for mathematics on a touch screen. It never takes the focus from the line. */
export function GraphKeypad({ target, onAbc }: GraphKeypadProps) {
  const [hasFunctions, setHasFunctions] = useState(false);
  const pad = useRef<HTMLFieldSetElement>(null);

  // React listens to touches passively, and a touch that isn't prevented takes the focus away.
  useEffect(() => {
    const element = pad.current;
    const keepFocus = (event: Event) => event.preventDefault();
    element?.addEventListener("touchstart", keepFocus, { passive: false });
    element?.addEventListener("touchend", keepFocus, { passive: false });
    return () => {
      element?.removeEventListener("touchstart", keepFocus);
      element?.removeEventListener("touchend", keepFocus);
    };
  }, []);

  const press = ({ label, text = label, caret, action }: GraphKey) => {
    if (action === "fn") setHasFunctions(!hasFunctions);
    else if (action === "enter") target.enter();
    else if (action) edit(target, edits[action]!);
    else {
      edit(target, (field) => insertAtCaret(field, text, caret));
      setHasFunctions(false);
    }
  };

  const keyOf = (key: GraphKey) => {
    const isAbc = key.action === "abc";
    const onPointerDown = (event: PointerEvent) => {
      event.preventDefault();
      if (!isAbc) press(key);
      else if (event.pointerType !== "touch") onAbc();
    };
    return (
      <button
        key={key.label}
        type="button"
        tabIndex={-1}
        className={`gc-key ${styleOf(key)}`.trim()}
        // On both layers in the same place, so that it leads there and back.
        style={key.action === "fn" ? { gridArea: "4 / 4" } : undefined}
        aria-label={key.name && translate(key.name)}
        aria-pressed={key.action === "fn" ? hasFunctions : undefined}
        onPointerDown={onPointerDown}
        // Phones open their keyboard only for a finished touch.
        onPointerUp={(event) => isAbc && event.pointerType === "touch" && isOver(event) && onAbc()}
        // A screen reader presses without a pointer.
        onClick={({ detail }) => detail === 0 && (isAbc ? onAbc() : press(key))}
      >
        {key.label}
      </button>
    );
  };

  return (
    <fieldset ref={pad} className="gc-keypad" dir="ltr" onPointerDown={(event) => event.preventDefault()}>
      <legend className="visually-hidden">{translate("grapher.keypad")}</legend>
      <div className="gc-keys">{(hasFunctions ? [...functionKeys, functionsKey] : mainKeys).map(keyOf)}</div>
      <div className="gc-side-keys">{sideKeys.map(keyOf)}</div>
    </fieldset>
  );
}
