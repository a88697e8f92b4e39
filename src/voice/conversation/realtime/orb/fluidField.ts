interface FluidSettings {
  /** What is left after a second, of 1. */
  densityDissipation: number;
  velocityDissipation: number;
  /** How much the whirls are kept up. */
  curl: number;
  pressureIterations: number;
  /** Of a cell, in widths of the field a second. */
  maxSpeed: number;
}

interface Splat {
  /** From 0 to 1, as the radius is. */
  x: number;
  y: number;
  forceX: number;
  forceY: number;
  radius: number;
  color: readonly [red: number, green: number, blue: number];
}

const LONGEST_STEP_S = 0.05;

const clamp = (value: number, low: number, high: number) =>
  value < low ? low : value > high ? high : value;

/** Dye in a square of moving water. It takes all its memory once, and then only exchanges buffers. */
export function createFluidField(size: number, settings: FluidSettings) {
  const n = Math.max(8, Math.floor(size));
  const last = n - 1;
  const field = () => new Float32Array(n * n);
  const water = () => ({ vx: field(), vy: field(), red: field(), green: field(), blue: field() });
  let now = water();
  let next = water();
  let pressure = field();
  let nextPressure = field();
  const divergence = field();
  const whirls = field();

  /** Gives the whirls back what the coarse cells take from them. */
  function strengthenWhirls(seconds: number): void {
    const { vx, vy } = now;
    for (let y = 1; y < last; y += 1) {
      for (let i = y * n + 1; i < y * n + last; i += 1) {
        whirls[i] = vy[i + 1]! - vy[i - 1]! - (vx[i + n]! - vx[i - n]!);
      }
    }
    for (let y = 1; y < last; y += 1) {
      for (let i = y * n + 1; i < y * n + last; i += 1) {
        const slopeX = Math.abs(whirls[i + 1]!) - Math.abs(whirls[i - 1]!);
        const slopeY = Math.abs(whirls[i + n]!) - Math.abs(whirls[i - n]!);
        const slope = Math.sqrt(slopeX * slopeX + slopeY * slopeY) + 0.00001;
        const push = (whirls[i]! * settings.curl * seconds) / slope;
        vx[i]! += slopeY * push;
        vy[i]! -= slopeX * push;
      }
    }
  }

  /** Water cannot be pressed together: as much flows into a cell as out of it. */
  function balance(): void {
    const { vx, vy } = now;
    for (let y = 1; y < last; y += 1) {
      for (let i = y * n + 1; i < y * n + last; i += 1) {
        divergence[i] = -0.5 * (vx[i + 1]! - vx[i - 1]! + vy[i + n]! - vy[i - n]!);
      }
    }
    pressure.fill(0);
    for (let round = 0; round < settings.pressureIterations; round += 1) {
      for (let y = 1; y < last; y += 1) {
        for (let i = y * n + 1; i < y * n + last; i += 1) {
          const around = pressure[i - 1]! + pressure[i + 1]! + pressure[i - n]! + pressure[i + n]!;
          nextPressure[i] = (divergence[i]! + around) / 4;
        }
      }
      [pressure, nextPressure] = [nextPressure, pressure];
    }
    for (let y = 1; y < last; y += 1) {
      for (let i = y * n + 1; i < y * n + last; i += 1) {
        vx[i]! -= 0.5 * (pressure[i + 1]! - pressure[i - 1]!);
        vy[i]! -= 0.5 * (pressure[i + n]! - pressure[i - n]!);
      }
    }
  }

  /** Every cell takes what the water brings to it, all of it with the speed from before. */
  function flow(seconds: number): void {
    const { vx, vy, red, green, blue } = now;
    const { vx: toVx, vy: toVy, red: toRed, green: toGreen, blue: toBlue } = next;
    const dyeLeft = settings.densityDissipation ** seconds;
    const speedLeft = settings.velocityDissipation ** seconds;
    for (let y = 0, i = 0; y < n; y += 1) {
      for (let x = 0; x < n; x += 1, i += 1) {
        const fromX = clamp(x - vx[i]! * seconds * n, 0.5, n - 1.5);
        const fromY = clamp(y - vy[i]! * seconds * n, 0.5, n - 1.5);
        const right = fromX - Math.floor(fromX);
        const below = fromY - Math.floor(fromY);
        const a = Math.floor(fromY) * n + Math.floor(fromX);
        const [b, c, d] = [a + 1, a + n, a + n + 1];
        const ofA = (1 - right) * (1 - below);
        const ofB = right * (1 - below);
        const ofC = (1 - right) * below;
        const ofD = right * below;
        toVx[i] = (vx[a]! * ofA + vx[b]! * ofB + vx[c]! * ofC + vx[d]! * ofD) * speedLeft;
        toVy[i] = (vy[a]! * ofA + vy[b]! * ofB + vy[c]! * ofC + vy[d]! * ofD) * speedLeft;
        toRed[i] = Math.min(
          1,
          (red[a]! * ofA + red[b]! * ofB + red[c]! * ofC + red[d]! * ofD) * dyeLeft,
        );
        toGreen[i] = Math.min(
          1,
          (green[a]! * ofA + green[b]! * ofB + green[c]! * ofC + green[d]! * ofD) * dyeLeft,
        );
        toBlue[i] = Math.min(
          1,
          (blue[a]! * ofA + blue[b]! * ofB + blue[c]! * ofC + blue[d]! * ofD) * dyeLeft,
        );
      }
    }
    [now, next] = [next, now];
  }

  function limitSpeed(): void {
    const { vx, vy } = now;
    const { maxSpeed } = settings;
    for (let i = 0; i < n * n; i += 1) {
      const square = vx[i]! * vx[i]! + vy[i]! * vy[i]!;
      if (square <= maxSpeed * maxSpeed) continue;
      const slower = maxSpeed / Math.sqrt(square);
      vx[i]! *= slower;
      vy[i]! *= slower;
    }
  }

  return {
    /** Pushes the water at one place and colours it. */
    splat({ x, y, forceX, forceY, radius, color }: Splat): void {
      const { vx, vy, red, green, blue } = now;
      const [centreX, centreY] = [x * n, y * n];
      const r = Math.max(1, radius * n);
      const fromX = clamp(Math.floor(centreX - r), 0, last);
      const toX = clamp(Math.ceil(centreX + r), 0, last);
      const fromY = clamp(Math.floor(centreY - r), 0, last);
      const toY = clamp(Math.ceil(centreY + r), 0, last);
      for (let cellY = fromY; cellY <= toY; cellY += 1) {
        for (let cellX = fromX; cellX <= toX; cellX += 1) {
          const distance = (cellX - centreX) ** 2 + (cellY - centreY) ** 2;
          if (distance > r * r) continue;
          const weight = Math.exp(-distance / (0.33 * r * r));
          const i = cellY * n + cellX;
          vx[i]! += forceX * weight;
          vy[i]! += forceY * weight;
          red[i]! += color[0] * weight;
          green[i]! += color[1] * weight;
          blue[i]! += color[2] * weight;
        }
      }
    },

    /** A long pause counts as a short one. */
    step(seconds: number): void {
      if (!(seconds > 0)) return;
      const elapsed = Math.min(seconds, LONGEST_STEP_S);
      strengthenWhirls(elapsed);
      balance();
      flow(elapsed);
      balance();
      limitSpeed();
    },

    /** Into the bytes of a picture of the same size: the colour at its brightest, and how much of it. */
    render(pixels: Uint8ClampedArray): void {
      const { red, green, blue } = now;
      for (let i = 0; i < n * n; i += 1) {
        const most = Math.max(red[i]!, green[i]!, blue[i]!);
        const bright = most > 0 ? 255 / most : 0;
        pixels[i * 4] = red[i]! * bright;
        pixels[i * 4 + 1] = green[i]! * bright;
        pixels[i * 4 + 2] = blue[i]! * bright;
        pixels[i * 4 + 3] = Math.min(most, 1) * 255;
      }
    },
  };
}
