/*
 * Paints the visible stretch of an envelope, one bar for each CSS pixel of the canvas's width.
 * `windowStart` and `PLAYHEAD_POSITION` share one fraction, so the playhead stands where the bars
 * change from heard to coming. Each call clears the canvas and paints it anew from its arguments;
 * only the theme's colours are kept between calls.
 */
import { WAVEFORM_POINTS_PER_SECOND } from "./envelope";
import type { PlayerState } from "./referencePlayer";

/** The golden section: what has been heard lies to the left, what comes has the smaller part. */
const PLAYHEAD_FRACTION = 0.618;

export const PLAYHEAD_POSITION = `${PLAYHEAD_FRACTION * 100}%`;

/** The time at the left edge, rounded to the waveform's points. Below 0 near the beginning. */
export const windowStart = (time: number, windowSeconds: number) =>
  Math.round((time - windowSeconds * PLAYHEAD_FRACTION) * WAVEFORM_POINTS_PER_SECOND) /
  WAVEFORM_POINTS_PER_SECOND;

const readColors = () => {
  const style = getComputedStyle(document.documentElement);
  return {
    text: style.getPropertyValue("--foreground"),
    loop: style.getPropertyValue("--primary"),
  };
};

/**
 * Shared by all canvases, and valid for as long as the root element's class stays the same.
 */
let colors: { theme: string; values: ReturnType<typeof readColors> } | undefined;

/** Asked for with each frame, and read anew only when the theme has changed. */
function themeColors() {
  const theme = document.documentElement.className;
  if (colors?.theme !== theme) colors = { theme, values: readColors() };
  return colors.values;
}

interface Waveform extends Pick<PlayerState, "envelope" | "loop"> {
  time: number;
  windowSeconds: number;
}

export function drawWaveform(canvas: HTMLCanvasElement, waveform: Waveform): void {
  const { envelope, loop, time, windowSeconds } = waveform;
  const { clientWidth: width, clientHeight: height } = canvas;
  const scale = window.devicePixelRatio || 1;
  const [pixelWidth, pixelHeight] = [Math.round(width * scale), Math.round(height * scale)];
  // Setting a canvas's size clears it and resets its transform even when the number is the same.
  // So it is set only on a change, and before `setTransform`.
  if (canvas.width !== pixelWidth) canvas.width = pixelWidth;
  if (canvas.height !== pixelHeight) canvas.height = pixelHeight;
  const pen = canvas.getContext("2d");
  if (!pen) return;
  pen.setTransform(scale, 0, 0, scale, 0, 0);
  pen.clearRect(0, 0, width, height);
  // The canvas is already cleared here, so the former recording's picture does not linger while
  // the next one loads.
  if (envelope.length === 0) return;

  const start = windowStart(time, windowSeconds);
  const secondsPerColumn = windowSeconds / Math.max(1, width);
  // At 400 pixels for 8 seconds a column covers 0.02 seconds, hence 2 points, and shows the louder
  // one. On wide canvases it stays at 1, and neighbouring columns may share a point.
  const pointsPerColumn = Math.max(1, Math.round(secondsPerColumn * WAVEFORM_POINTS_PER_SECOND));
  const totalSeconds = envelope.length / WAVEFORM_POINTS_PER_SECOND;
  const { text, loop: loopColor } = themeColors();
  for (let x = 0; x < width; x += 1) {
    const at = start + x * secondsPerColumn;
    if (at < 0 || at >= totalSeconds) continue;
    const point = Math.round(at * WAVEFORM_POINTS_PER_SECOND);
    let peak = 0;
    for (let index = 0; index < pointsPerColumn; index += 1) {
      peak = Math.max(peak, envelope[point + index] ?? 0);
    }
    const { region } = loop;
    const isLooped = region !== null && at >= region.startSeconds && at <= region.endSeconds;
    pen.fillStyle = isLooped ? loopColor : text;
    pen.globalAlpha = isLooped ? 0.85 : at <= time ? 0.72 : 0.32;
    const halfHeight = Math.max(1, peak * (height / 2 - 2));
    pen.fillRect(x, height / 2 - halfHeight, 1, halfHeight * 2);
  }
}
