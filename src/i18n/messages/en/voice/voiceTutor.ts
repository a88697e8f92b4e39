export const voiceTutor = {
  "voice.tutor.balanceCriticalWarning": "Less than a minute of talk is left on your voice points.",
  "voice.tutor.balanceLowGentle": "You have voice points for about {{minutes}} more min.",
  "voice.tutor.captureTooQuiet": "We couldn't hear you. Speak a little louder.",
  "voice.tutor.continueSession": "Continue talking",
  "voice.tutor.endSession": "End",
  "voice.tutor.endedPageLeft":
    "You left this page, so the conversation stopped. Anything you had begun to say was not sent.",
  "voice.tutor.endedPointsExhausted": "Your voice points are used up.",
  "voice.tutor.endedSuperseded": "You have started another conversation elsewhere.",
  "voice.tutor.endedTitle": "Conversation ended",
  "voice.tutor.error.audioTooLong":
    "That was a bit long -- try splitting it into shorter sentences.",
  "voice.tutor.error.audioworkletFailed": "Audio failed to start. Please refresh and try again.",
  "voice.tutor.error.generic": "Something went wrong. Please try again.",
  "voice.tutor.error.insufficientPoints": "Not enough voice points. Check your account page.",
  "voice.tutor.error.llmFailed": "The AI failed to reply. Please try again.",
  "voice.tutor.error.micDenied":
    "Microphone access is needed to start. Allow it in your browser and try again.",
  "voice.tutor.error.micUnavailable": "No microphone is available.",
  "voice.tutor.error.networkUnreachable":
    "Couldn't reach the voice service. Check your network and try again.",
  "voice.tutor.error.noRoleConfigured": "No VTT role is configured yet.",
  "voice.tutor.error.recordingNotSupported":
    "Your browser doesn't support recording. Try a different browser.",
  "voice.tutor.error.roleGone": "This role no longer exists. Please start again.",
  "voice.tutor.error.runExpired": "This practice session has expired. Please start again.",
  "voice.tutor.error.sttFailed": "We couldn't make out what you said. Please try again.",
  "voice.tutor.error.ttsUnavailable": "Voice playback isn't available right now. Please try again.",
  "voice.tutor.error.wrongMode":
    "This conversation doesn't belong to VTT mode. Please start again.",
  "voice.tutor.exit": "Leave",
  "voice.tutor.finishSpeaking": "I've finished speaking",
  "voice.tutor.greeting": "Hi, I'm {{name}}. What would you like to talk about today?",
  "voice.tutor.greetingGeneric": "Hi! What would you like to talk about today?",
  "voice.tutor.issuingRun": "Calling your tutor…",
  "voice.tutor.judging": "Finished?",
  "voice.tutor.listening": "Your turn",
  "voice.tutor.recordingLong":
    "You've been speaking for a minute. Pause, and you'll get an answer.",
  "voice.tutor.replying": "Speaking",
  "voice.tutor.requestingMic": "Turning on the microphone…",
  "voice.tutor.retry": "Retry",
  "voice.tutor.start": "Start talking",
  "voice.tutor.startHint":
    "Just talk. Your tutor notices when you have finished, and you can cut in at any time.",
  "voice.tutor.subtitle": "Speak English with a tutor who answers aloud",
  "voice.tutor.talkAgain": "Talk again",
  "voice.tutor.thinking": "Thinking…",
  "voice.tutor.title": "AI tutor",
  "voice.tutor.upgrade": "Upgrade",
};
