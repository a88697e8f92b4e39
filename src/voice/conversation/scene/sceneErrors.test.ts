// @vitest-environment node
import { expect, test } from "vitest";
import { recorderError } from "../../practice/capture/microphone";
import { classifyMicrophoneError, sceneErrorText } from "./sceneErrors";

// The microphone codes have texts of their own. A recorder that failed to start has none, and gets
// the text of its recovery.
test.each([
  ["AUDIOWORKLET_FAILED", "scene.error.transient"],
  ["MICROPHONE_NOT_AVAILABLE", "scene.immersive.micUnavailable"],
  ["MICROPHONE_PERMISSION_DENIED", "scene.immersive.micDenied"],
] as const)("%s is told as what it is", (code, text) => {
  expect(sceneErrorText(classifyMicrophoneError(recorderError(code, "")))).toBe(text);
});
