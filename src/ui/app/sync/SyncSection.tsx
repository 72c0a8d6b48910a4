/*
 * Draws the settings rows for signing in, syncing and signing out, and keeps the keyboard focus in
 * place as they change. Two things decide what is shown: the shared status from `useSyncStatus`,
 * which wins once there is an account or a question about earlier work, and a local step that
 * leads from the sign-in row past the age question to the provider buttons. Presses call the
 * functions of `sync.ts`, and errors come back through the status. A new button can take the focus
 * only once it is in the page, hence `flushSync`.
 */
import { type ReactNode, type RefObject, useEffect, useId, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { informationPageAddress } from "../../services/informationPages.ts";
import { type MessageKey, preferredLocale, translate } from "../../services/texts.ts";
import {
  answerSyncQuestion,
  getSyncAge,
  loadSyncBackend,
  runSync,
  setSyncAge,
  signInSync,
  signOutSync,
  syncVisible,
  useSyncStatus,
} from "./sync.ts";
import type { SyncProvider } from "./syncBackend.ts";
import type { SyncStatus, WorkOwner } from "./syncEngine.ts";
import "./sync.css";

/**
 * How far a person without an account has come. `SyncGroup` ignores the step while the status
 * calls for other rows.
 */
type Step = "idle" | "age" | "under13" | "providers";

/**
 * Keyed by the answers of `getSyncAge`. The press on sign-in and a fresh answer both look here, so
 * somebody with a stored `13plus` goes straight to the providers.
 */
const stepAfterAge = { unknown: "age", under13: "under13", "13plus": "providers" } as const;

/** A button that is disabled while it works loses the focus, and the keyboard its place. */
async function keepFocus(button: HTMLElement, work: Promise<unknown>): Promise<void> {
  await work;
  // The button may have been replaced during the work. The body is the active element when nothing
  // has the focus; a person who has moved on to another control isn't pulled back.
  if (button.isConnected && document.activeElement === document.body) button.focus();
}

/**
 * An error without an entry gets a fallback text where the table is used.
 */
type Errors = Readonly<Partial<Record<NonNullable<SyncStatus["error"]>, MessageKey>>>;

/** Any other failure has the same text. */
const signInErrors: Errors = {
  "not-enabled": "sync.notEnabled",
  domain: "sync.notEnabled",
  storage: "storage.failed",
};
/**
 * For a sync the fallback is `error.loadPart`, for a sign-in `sync.error`.
 */
const runErrors: Errors = { storage: "storage.failed", refused: "sync.refused" };

/**
 * The alert role makes a screen reader announce the text when it appears, without moving the
 * focus.
 */
function ErrorLine({ text }: { readonly text: MessageKey }) {
  return (
    <small className="sync-error" role="alert">
      {translate(text)}
    </small>
  );
}

function SignedInRows({
  status,
  onSignOut,
}: {
  readonly status: SyncStatus;
  readonly onSignOut: () => void;
}) {
  const { name, lastSync, error } = status;
  const isSyncing = status.status === "syncing";
  // Signing out disables both buttons, a running sync just its own, so that a person can still
  // sign out during a sync.
  const isLeaving = status.status === "signing-out";
  const time =
    lastSync &&
    new Date(lastSync).toLocaleTimeString(preferredLocale(), { hour: "numeric", minute: "2-digit" });
  return (
    <>
      <div className="row">
        <span className="row-words">
          {name ? translate("sync.signedIn", { name }) : translate("sync.signedInAnon")}
          {time && <small>{translate("sync.lastSync", { time })}</small>}
          {error && <ErrorLine text={runErrors[error] ?? "error.loadPart"} />}
        </span>
        <button
          type="button"
          className="btn"
          disabled={isSyncing || isLeaving}
          onClick={({ currentTarget }) => void keepFocus(currentTarget, runSync())}
        >
          {translate(isSyncing ? "common.working" : "sync.syncNow")}
        </button>
      </div>
      <div className="row">
        <span className="row-words">{translate("sync.signOut")}</span>
        <button type="button" className="btn" disabled={isLeaving} onClick={onSignOut}>
          {translate(isLeaving ? "common.working" : "sync.signOut")}
        </button>
      </div>
    </>
  );
}

interface QuestionProps {
  readonly className: string;
  readonly words: string;
  readonly hint?: string;
  /**
   * The label is also the React key, so the labels of one question must differ.
   */
  readonly answers: readonly (readonly [label: MessageKey, run: () => void])[];
  readonly ref?: RefObject<HTMLDivElement | null>;
}

/** The focus goes to the first answer. The question is heard there as the name of the group. */
function Question({ className, words, hint, answers, ref }: QuestionProps) {
  // Ties the group to its words. The hint is inside the same element and is therefore read as part
  // of the name.
  const id = useId();
  return (
    // biome-ignore lint/a11y/useSemanticElements: a field set would announce a form
    <div ref={ref} className={className} role="group" aria-labelledby={id}>
      <span className="row-words" id={id}>
        {words}
        {hint && <small>{hint}</small>}
      </span>
      {answers.map(([label, run]) => (
        <button key={label} type="button" className="btn" onClick={run}>
          {translate(label)}
        </button>
      ))}
    </div>
  );
}

function AgeQuestion({ onAnswer }: { readonly onAnswer: (age: "13plus" | "under13") => void }) {
  return (
    <Question
      className="row"
      words={translate("sync.ageQ")}
      answers={[
        ["sync.ageYes", () => onAnswer("13plus")],
        ["sync.ageNo", () => onAnswer("under13")],
      ]}
    />
  );
}

/** Somebody else has worked here, with an account of their own or with none. */
function OwnerQuestion({ owner }: { readonly owner: WorkOwner }) {
  // This question appears through a change of the status, not through `change` in `SyncGroup`, so
  // it has to fetch the focus itself, once, when it is mounted.
  const question = useRef<HTMLDivElement>(null);
  // It takes the place of the pressed button, behind the sign-in window.
  useEffect(() => question.current?.querySelector("button")?.focus(), []);
  // An owner is either the word "nobody", for work done without an account, or a record whose name
  // may be missing. That makes three wordings: guest, named owner and unnamed owner.
  const isGuest = owner === "nobody";
  const name = isGuest ? null : owner.name;
  return (
    <Question
      ref={question}
      className="sync-providers"
      words={
        name ? translate("sync.ownerQ", { name }) : translate(isGuest ? "sync.guestQ" : "sync.ownerQAnon")
      }
      hint={translate(isGuest ? "sync.guestHint" : "sync.ownerHint")}
      answers={[
        ["sync.ownerYes", () => answerSyncQuestion(true)],
        ["sync.ownerNo", () => answerSyncQuestion(false)],
      ]}
    />
  );
}

interface ProviderButtonsProps {
  readonly status: SyncStatus;
  /**
   * The promise has to last as long as the sign-in, since `keepFocus` waits for it before it looks
   * at the button again.
   */
  readonly onChoose: (provider: SyncProvider) => Promise<void>;
  readonly onCancel: () => void;
}

/**
 * Loads the backend as soon as the buttons are shown. A failure to load is dropped here. Cancel
 * stays enabled during a sign-in, unlike the two providers.
 */
function ProviderButtons({ status, onChoose, onCancel }: ProviderButtonsProps) {
  // Browsers allow the sign-in window only right after the press, which leaves no time to load anything then.
  useEffect(() => void loadSyncBackend().catch(() => {}), []);
  const { error } = status;
  // A plain function and not a component: one defined in here would be a new type at each render,
  // and React would replace the buttons and lose their focus.
  const button = (provider: SyncProvider) => (
    <button
      type="button"
      className="btn"
      disabled={status.status === "signing-in"}
      onClick={({ currentTarget }) => void keepFocus(currentTarget, onChoose(provider))}
    >
      {translate(`sync.${provider}`)}
    </button>
  );
  return (
    <div className="sync-providers">
      {button("apple")}
      {button("google")}
      {error && <ErrorLine text={signInErrors[error] ?? "sync.error"} />}
      <button type="button" className="btn link" onClick={onCancel}>
        {translate("sync.cancel")}
      </button>
    </div>
  );
}

function SyncGroup() {
  const status = useSyncStatus();
  // A stored `under13` is read at the first render, so reopening the settings doesn't offer the
  // sign-in again.
  const [step, setStep] = useState<Step>(() => (getSyncAge() === "under13" ? "under13" : "idle"));
  const rows = useRef<HTMLDivElement>(null);
  const title = useId();

  /** Each step replaces the pressed button, so the focus needs a new place. */
  const change = (action: () => void) => {
    // Without the flush React could still show the old button when the focus is checked below. A
    // step without a button, such as the note after `under13`, gives the focus to the container,
    // which can take it because of its `tabIndex` of -1.
    flushSync(action);
    if (document.activeElement === document.body)
      (rows.current?.querySelector("button") ?? rows.current)?.focus();
  };
  const answerAge = (age: "13plus" | "under13") => {
    setSyncAge(age);
    change(() => setStep(stepAfterAge[age]));
  };
  const signIn = async (provider: SyncProvider) => {
    const result = await signInSync(provider);
    // Going back to `idle` matters later: after a sign-out the group starts with the sign-in row,
    // not with the provider buttons. After a failure the step stays, and `ProviderButtons` shows
    // the error from the status.
    if (result.ok) change(() => setStep("idle"));
  };

  const signOut = async () => {
    await signOutSync();
    // No step changes here. The call is made for its second half, which finds a new place for the
    // focus when the sign-out button is gone.
    change(() => {});
  };

  // The order of the branches is the priority: account, owner question, then step. "signing-in"
  // isn't among the account states, so the provider buttons stay mounted, and disabled, while the
  // sign-in window is open.
  let shown: ReactNode;
  if (["signed-in", "syncing", "signing-out"].includes(status.status))
    shown = <SignedInRows status={status} onSignOut={() => void signOut()} />;
  else if (status.asksAbout) shown = <OwnerQuestion owner={status.asksAbout} />;
  else if (step === "age") shown = <AgeQuestion onAnswer={answerAge} />;
  else if (step === "under13") shown = <p className="settings-note">{translate("sync.under13")}</p>;
  else if (step === "providers")
    shown = (
      <ProviderButtons status={status} onChoose={signIn} onCancel={() => change(() => setStep("idle"))} />
    );
  else
    shown = (
      <div className="row">
        <span className="row-words">
          {translate("sync.signIn")}
          <small>{translate("sync.hint")}</small>
        </span>
        <button
          type="button"
          className="btn"
          onClick={() => change(() => setStep(stepAfterAge[getSyncAge()]))}
        >
          {translate("sync.signIn")}
        </button>
      </div>
    );

  return (
    <section aria-labelledby={title}>
      <h3 id={title}>{translate("sync.title")}</h3>
      <div ref={rows} className="sync-rows" tabIndex={-1}>
        {shown}
      </div>
      <a className="sync-privacy" href={informationPageAddress("privacy")} target="_blank" rel="noreferrer">
        {translate("sync.privacy")}
      </a>
    </section>
  );
}

/** The sync group of the settings, where the application was built with a cloud service. */
export function SyncSection() {
  return syncVisible() ? <SyncGroup /> : null;
}
