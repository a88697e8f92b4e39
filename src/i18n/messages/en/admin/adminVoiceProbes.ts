export const adminVoiceProbes = {
  "admin.rtvAudioImpressionProbe.charCount": "{{count}}/{{max}} characters",
  "admin.rtvAudioImpressionProbe.description":
    "Before an RTV session ends, the relay sends this to the live model as a last question about the learner's pronunciation and intonation. Empty means not configured: the step is skipped, and no built-in wording takes its place.",
  "admin.rtvAudioImpressionProbe.helpText":
    "Takes effect when the next session ends; running conversations are not affected. Saving an empty text deletes the setting.",
  "admin.rtvAudioImpressionProbe.placeholder":
    "Best written in English. For example: Before we finish, give the learner two short, encouraging sentences about their pronunciation and intonation.",
  "admin.rtvAudioImpressionProbe.statusConfigured": "Configured",
  "admin.rtvAudioImpressionProbe.statusUnconfigured":
    "Not configured: sessions end without a note on pronunciation",
  "admin.rtvAudioImpressionProbe.title": "RTV closing question: pronunciation",
  "admin.rtvInteractionObservationProbe.charCount": "{{count}}/{{max}} characters",
  "admin.rtvInteractionObservationProbe.description":
    "The second closing question of the same RTV session, asked after it has ended (ended_at), in the extended phase. It asks how to talk with this learner: the tone after corrections, topics that engage, whether pauses were thinking or not knowing. The answer goes to the persona of the next session, not into this session's report. It is billed at the realtime rate, so keep it short, and ask only what the model heard, never what strategy to use. Empty means not configured: the step is skipped.",
  "admin.rtvInteractionObservationProbe.helpText":
    "Takes effect when the next session ends; running conversations are not affected. Saving an empty text deletes the setting. Nobody waits for this answer, but it is billed at the realtime rate: keep it short.",
  "admin.rtvInteractionObservationProbe.placeholder":
    "Best written in English. For example: In two or three short notes, say how to talk with this learner. Report only what you noticed.",
  "admin.rtvInteractionObservationProbe.statusConfigured": "Configured",
  "admin.rtvInteractionObservationProbe.statusUnconfigured":
    "Not configured: the next session starts without these notes",
  "admin.rtvInteractionObservationProbe.title": "RTV closing question: interaction",
};
