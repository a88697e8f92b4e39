/**
 * Reduces samples to a loudness curve and finds quiet places in it. This number converts between
 * seconds and places in the curve, so whatever reads an envelope has to use it as well.
 */
export const WAVEFORM_POINTS_PER_SECOND = 100;

/** How loud a recording is from hundredth to hundredth of a second; its loudest moment is 1. */
export function computePeakEnvelope(samples: Float32Array, sampleRate: number): Float32Array {
  if (samples.length === 0 || !(sampleRate > 0)) return new Float32Array();
  // At 44,100 samples a second, a point covers 441 of them.
  const hop = Math.max(1, Math.round(sampleRate / WAVEFORM_POINTS_PER_SECOND));
  const envelope = new Float32Array(Math.ceil(samples.length / hop));
  let loudest = 0;
  for (let point = 0; point < envelope.length; point += 1) {
    const end = Math.min(samples.length, (point + 1) * hop);
    let sum = 0;
    for (let index = point * hop; index < end; index += 1) sum += samples[index]! ** 2;
    // The last point may cover fewer samples, so the sum is divided by the real count.
    envelope[point] = Math.sqrt(sum / (end - point * hop));
    loudest = Math.max(loudest, envelope[point]!);
  }
  // A wholly silent recording stays at zeros, since dividing by 0 would give NaN.
  return loudest > 0 ? envelope.map((value) => value / loudest) : envelope;
}

const SNAP_POINTS = 35;
const SILENCE = 0.08;

/** The quietest moment close by, so that a loop begins and ends between words. */
export function snapToSilence(envelope: Float32Array, seconds: number): number {
  const target = Math.round(seconds * WAVEFORM_POINTS_PER_SECOND);
  const last = Math.min(envelope.length - 1, target + SNAP_POINTS);
  let best: number | null = null;
  // Looks 0.35 seconds to either side. The first find has to be below `SILENCE`, later ones
  // quieter still, or equally quiet and nearer. Without a find, as with an empty envelope, the
  // time comes back unchanged.
  for (let point = Math.max(0, target - SNAP_POINTS); point <= last; point += 1) {
    const value = envelope[point]!;
    const least = best === null ? SILENCE : envelope[best]!;
    const isNearer = best !== null && Math.abs(point - target) < Math.abs(best - target);
    if (value < least || (value === least && isNearer)) best = point;
  }
  return best === null ? seconds : best / WAVEFORM_POINTS_PER_SECOND;
}
