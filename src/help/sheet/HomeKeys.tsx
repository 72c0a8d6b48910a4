import { translate } from "../../ui/services/texts.ts";

interface HomeKeysProps {
  readonly text: "help.start" | "help.homeIs";
  /** An English sentence. */
  readonly how: string;
}

/** How a model returns to its main screen. In other languages the English sentence has a line and a voice of its own. */
export function HomeKeys({ text, how }: HomeKeysProps) {
  const [before, after] = translate(text).split("{how}");
  return (
    <>
      {before}
      <span className="help-home" lang="en">
        {how}
      </span>
      {after}
    </>
  );
}
