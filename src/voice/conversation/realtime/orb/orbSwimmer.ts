/*
 * A point wanders by a randomly changing turn rate while being steered gently towards targets that
 * are replaced when reached or timed out. Each step updates the target, then the heading, then the
 * position, and reports the movement as a stroke. Pace governs speed and restlessness; level
 * governs only force and radius, so the point keeps swimming in silence. Position, heading, target
 * and random sequence persist between steps, so equal seeds and inputs give equal paths.
 */
import { clampToUnit, createSeededRandom, smoothstep } from "./numbers";

const HOME_RADIUS = 0.66;
const ARRIVAL_DISTANCE = 0.12;
const SLOWEST_SPEED = 0.02;
const FASTEST_SPEED = 0.62;
const CALMEST = 1.1;
const MOST_RESTLESS = 3.4;
const TURN_MEMORY_S = 1.1;
const SHARPEST_TURN = 2.6;
const STEERING = 0.55;
const HOMING = 3;
const QUIETEST_LEVEL = 0.02;
const LONGEST_STEP_MS = 100;

const between = (low: number, high: number, share: number) => low + (high - low) * share;

/** The short way round, from -π to π. */
const wrapAngle = (angle: number) => {
  // The second remainder is needed because % keeps the sign of a negative angle. 1.5π comes out as
  // -0.5π.
  const turn = 2 * Math.PI;
  return ((((angle + Math.PI) % turn) + turn) % turn) - Math.PI;
};

/**
 * A point that wanders inside a circle round (0, 0) and stirs the water where it passes. Fast speech
 * makes it fast and restless, loud speech strong.
 */
export function createOrbSwimmer(seed: number) {
  const random = createSeededRandom(seed);
  let [x, y, heading, turnRate] = [0, 0, 0, 0];
  let [targetX, targetY, targetSeconds] = [0, 0, 0];

  function pickTarget(): void {
    // The square root spreads targets evenly over the area; without it they would crowd the
    // middle. A draw of 0.25 gives half the radius.
    const distance = Math.sqrt(random()) * HOME_RADIUS;
    const angle = random() * 2 * Math.PI;
    targetX = distance * Math.cos(angle);
    targetY = distance * Math.sin(angle);
    targetSeconds = 2.5 + random() * 3.5;
  }
  pickTarget();

  // Normally distributed numbers by the Box-Muller method; the lower bound keeps the logarithm of
  // 0 out.
  const normalRandom = () =>
    Math.sqrt(-2 * Math.log(Math.max(1e-9, random()))) * Math.cos(2 * Math.PI * random());

  // A share of at most 1 stops the turn at the wanted direction instead of swinging past it.
  const turnTowards = (toX: number, toY: number, share: number) => {
    heading += wrapAngle(Math.atan2(toY, toX) - heading) * Math.min(1, share);
  };

  return {
    step(pace: number, level: number, elapsedMs: number) {
      const seconds = Math.min(Math.max(0, elapsedMs), LONGEST_STEP_MS) / 1000;
      const speed = between(SLOWEST_SPEED, FASTEST_SPEED, smoothstep(pace));
      const restlessness = between(CALMEST, MOST_RESTLESS, smoothstep(pace));
      const [fromX, fromY] = [x, y];

      targetSeconds -= seconds;
      const isThere = Math.hypot(targetX - x, targetY - y) < ARRIVAL_DISTANCE;
      if (targetSeconds <= 0 || isThere) pickTarget();

      turnRate -= (turnRate / TURN_MEMORY_S) * seconds;
      // Random pushes add up by the square root of time, so the wandering stays about equally
      // strong at different frame rates.
      turnRate += normalRandom() * restlessness * Math.sqrt(seconds);
      turnRate = Math.min(SHARPEST_TURN, Math.max(-SHARPEST_TURN, turnRate));
      heading += turnRate * seconds;
      turnTowards(targetX - x, targetY - y, STEERING * seconds);

      x += Math.cos(heading) * speed * seconds;
      y += Math.sin(heading) * speed * seconds;
      const distance = Math.hypot(x, y);
      // Past the edge the point is put back on the circle, and its heading is turned inwards so
      // that it does not keep pressing outwards.
      if (distance > HOME_RADIUS) {
        turnTowards(-x, -y, HOMING * seconds);
        x *= HOME_RADIUS / distance;
        y *= HOME_RADIUS / distance;
      }

      const loudness = clampToUnit(level);
      // Measured after the pull back to the edge, so the stroke matches the way really taken.
      const [dx, dy] = [x - fromX, y - fromY];
      return {
        x,
        y,
        dx,
        dy,
        /** The way, measured by the longest one between two pictures. */
        travel: Math.min(1, Math.hypot(dx, dy) / (FASTEST_SPEED / 60)),
        force: loudness > QUIETEST_LEVEL ? smoothstep(loudness) : 0,
        radius: 0.06 + smoothstep(loudness) * 0.09,
      };
    },
  };
}
