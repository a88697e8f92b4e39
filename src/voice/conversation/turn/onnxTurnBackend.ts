/*
 * Fetches the turn model while the ONNX runtime and its wasm file are imported, then builds one
 * session. The function returned runs that session on the features of one turn.
 */
import type { Samples } from "../../practice/capture/pcm";
import { LOG_MEL_CONFIG } from "./logMel";

/** From the features of a turn to the probability that it has ended. */
export type TurnBackend = (features: Samples) => Promise<number>;

async function fetchModel(url: string): Promise<ArrayBuffer> {
  const response = await fetch(url);
  // A fetch does not reject on an HTTP error, whose body would otherwise be taken for the model.
  if (!response.ok) throw new Error(`Turn model: HTTP ${response.status}`);
  return response.arrayBuffer();
}

export async function createOnnxTurnBackend(modelUrl: string): Promise<TurnBackend> {
  const [model, { env, InferenceSession, Tensor }, { default: wasm }] = await Promise.all([
    fetchModel(modelUrl),
    import("onnxruntime-web/wasm"),
    import("onnxruntime-web/ort-wasm-simd-threaded.wasm?url"),
  ]);
  // Must be set before the session is created, which loads the wasm.
  env.wasm.wasmPaths = { wasm };
  const session = await InferenceSession.create(model, {
    executionProviders: ["wasm"],
    graphOptimizationLevel: "all",
  });
  return async (features) => {
    const shape = [1, LOG_MEL_CONFIG.nMels, LOG_MEL_CONFIG.nFrames];
    const { logits } = await session.run({
      input_features: new Tensor("float32", features, shape),
    });
    // Without logits this is NaN.
    return Number(logits?.data[0]);
  };
}
