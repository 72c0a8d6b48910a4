import { CanvasTexture, Sprite, SpriteMaterial, SRGBColorSpace } from "./three.ts";

export interface LabelLook {
  readonly font: string;
  /** Of the picture that the text is drawn in, 128 pixels high. */
  readonly width: number;
  readonly color: string;
  readonly outline: string;
}

const height = 128;

/** A text that always faces the camera and that nothing hides. */
export function labelSprite(text: string, { font, width, color, outline }: LabelLook): Sprite {
  const canvas = document.createElement("canvas");
  canvas.width = width;
  canvas.height = height;
  const pen = canvas.getContext("2d");
  if (pen) {
    pen.font = font;
    pen.textAlign = "center";
    pen.textBaseline = "middle";
    pen.lineJoin = "round";
    pen.lineWidth = 14;
    pen.strokeStyle = outline;
    pen.strokeText(text, width / 2, 68);
    pen.fillStyle = color;
    pen.fillText(text, width / 2, 68);
  }
  const map = new CanvasTexture(canvas);
  map.colorSpace = SRGBColorSpace;
  const sprite = new Sprite(new SpriteMaterial({ map, depthTest: false, transparent: true }));
  sprite.scale.set(width / height, 1, 1);
  sprite.renderOrder = 10;
  return sprite;
}
