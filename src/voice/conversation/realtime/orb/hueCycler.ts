import { clampToUnit } from "./numbers";

type Rgb = [red: number, green: number, blue: number];

const SATURATION = 0.85;
const WOBBLE_DEGREES = 6;
const WOBBLE_PER_SECOND = 2.3;
const LONGEST_STEP_MS = 100;

/** A pure colour, its brightness and the whole from 0 to 1. */
function hueToRgb(degrees: number, saturation: number): Rgb {
  const channel = (offset: number) => {
    const place = (((offset + degrees / 60) % 6) + 6) % 6;
    return 1 - saturation * Math.max(0, Math.min(place, 4 - place, 1));
  };
  return [channel(5), channel(3), channel(1)];
}

/** The next colour on a slow way round the circle of hues. */
export function createHueCycler(degreesPerSecond: number) {
  let hue = 0;
  let phase = 0;
  return (elapsedMs: number, intensity: number): Rgb => {
    const seconds = Math.min(Math.max(0, elapsedMs), LONGEST_STEP_MS) / 1000;
    hue += degreesPerSecond * seconds;
    phase += seconds;
    const wobble = Math.sin(phase * WOBBLE_PER_SECOND) * WOBBLE_DEGREES;
    const amount = clampToUnit(intensity);
    const [red, green, blue] = hueToRgb(hue + wobble, SATURATION);
    return [red * amount, green * amount, blue * amount];
  };
}
