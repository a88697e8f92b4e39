export const challengePlay = {
  "challengePlay.alreadyCompletedBody":
    "Only your first result counts for each set -- you can't retake it.",
  "challengePlay.alreadyCompletedTitle": "You've already taken this challenge",
  "challengePlay.anonClaimBody":
    "We'll send your results to this email -- register your account to see the question-by-question breakdown.",
  "challengePlay.anonClaimButton": "See My Results",
  "challengePlay.anonClaimEmailPlaceholder": "Enter your email address",
  "challengePlay.anonClaimFailed": "Submission failed. Please try again.",
  "challengePlay.anonClaimInvalidEmail": "Please enter a valid email address.",
  "challengePlay.anonClaimPrompt": "Enter your email to see your results",
  "challengePlay.anonClaimRegisterNow": "Register Now to View",
  "challengePlay.anonClaimSuccessBody":
    "Open the link in that email and finish registering to see your question-by-question results.",
  "challengePlay.anonClaimSuccessTitle": "Your results are on their way to your inbox",
  "challengePlay.anonCompleteFailed": "Couldn't submit your results. Please try again.",
  "challengePlay.completedTitle": "Challenge Complete!",
  "challengePlay.creatorBody":
    "This set was created from your own results -- here's your original score.",
  "challengePlay.creatorFallbackName": "The set's creator",
  "challengePlay.creatorTitle": "This is your own challenge set",
  "challengePlay.durationLabel": "Time",
  "challengePlay.errorGeneric": "Something went wrong. Please try again later.",
  "challengePlay.finishButton": "Finish Challenge",
  "challengePlay.finishConfirmAction": "Yes, Finish",
  "challengePlay.finishConfirmDescription":
    "Your score will be locked in once you finish -- you won't be able to retake it or change your answers.",
  "challengePlay.finishConfirmTitle": "Finish this challenge?",
  "challengePlay.finishFailed": "Submission failed. Please try again.",
  "challengePlay.gradeFailed": "Grading failed. Please try again.",
  "challengePlay.inviterFallbackName": "The friend who invited you",
  "challengePlay.notFound": "This challenge link doesn't exist.",
  "challengePlay.questionCounter": "Question {{current}} of {{total}}",
  "challengePlay.quotaBlocked":
    "You've reached today's challenge limit. Upgrade your membership to keep challenging.",
  "challengePlay.readyToFinishBody":
    "You've answered every question. Tap below to finish the challenge and see your score.",
  "challengePlay.registerToStartButton": "Sign up to start",
  "challengePlay.revoked": "This challenge link is no longer available.",
  "challengePlay.startButton": "Start Challenge",
  "challengePlay.startFailed": "Couldn't start the challenge. Please try again.",
  "challengePlay.submittingResult": "Submitting your score…",
  "challengePlay.viewChallengeSet": "View Challenge Page",
  "challengePlay.vsCreatorLine":
    "You got {{userCorrect}} right / {{creator}} got {{creatorCorrect}} right",
} as const;
