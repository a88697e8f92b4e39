/*
 * Offers the switches for web search and the camera, and a flip button when there is a second
 * camera to flip to. The search flag and the right to show pictures come from the talk's `state`,
 * while the picture, the busy flag and the last error come from the camera's own store. A count of
 * video inputs, kept fresh by a hook, decides on the flip button.
 */
import { Camera, CameraOff, Globe, SwitchCamera } from "lucide-react";
import { useEffect, useState, useSyncExternalStore } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Alert } from "@/ui/Alert";
import { Button, type ButtonProps } from "@/ui/Button";
import { singly } from "@/ui/doublePress";
import { getCameraErrorKey } from "./realtimeErrors";
import type { TalkView } from "./talkView";

/** Phones have one on each side. Browsers tell them all only once one of them is allowed. */
function useHasSeveralCameras(isOn: boolean): boolean {
  const [count, setCount] = useState(0);
  useEffect(() => {
    // Pages without https have no devices at all.
    const devices = navigator.mediaDevices as MediaDevices | undefined;
    // A refused listing counts as an empty one, and a page without devices ends at 0 too, so the
    // flip button just stays away.
    const look = async () => {
      const all = await devices?.enumerateDevices().catch(() => []);
      setCount(all?.filter(({ kind }) => kind === "videoinput").length ?? 0);
    };
    // The event tells only of later changes, so the first count has to be asked for.
    void look();
    devices?.addEventListener("devicechange", look);
    return () => devices?.removeEventListener("devicechange", look);
  }, [isOn]);
  // One camera has no other side to turn to: a count of 1 gives false, 2 gives true.
  return count > 1;
}

/**
 * `aria-pressed` is taken out to choose the look as well. The flip button passes none, so it is
 * outlined and not announced as a toggle. The spread comes last, so a caller's own props win over
 * these defaults.
 */
const Option = ({ "aria-pressed": isOn, ...button }: ButtonProps) => (
  <Button
    variant={isOn ? "secondary" : "outline"}
    size="sm"
    aria-pressed={isOn}
    className="px-2.5"
    {...button}
  />
);

/** What the partner may look at: the web, and what the camera shows. */
export function TalkOptions({ state, session }: Pick<TalkView, "state" | "session">) {
  const { t } = useI18n();
  const { phase, webSearch, canShowPictures } = state;
  const camera = useSyncExternalStore(session.camera.state.subscribe, session.camera.state.get);
  // The stream is the measure, not the busy flag: while the camera is still opening it counts as
  // off here.
  const isCameraOn = camera.stream !== null;
  const hasSeveralCameras = useHasSeveralCameras(isCameraOn);
  // The choice is sent along when the run is issued, so a change during a talk would not reach it.
  // After an end or an error it counts for the next one.
  const canChooseSearch = phase === "idle" || phase === "ended" || phase === "error";
  return (
    <div className="space-y-3">
      <div className="flex flex-wrap gap-2">
        <Option
          aria-pressed={webSearch}
          disabled={!canChooseSearch}
          title={`${t("voice.realtime.webSearch.description")} ${t("voice.realtime.webSearch.costNotice")}`}
          onClick={singly(session.toggleWebSearch)}
        >
          <Globe aria-hidden />
          {t(webSearch ? "voice.realtime.webSearch.off" : "voice.realtime.webSearch.on")}
        </Option>
        <Option
          aria-pressed={isCameraOn}
          disabled={!canShowPictures}
          onClick={singly(() => session.toggleCamera())}
        >
          {isCameraOn ? <CameraOff aria-hidden /> : <Camera aria-hidden />}
          {t(isCameraOn ? "voice.realtime.cameraOff" : "voice.realtime.cameraOn")}
        </Option>
        {isCameraOn && hasSeveralCameras && (
          <Option busy={camera.isBusy} onClick={session.camera.flip}>
            <SwitchCamera aria-hidden />
            {t("voice.realtime.cameraFlip")}
          </Option>
        )}
      </div>
      {camera.error !== null && (
        <Alert variant="destructive">{t(getCameraErrorKey(camera.error))}</Alert>
      )}
    </div>
  );
}
