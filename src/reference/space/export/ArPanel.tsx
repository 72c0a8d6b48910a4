import { type RefObject, useEffect, useRef, useState } from "react";
import { bytesToBase64 } from "../../../ui/services/base64Url.ts";
import { saveFile } from "../../../ui/services/files.ts";
import { platform } from "../../../ui/services/platform.ts";
import { type LabKey, labText } from "../../strings/labText.ts";
import { disposeObject } from "../dispose.ts";
import type { Object3D } from "../three.ts";
import { buildExportScene, type ModelFormat } from "./exportScene.ts";
import "./arPanel.css";

type NativePlugins = typeof import("../../../ui/services/nativePlugins.ts");
type Purpose = "ar" | ModelFormat;

const buttons: readonly (readonly [Purpose, LabKey])[] = [
  ["ar", "lab.ar.view"],
  ["usdz", "lab.ar.usdz"],
  ["glb", "lab.ar.glb"],
];

/** Whether the browser hands links to a viewer that puts models into the room. */
function opensArLinks(): boolean {
  try {
    return document.createElement("a").relList.supports("ar");
  } catch {
    return false;
  }
}

/** The native shell's plugins, where its viewer for models is among them. */
function useNativeViewer(): NativePlugins | null {
  const [plugins, setPlugins] = useState<NativePlugins | null>(null);
  useEffect(() => {
    if (platform !== "ios") return;
    import("../../../ui/services/nativePlugins.ts").then(
      (loaded) => loaded.hasNativeArQuickLook && setPlugins(loaded),
      () => {},
    );
  }, []);
  return plugins;
}

/** The model's name as the first part of a file's name. */
export function modelFileName(name: string): string {
  const base = name.replace(/[^\w-]+/g, "-").toLowerCase();
  return /[a-z0-9]/.test(base) ? base : "model";
}

/** The link that a browser opens in its viewer. Browsers want a picture as its first child. */
function ArLink({ address }: { readonly address: string }) {
  const link = useRef<HTMLAnchorElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new model opens by itself
  useEffect(() => {
    const frame = requestAnimationFrame(() => link.current?.click());
    return () => cancelAnimationFrame(frame);
  }, [address]);
  const text = labText("lab.ar.open");
  return (
    <a ref={link} className="ar-link" rel="ar" href={address} aria-label={text}>
      <img src={badge} width={56} height={56} alt={text} />
      {text}
    </a>
  );
}

const cube = "M28 12 42 20V36L28 44 14 36V20ZM28 28V44M28 28 42 20M28 28 14 20";
const badge = `data:image/svg+xml,${encodeURIComponent(
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 56 56"><rect width="56" height="56" rx="14" fill="#2f6fed"/><path d="${cube}" fill="none" stroke="#fff" stroke-width="3" stroke-linejoin="round"/></svg>`,
)}`;

export interface ArPanelProps {
  /** What the lab's viewer shows. */
  readonly contentRef: RefObject<Object3D | null>;
  /** The model's name. */
  readonly name: string;
}

/** Takes what a lab shows out of the page: as a file, or into the room. */
export function ArPanel({ contentRef, name }: ArPanelProps) {
  const [running, setRunning] = useState<Purpose | null>(null);
  const [hasFailed, setFailed] = useState(false);
  const [link, setLink] = useState<string | null>(null);
  const native = useNativeViewer();
  const [hasArLinks] = useState(opensArLinks);
  const showsAr = native !== null || hasArLinks;
  useEffect(() => {
    if (link) return () => URL.revokeObjectURL(link);
  }, [link]);

  const handOver = async (purpose: Purpose, file: Blob) => {
    const base = modelFileName(name);
    if (purpose !== "ar") await saveFile(`${base}.${purpose}`, file);
    else if (native) {
      const data = bytesToBase64(new Uint8Array(await file.arrayBuffer()));
      await native.ARQuickLook.present({ data, name: name || base });
    } else setLink(URL.createObjectURL(file));
  };
  const run = async (purpose: Purpose) => {
    setFailed(false);
    const format = purpose === "ar" ? "usdz" : purpose;
    const scene = buildExportScene(contentRef.current, format);
    if (!scene) {
      setFailed(true);
      return;
    }
    setRunning(purpose);
    try {
      const { writeModel } = await import("./writeModel.ts");
      await handOver(purpose, await writeModel(scene, format));
    } catch {
      setFailed(true);
    } finally {
      setRunning(null);
      disposeObject(scene);
    }
  };

  return (
    <div className="lab-flow print-hidden">
      <h3>{labText("lab.ar.title")}</h3>
      <div className="ar-buttons">
        {buttons
          .filter(([purpose]) => purpose !== "ar" || showsAr)
          .map(([purpose, text]) => (
            <button
              key={purpose}
              type="button"
              className={purpose === "ar" ? "btn primary" : "btn"}
              // Not disabled: the keyboard's focus would be lost each time.
              aria-disabled={running !== null}
              onClick={() => running === null && void run(purpose)}
            >
              {labText(running === purpose ? "lab.ar.preparing" : text)}
            </button>
          ))}
      </div>
      {link && <ArLink address={`${link}#allowsContentScaling=1`} />}
      <p className="lab-note">{labText(showsAr ? "lab.ar.hintQL" : "lab.ar.hint")}</p>
      {hasFailed && (
        <p className="lab-error" role="status">
          {labText("lab.ar.error")}
        </p>
      )}
    </div>
  );
}
