export const reviewReinforcement = {
  "review.reinforcement.alreadySubmitted":
    "This round of reinforcement practice has already been submitted.",
  "review.reinforcement.checkingPhase": "Checking the question bank...",
  "review.reinforcement.collapseExplanation": "Hide Explanation",
  "review.reinforcement.completeSubtitle":
    "This round's results have been saved; reinforcement practice does not change your next review time.",
  "review.reinforcement.completeTitle": "Reinforcement Practice Complete",
  "review.reinforcement.continueButton": "Continue Practicing",
  "review.reinforcement.correct": "Correct",
  "review.reinforcement.correctCount": "Correct",
  "review.reinforcement.expandExplanation": "Show Explanation",
  "review.reinforcement.explanationFailed": "Failed to generate the explanation",
  "review.reinforcement.explanationLabel": "Explanation: ",
  "review.reinforcement.explanationMembershipRequired":
    "AI explanations are a paid membership feature. If you have a membership activation code, redeem it on the Account page; otherwise, upgrade your membership to unlock this.",
  "review.reinforcement.finishSubmit": "Finish & Submit",
  "review.reinforcement.generatingExplanation": "Generating explanation...",
  "review.reinforcement.incorrect": "Incorrect — correct answer: {{answer}}",
  "review.reinforcement.insufficientBody":
    "There aren't enough reinforcement questions yet for the words in this round. The system has logged which words need more questions — practice will be available once an administrator adds them.",
  "review.reinforcement.insufficientTitle": "Not enough questions yet",
  "review.reinforcement.learnNewWordsButton": "Learn New Words",
  "review.reinforcement.loadFailed":
    "Failed to load reinforcement practice info, please try again.",
  "review.reinforcement.nextQuestion": "Next Question",
  "review.reinforcement.noQuestionsAvailable":
    "No questions are available right now, please check back later.",
  "review.reinforcement.practiceSpeakingButton": "Practice Speaking",
  "review.reinforcement.previousQuestion": "Previous",
  "review.reinforcement.questionCounter": "Question {{current}} / {{total}}",
  "review.reinforcement.quotaExhausted":
    "You've used up today's reinforcement practice. It resets tomorrow.",
  "review.reinforcement.quotaUnlimited": "Unlimited reinforcement practice",
  "review.reinforcement.readyTitle": "Reinforcement practice is ready",
  "review.reinforcement.recheckButton": "Check Again",
  "review.reinforcement.roundsUpsellDefault":
    "You've used up today's reinforcement rounds. Upgrade for more rounds per day.",
  "review.reinforcement.sessionLoadFailed":
    "Failed to load this reinforcement round. Please try again.",
  "review.reinforcement.sessionNotFound":
    "This reinforcement round couldn't be found -- it may have ended or belong to a different account.",
  "review.reinforcement.skippedCount": "Skipped",
  "review.reinforcement.startButton": "Start Reinforcement Practice",
  "review.reinforcement.startFailed":
    "Failed to start reinforcement practice, please try again later.",
  "review.reinforcement.submitFailed":
    "Failed to submit reinforcement practice, please try again later.",
  "review.reinforcement.totalQuestions": "Total Questions",
  "review.reinforcement.upsellDefault":
    "You've used up today's reinforcement practice. Registered users get a set number of questions each day; paid members practise without a daily cap.",
  "review.reinforcement.viewExplanation": "View Explanation",
  "review.reinforcement.wrongCount": "Wrong",
  "review.reinforcement.challengeShare.button": "Challenge a Friend",
  "review.reinforcement.challengeShare.copied":
    "Challenge link copied to clipboard -- send it to a friend!",
  "review.reinforcement.challengeShare.failed": "Sharing failed, please try again later",
  "review.reinforcement.challengeShare.manualCopy":
    "Could not open the share sheet. Copy the challenge link below and send it yourself.",
  "review.reinforcement.challengeShare.rewardToast": "Share reward +{{amount}} points",
  "review.reinforcement.challengeShare.text":
    "I just scored {{correct}}/{{total}} ({{accuracy}}%) on a QuillMere challenge -- think you can beat me?\n{{url}}",
  "review.reinforcement.extraNeedSupply.one":
    "{{count}} other word doesn't have enough questions yet — it's been logged, and won't affect this practice session.",
  "review.reinforcement.extraNeedSupply.other":
    "{{count}} other words don't have enough questions yet — they've been logged, and won't affect this practice session.",
  "review.reinforcement.needSupplyCount.one":
    "{{count}} word has been logged as needing more questions.",
  "review.reinforcement.needSupplyCount.other":
    "{{count}} words have been logged as needing more questions.",
  "review.reinforcement.quotaRemaining.one": "{{count}} reinforcement question left today.",
  "review.reinforcement.quotaRemaining.other": "{{count}} reinforcement questions left today.",
  "review.reinforcement.readyBody.one":
    "{{count}} reinforcement question is ready — start practicing now to lock in this round's weaker words.",
  "review.reinforcement.readyBody.other":
    "{{count}} reinforcement questions are ready — start practicing now to lock in this round's weaker words.",
} as const;
