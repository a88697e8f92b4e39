export const voiceResult = {
  "voice.phonemeGuide.b.description":
    "The same lips as for /p/, but the vocal cords vibrate and there is hardly any puff of air.",
  "voice.phonemeGuide.b.title": "Voiced B",
  "voice.phonemeGuide.d.description":
    "The same mouth as for /t/, but the vocal cords vibrate and less air comes out.",
  "voice.phonemeGuide.d.title": "Voiced D",
  "voice.phonemeGuide.f.description":
    "Rest your upper teeth lightly on your lower lip and blow air through the gap. The vocal cords do not vibrate.",
  "voice.phonemeGuide.f.title": "Voiceless F",
  "voice.phonemeGuide.g.description":
    "The same mouth as for /k/, but the vocal cords vibrate and less air comes out.",
  "voice.phonemeGuide.g.title": "Voiced G",
  "voice.phonemeGuide.k.description":
    "Raise the back of the tongue against the soft palate, stop the air, then let it burst out. The vocal cords do not vibrate.",
  "voice.phonemeGuide.k.title": "Voiceless K",
  "voice.phonemeGuide.p.description":
    "Close your lips, stop the air, then let it burst out: a hand before your mouth feels it. The vocal cords do not vibrate.",
  "voice.phonemeGuide.p.title": "Voiceless P",
  "voice.phonemeGuide.s.description":
    "Bring your teeth close together, with the tip of the tongue just behind them, and let a thin stream of air hiss through. The vocal cords do not vibrate.",
  "voice.phonemeGuide.s.title": "Voiceless S",
  "voice.phonemeGuide.t.description":
    "Press the tip of the tongue against the ridge behind your upper teeth, stop the air, then let it burst out. The vocal cords do not vibrate.",
  "voice.phonemeGuide.t.title": "Voiceless T",
  "voice.phonemeGuide.v.description":
    "The same mouth as for /f/, but the vocal cords vibrate: your lower lip tingles. Do not round your lips as for /w/.",
  "voice.phonemeGuide.v.title": "Voiced V",
  "voice.phonemeGuide.z.description":
    "The same mouth as for /s/, but the vocal cords vibrate: it buzzes like a bee. A final s after a voiced sound is said /z/, as in “dogs” and “plays”.",
  "voice.phonemeGuide.z.title": "Voiced Z",
  "voice.result.accuracy": "Accuracy {{score}}",
  "voice.result.excellent": "Every sound is clear. Excellent!",
  "voice.result.fair": "Some sounds need practice.",
  "voice.result.fluency": "Fluency {{score}}",
  "voice.result.good": "Good. One or two sounds can be clearer.",
  "voice.result.guideToggle": "How to say it",
  "voice.result.inserted": "Added: {{words}}",
  "voice.result.insertedOne": "“{{word}}” was added",
  "voice.result.keepItUp": "Well read. Keep it up!",
  "voice.result.lowPhoneme": "Practice the sound /{{target}}/ ({{score}})",
  "voice.result.lowSyllable": "Practice the syllable “{{target}}” ({{score}})",
  "voice.result.missingBreak": "Pause before “{{word}}”",
  "voice.result.missingBreakMany":
    "{{count}} pauses were missing. Rest briefly at each comma and full stop.",
  "voice.result.omitted": "Left out: {{words}}",
  "voice.result.omittedOne": "“{{word}}” was left out",
  "voice.result.phonemeHeading": "Sounds in “{{word}}”",
  "voice.result.phonemeToggle": "{{word}}, show its sounds",
  "voice.result.prosody": "Rhythm {{score}}",
  "voice.result.scoreLabel": "Pronunciation",
  "voice.result.substituted": "“{{expected}}” was read as “{{spoken}}”",
  "voice.result.unexpectedBreak": "Do not pause before “{{word}}”",
  "voice.result.unexpectedBreakMany":
    "{{count}} pauses were in the wrong place. Try to read each phrase in one go.",
  "voice.score.accuracy": "Accuracy",
  "voice.score.completeness": "Completeness",
  "voice.score.fluency": "Fluency",
  "voice.score.pronunciation": "Pronunciation",
  "voice.score.prosody": "Rhythm",
};
