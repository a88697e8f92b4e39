import type { Direction } from "../api/realtime";
import { atEnd } from "./atEnd";
import { readRelayMessage, type RelayMessage } from "./relayMessages";

/** The first byte of each frame tells what it is. */
const SOUND = 1;
const PICTURE = 2;
/** On a slow network sound goes first. */
const PICTURES_WAIT_FROM_BYTES = 64_000;
/** Ten seconds of sound that have not left: the network is gone, whatever the browser says. */
const LOST_FROM_BYTES = 480_000;

interface RelayLineOptions {
  onMessage: (message: RelayMessage) => void;
  /** One channel, 16 bits a sample. */
  onSound: (frame: ArrayBuffer) => void;
  /** Not told when the signal ends the line. */
  onLost: (reason: string) => void;
}

export type RelayLine = ReturnType<typeof createRelayLine>;

/** What goes over the live connection, and in which form. Once the signal ends it, nothing is told. */
export function createRelayLine(
  socket: WebSocket,
  signal: AbortSignal,
  { onMessage, onSound, onLost }: RelayLineOptions,
) {
  let isEcho = false;
  const isOpen = () => socket.readyState === socket.OPEN;

  const receive = ({ data }: MessageEvent<string | ArrayBuffer>) => {
    if (typeof data !== "string") {
      const isOwn = isEcho && new Uint8Array(data)[0] === SOUND;
      return onSound(isOwn ? data.slice(1) : data);
    }
    const message = readRelayMessage(data);
    if (message?.type === "session.config") isEcho = message.isEcho;
    if (message) onMessage(message);
  };

  const send = (kind: number, bytes: Uint8Array) => {
    if (!isOpen()) return;
    const frame = new Uint8Array(bytes.length + 1);
    frame[0] = kind;
    frame.set(bytes, 1);
    socket.send(frame);
  };

  socket.binaryType = "arraybuffer";
  socket.addEventListener("message", receive, { signal });
  socket.addEventListener("close", ({ code }) => onLost(`closed ${code}`), { signal });
  socket.addEventListener("error", () => console.warn("[voice] realtime relay socket error"), {
    signal,
  });
  atEnd(signal, () => socket.close(1000, "client teardown"));

  return {
    isOpen,

    sendSound(frame: Uint8Array): void {
      if (socket.bufferedAmount > LOST_FROM_BYTES) onLost("stalled");
      else send(SOUND, frame);
    },

    /** A JPEG file. */
    sendPicture(picture: Uint8Array): void {
      if (socket.bufferedAmount < PICTURES_WAIT_FROM_BYTES) send(PICTURE, picture);
    },

    requestDirection: ({ source, target }: Direction) =>
      socket.send(
        JSON.stringify({
          type: "translation.direction.update",
          source_language: source,
          target_language: target,
        }),
      ),
  };
}
