import { memo, useLayoutEffect, useRef, useState } from "react";
import { withSpokenMinus } from "../../base/spokenMinus.ts";
import type { Screen } from "../../machines/screen.ts";
import type { ScreenSpec } from "../../packs/pack.ts";
import { translate, useLanguage } from "../services/translation.ts";
import type { LcdPalette } from "../skins/lcdPalettes.ts";
import { DotMatrixLcd } from "./DotMatrixLcd.tsx";
import { GraphLcd, NaturalLcd, SegmentLcd, TableLcd } from "./lcdsOnDemand.ts";
import { indicatorWords, lastWrittenLine, rpnLines, rpnMainText, screenReaderLines } from "./screenText.ts";

export interface DisplayOptions {
  /** Draw graphs in the model's own pixels. */
  readonly pixelGraph: boolean;
  /** Segment displays of RPN models show T, Z and Y above X. */
  readonly stackView: boolean;
}

export interface DisplayProps {
  readonly screen: Screen;
  readonly spec: ScreenSpec;
  readonly lcd: LcdPalette;
  readonly width: number;
  readonly height: number;
  readonly opts: DisplayOptions;
}

/**
 * Draws a screen into the LCD box that the caller provides: an element of the classes `lcd` and
 * `lcd-<display kind>`, exactly `width` × `height`. Drawn again only when a property changes identity.
 */
export const Display = memo(function Display(props: DisplayProps) {
  const { screen, spec, width, height } = props;
  if (width < 4 || height < 4) return null;
  const isPageText = screen.kind === "table" || (spec.kind === "natural" && screen.kind !== "graph");
  return (
    <>
      <DisplayContent {...props} />
      {!isPageText && <SpokenScreen screen={screen} />}
    </>
  );
});

const spokenDelay = 50;

/** The value as it was a moment ago, so that what follows it costs a key nothing. */
function useFollower<T>(value: T, delay: number): T {
  const latest = useRef(value);
  latest.current = value;
  const [followed, follow] = useState(value);
  const isBehind = followed !== value;
  // As part of the drawing: an effect after it would be one more task before the key shows.
  useLayoutEffect(() => {
    if (!isBehind) return;
    // Again and again: the value may go on in the moment that it is followed.
    const timer = setInterval(() => follow(latest.current), delay);
    return () => clearInterval(timer);
  }, [isBehind, delay]);
  return followed;
}

/** The text of a screen that is drawn as a picture, for screen readers. */
function SpokenScreen({ screen }: { readonly screen: Screen }) {
  return <SpokenLines screen={useFollower(screen, spokenDelay)} />;
}

const SpokenLines = memo(function SpokenLines({ screen }: { readonly screen: Screen }) {
  useLanguage();
  const words = indicatorWords(screen.ind).join(" ");
  return (
    <>
      {words && <div className="lcd-reader">{words}</div>}
      {/* biome-ignore lint/a11y/useSemanticElements: a field set would announce a form */}
      <div className="lcd-reader" role="group" aria-label={translate("settings.display")}>
        {screenReaderLines(screen).map((text, index) => (
          <div key={index}>{withSpokenMinus(text)}</div>
        ))}
      </div>
    </>
  );
});

/** Picks the renderer by the kind of the screen and of the model's display. */
export function DisplayContent({ screen, spec, lcd, width, height, opts }: DisplayProps) {
  const { ind } = screen;
  const size = { lcd, width, height };
  switch (screen.kind) {
    case "graph":
      return <GraphLcd screen={screen} spec={spec} {...size} pixelMode={opts.pixelGraph} />;
    case "table": {
      const { header, rows, selected, bottom } = screen;
      return <TableLcd header={header} rows={rows} selected={selected} bottom={bottom} height={height} />;
    }
    case "rpn": {
      if (spec.kind === "segment") {
        return (
          <SegmentLcd
            main={rpnMainText(screen)}
            stack={screen.stack}
            ind={ind}
            cols={spec.cols}
            {...size}
            stackView={opts.stackView}
          />
        );
      }
      const lines = rpnLines(screen);
      return spec.kind === "natural" ? (
        <NaturalLcd lines={lines} ind={ind} rows={Math.max(spec.rows, 5)} height={height} />
      ) : (
        <DotMatrixLcd lines={lines} ind={ind} spec={spec} {...size} />
      );
    }
    case "text": {
      const { lines } = screen;
      if (spec.kind === "natural")
        return (
          <NaturalLcd lines={lines} ind={ind} rows={spec.rows} layerMarks={spec.layerMarks} height={height} />
        );
      if (spec.kind === "pixel") return <DotMatrixLcd lines={lines} ind={ind} spec={spec} {...size} />;
      const line = lastWrittenLine(lines);
      return (
        <SegmentLcd
          main={line?.text ?? ""}
          align={line?.align}
          algebraic
          ind={ind}
          cols={spec.cols}
          {...size}
          stackView={false}
        />
      );
    }
    default:
      // A presenter window of a newer version may send a kind that this one doesn't know.
      return null;
  }
}
