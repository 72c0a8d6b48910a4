/**
 * Labels, hints and the error message for showing a view in AR or downloading it as a model, under
 * a prefix not tied to one lab.
 */
export const modelExport = {
  "lab.ar.title": "AR and 3D model",
  "lab.ar.view": "View in AR",
  "lab.ar.open": "Tap to open in AR",
  "lab.ar.usdz": "Download .usdz",
  "lab.ar.glb": "Download .glb",
  "lab.ar.preparing": "Preparing…",
  "lab.ar.hint":
    "Download the model to open it in a 3D or AR viewer (.usdz for Apple devices, .glb for most others).",
  "lab.ar.hintQL": "Opens the model in AR so you can place it on your desk. It is about 30 cm across.",
  "lab.ar.error": "Could not make a 3D model of this view.",
} as const;
