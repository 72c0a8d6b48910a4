/*
 * Buttons for going back, playing and going on, and a choice of speed, all of which act on the
 * player from usePlayer and keep no state of their own. The step buttons are disabled at the ends
 * and, like the play button, until the frames are there.
 */
import { ChoiceGroup } from "../../ui/controls/index.ts";
import { type MessageKey, translate } from "../../ui/services/texts.ts";
import { PlayerIcon } from "./PlayerIcon.tsx";
import { type Player, playSpeeds } from "./usePlayer.ts";

/**
 * Playing comes first, so that the button still offers a pause on the last frame. With `last` at
 * 0, before loading or for an example without keys, there is nothing to replay.
 */
function playLabel({ isPlaying, shown, last }: Player): MessageKey {
  if (isPlaying) return "manual.pause";
  return shown === last && last > 0 ? "manual.replay" : "manual.play";
}

interface PlayerButtonProps {
  readonly label: MessageKey;
  /**
   * Taken from PlayerIcon, so a new icon has to be added in its table alone.
   */
  readonly icon: Parameters<typeof PlayerIcon>[0]["kind"];
  readonly disabled: boolean;
  readonly onClick: () => void;
}

function PlayerButton({ label, icon, disabled, onClick }: PlayerButtonProps) {
  // The button holds just an icon, so this text serves as both its accessible name and its
  // tooltip.
  const name = translate(label);
  return (
    <button
      type="button"
      className="btn"
      aria-label={name}
      title={name}
      disabled={disabled}
      onClick={onClick}
    >
      <PlayerIcon kind={icon} />
    </button>
  );
}

export function PlayerControls({ player }: { readonly player: Player }) {
  const { frames, shown, last, isPlaying } = player;
  const label = playLabel(player);
  const icon = isPlaying ? "pause" : label === "manual.replay" ? "replay" : "play";
  return (
    <div className="hm-controls">
      <PlayerButton
        label="manual.stepBack"
        icon="back"
        disabled={!frames || shown === 0}
        onClick={() => player.go(-1)}
      />
      <PlayerButton label={label} icon={icon} disabled={!frames} onClick={player.togglePlaying} />
      <PlayerButton
        label="manual.stepFwd"
        icon="fwd"
        disabled={!frames || shown === last}
        onClick={() => player.go(1)}
      />
      <ChoiceGroup
        className="segments"
        label={translate("manual.speed")}
        values={playSpeeds}
        chosen={player.speed}
        onChoose={player.setSpeed}
      >
        {(speed) => translate(`manual.${speed}`)}
      </ChoiceGroup>
    </div>
  );
}
