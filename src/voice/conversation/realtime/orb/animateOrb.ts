/*
 * Every animation frame turns the current voice level into one step of a coloured cloud on a small
 * square canvas. The raw level sets the pace through the syllable estimator, while a smoothed copy
 * sets the strength. The swimmer turns both into a stroke, the stroke pushes and dyes the fluid,
 * and the fluid is then advanced and copied to the canvas.
 */
import { createFluidField } from "./fluidField";
import { createHueCycler } from "./hueCycler";
import { createOrbSwimmer } from "./orbSwimmer";
import {
  createLevelSmoother,
  createSyllableRateEstimator,
  paceFromSyllableRate,
} from "./speechPace";

const ORB_SETTINGS = {
  grid: 96,
  densityDissipation: 0.7,
  velocityDissipation: 0.94,
  curl: 9,
  pressureIterations: 6,
  maxSpeed: 6,
  dye: 7.9,
  splatForce: 700,
  hueCycleDegreesPerSecond: 26,
  attackMs: 1400,
  decayMs: 2600,
  seed: 24_301,
};
const FIRST_FRAME_MS = 16;

/**
 * Draws a cloud that the voice stirs, frame by frame while the page can be seen. Returns how to end
 * it.
 */
export function animateOrb(canvas: HTMLCanvasElement, readLevel: () => number): () => void {
  const { grid, dye, splatForce } = ORB_SETTINGS;
  canvas.width = grid;
  canvas.height = grid;
  const context = canvas.getContext("2d");
  if (!context) return () => undefined;
  const picture = context.createImageData(grid, grid);
  const fluid = createFluidField(grid, ORB_SETTINGS);
  const swimmer = createOrbSwimmer(ORB_SETTINGS.seed);
  const nextColor = createHueCycler(ORB_SETTINGS.hueCycleDegreesPerSecond);
  const smooth = createLevelSmoother(ORB_SETTINGS.attackMs, ORB_SETTINGS.decayMs);
  const syllables = createSyllableRateEstimator();
  let frame = 0;
  let lastTime: number | null = null;

  const draw = (timeMs: number) => {
    const elapsedMs = lastTime === null ? FIRST_FRAME_MS : timeMs - lastTime;
    lastTime = timeMs;
    const level = readLevel();
    // The estimator needs the raw level: smoothing over more than a second would flatten the
    // syllables it counts.
    const pace = paceFromSyllableRate(syllables.push(level, timeMs));
    const stroke = swimmer.step(pace, smooth(level, elapsedMs), elapsedMs);
    // Without a stroke the hue rests too, but the fluid still steps below, so old dye drifts on
    // and fades.
    if (stroke.force > 0) {
      // Swimmer coordinates run round 0, the fluid's from 0 to 1: an x of 0.66 lands at 0.83.
      fluid.splat({
        x: stroke.x * 0.5 + 0.5,
        y: stroke.y * 0.5 + 0.5,
        forceX: stroke.dx * splatForce * stroke.force,
        forceY: stroke.dy * splatForce * stroke.force,
        radius: stroke.radius,
        color: nextColor(elapsedMs, stroke.force * stroke.travel * dye),
      });
    }
    fluid.step(elapsedMs / 1000);
    fluid.render(picture.data);
    context.putImageData(picture, 0, 0);
  };

  const run = () => {
    frame = requestAnimationFrame((timeMs) => {
      draw(timeMs);
      run();
    });
  };
  // Cancelling first keeps a single loop running. Forgetting the last time keeps the hidden spell
  // out of the next frame's elapsed time.
  const followVisibility = () => {
    cancelAnimationFrame(frame);
    lastTime = null;
    if (!document.hidden) run();
  };
  document.addEventListener("visibilitychange", followVisibility);
  followVisibility();
  return () => {
    cancelAnimationFrame(frame);
    document.removeEventListener("visibilitychange", followVisibility);
  };
}
