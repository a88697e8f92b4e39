/*
 * Hands the same live stream to one recording after another and asks for the microphone only when
 * no track of the last stream is live. Calling release stops the stream and also ends an opening
 * still under way.
 */
import { createRuns } from "@/platform/latestOnly";
import { openMicrophone, RecorderError, stopTracks } from "../../practice/capture/microphone";

export type SharedMicrophone = ReturnType<typeof createSharedMicrophone>;

/** One microphone for all recordings of a dialogue: some browsers ask at each opening. */
export function createSharedMicrophone() {
  const openings = createRuns();
  let stream: MediaStream | null = null;
  let tellLoss = () => undefined as void;

  function release(): void {
    openings.end();
    stopTracks(stream);
    stream = null;
  }

  return {
    async open(): Promise<MediaStream> {
      if (stream?.getTracks().some(({ readyState }) => readyState === "live")) return stream;
      release();
      const isWanted = openings.begin();
      const opened = await openMicrophone();
      // The stream may arrive after a release or a newer open; it is stopped here, or the
      // microphone would stay on with no owner.
      if (!isWanted()) {
        stopTracks(opened);
        throw new RecorderError("MICROPHONE_NOT_AVAILABLE", "no longer wanted");
      }
      stream = opened;
      for (const track of opened.getTracks()) {
        // Tracks of a replaced or released stream no longer match, so they report no loss.
        track.addEventListener("ended", () => stream === opened && tellLoss());
      }
      return opened;
    },

    release,

    /** Unplugged, or its permission was taken back. */
    onLost: (listener: () => void) => {
      tellLoss = listener;
    },
  };
}
