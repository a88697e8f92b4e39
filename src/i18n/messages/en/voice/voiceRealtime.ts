export const voiceRealtime = {
  "voice.realtime.aiSpeaking": "Speaking",
  "voice.realtime.cameraFlip": "Flip",
  "voice.realtime.cameraOff": "Stop camera",
  "voice.realtime.cameraOn": "Start camera",
  "voice.realtime.cameraPreview": "What your partner sees",
  "voice.realtime.connected": "Connected",
  "voice.realtime.endedTitle": "Conversation ended",
  "voice.realtime.error.cameraDenied":
    "Camera access is needed. Allow it in your browser and try again.",
  "voice.realtime.error.cameraGeneric": "The camera could not be started. Please try again.",
  "voice.realtime.error.cameraUnavailable": "No camera is available.",
  "voice.realtime.error.connectionLost": "The connection dropped. Please try again.",
  "voice.realtime.error.dailyCapReached":
    "Today's realtime voice budget is used up. Try again tomorrow.",
  "voice.realtime.error.generic": "Something went wrong. Please try again.",
  "voice.realtime.error.insufficientPoints": "Not enough voice points to start a conversation.",
  "voice.realtime.error.micDenied":
    "Microphone access is needed to start. Allow it in your browser and try again.",
  "voice.realtime.error.micUnavailable": "No microphone is available.",
  "voice.realtime.error.noRoleConfigured": "No conversation role is configured yet.",
  "voice.realtime.error.notEntitled":
    "Your membership tier does not include AI realtime voice conversation.",
  "voice.realtime.exit": "Leave",
  "voice.realtime.fetchingTicket": "Connecting…",
  "voice.realtime.hangUp": "Hang up",
  "voice.realtime.issuingRun": "Calling…",
  "voice.realtime.listening": "Your turn",
  "voice.realtime.micLive": "Your microphone is on until you hang up.",
  "voice.realtime.requestingMic": "Turning on the microphone…",
  "voice.realtime.retry": "Retry",
  "voice.realtime.start": "Call",
  "voice.realtime.startHint":
    "Talk as on the phone, and cut in whenever you like. Leaving this page hangs up.",
  "voice.realtime.subtitle": "A phone call in English about anything you like",
  "voice.realtime.talkAgain": "Talk again",
  "voice.realtime.title": "RTV Mode",
  "voice.realtime.webSearch.costNotice": "Each search costs extra voice points.",
  "voice.realtime.webSearch.description":
    "Your partner can look things up on the web while you talk.",
  "voice.realtime.webSearch.off": "Stop web search",
  "voice.realtime.webSearch.on": "Search the web",
};
