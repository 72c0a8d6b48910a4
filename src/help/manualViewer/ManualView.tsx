/*
 * Loads the manual of a model and chooses what to show: a note, a loading sign, a failure with a
 * retry, the contents or one chapter. The loaded state carries its model, so a result for another
 * model counts as still loading.
 */
import { useEffect, useState } from "react";
import { Loading } from "../../ui/page/index.ts";
import { LoadingFailed } from "../../ui/page/Loading.tsx";
import { startAnew } from "../../ui/services/filesAnew.ts";
import { translate } from "../../ui/services/texts.ts";
import { hasManual, loadManual } from "../manuals.ts";
import type { Manual } from "../records.ts";
import type { ChapterContext } from "./context.ts";
import { ManualChapterView } from "./ManualChapterView.tsx";
import { ManualHome } from "./ManualHome.tsx";
import "./manual.css";

export interface ManualViewProps extends Omit<ChapterContext, "manual" | "chapter"> {
  readonly chapterId?: string;
  readonly sectionId?: string;
}

/** A model's manual: its contents or one of its chapters. */
export function ManualView({ chapterId, sectionId, ...context }: ManualViewProps) {
  const { model, onOpen } = context;
  const [loaded, setLoaded] = useState<{ model: string; manual: Manual | undefined }>();
  const [retry, setRetry] = useState<{ readonly model: string }>();
  useEffect(() => {
    // Turned off by the cleanup, so that a late answer for a former model can't replace the
    // present one.
    let isCurrent = true;
    loadManual(model).then(async (manual) => {
      // Only a failed retry gets here, not a first failure. If startAnew gives true, the state is
      // left alone.
      if (!manual && retry?.model === model && isCurrent && (await startAnew())) return;
      if (isCurrent) setLoaded({ model, manual });
    });
    return () => {
      isCurrent = false;
    };
  }, [model, retry]);

  if (!hasManual(model)) return <p className="help-note">{translate("help.notFound")}</p>;
  if (loaded?.model !== model) return <Loading />;
  const { manual } = loaded;
  if (!manual) {
    return (
      <LoadingFailed
        onTryAgain={() => {
          setLoaded(undefined);
          // A new object each time, so the effect runs again even for the same model.
          setRetry({ model });
        }}
      />
    );
  }
  const chapter = manual.chapters.find(({ id }) => id === chapterId);
  if (!chapter) return <ManualHome model={model} manual={manual} onOpen={onOpen} />;
  return (
    <ManualChapterView key={chapter.id} context={{ ...context, manual, chapter }} sectionId={sectionId} />
  );
}
