/*
 * Contains the Traditional Chinese texts for a round of reinforcement practice after review:
 * checking the question supply, answering, explanations, results, quotas and sharing a challenge.
 * Keys begin with "review.reinforcement.", not with the export's name. completeSubtitle promises
 * that this practice leaves the next review date unchanged, so it has to be revised if that rule
 * ever changes.
 */
import type { reviewReinforcement as en } from "../../en/learner/reviewReinforcement";

/**
 * Placeholder names aren't type-checked; one renamed only here would stay visible in its braces.
 * questionCounter with current 3 and total 10 gives "第 3 / 10 題". In challengeShare.text the
 * percent sign is part of the message, so accuracy is passed as a bare number: 8 of 10 with
 * accuracy 80 reads "8/10 題（80%）", and the link follows on its own line. The four count messages
 * near the end repeat one wording under .one and .other, so whichever form is chosen reads the
 * same.
 */
export const reviewReinforcement = {
  "review.reinforcement.alreadySubmitted": "這一輪強化練習已經提交過了。",
  "review.reinforcement.checkingPhase": "正在檢查題庫…",
  "review.reinforcement.collapseExplanation": "收起解析",
  "review.reinforcement.completeSubtitle": "本輪結果已儲存。強化練習不會改變下次複習的時間。",
  "review.reinforcement.completeTitle": "強化練習完成",
  "review.reinforcement.continueButton": "繼續練習",
  "review.reinforcement.correct": "答對了",
  "review.reinforcement.correctCount": "答對",
  "review.reinforcement.expandExplanation": "展開解析",
  "review.reinforcement.explanationFailed": "解析產生失敗",
  "review.reinforcement.explanationLabel": "解析：",
  "review.reinforcement.explanationMembershipRequired":
    "AI 解析是付費會員功能。如果你有會員啟用碼，請到帳戶頁兌換；沒有的話，升級會員即可解鎖。",
  "review.reinforcement.finishSubmit": "完成並提交",
  "review.reinforcement.generatingExplanation": "正在產生解析…",
  "review.reinforcement.incorrect": "答錯了，正確答案：{{answer}}",
  "review.reinforcement.insufficientBody":
    "這一輪的單詞還沒有足夠的強化練習題。缺題的單詞已經記錄下來，管理員補充題目後就可以練習了。",
  "review.reinforcement.insufficientTitle": "題目還不夠",
  "review.reinforcement.learnNewWordsButton": "學習新單詞",
  "review.reinforcement.loadFailed": "強化練習資訊載入失敗，請重試。",
  "review.reinforcement.nextQuestion": "下一題",
  "review.reinforcement.noQuestionsAvailable": "暫時沒有可用的題目，請稍後再來。",
  "review.reinforcement.practiceSpeakingButton": "練習口說",
  "review.reinforcement.previousQuestion": "上一題",
  "review.reinforcement.questionCounter": "第 {{current}} / {{total}} 題",
  "review.reinforcement.quotaExhausted": "今天的強化練習額度已用完，明天恢復。",
  "review.reinforcement.quotaUnlimited": "強化練習不限量",
  "review.reinforcement.readyTitle": "強化練習準備好了",
  "review.reinforcement.recheckButton": "重新檢查",
  "review.reinforcement.roundsUpsellDefault":
    "今天的強化練習輪數已經用完。升級會員，每天可以多練幾輪。",
  "review.reinforcement.sessionLoadFailed": "這一輪強化練習載入失敗，請重試。",
  "review.reinforcement.sessionNotFound":
    "找不到這一輪強化練習，它可能已經結束，或者屬於另一個帳號。",
  "review.reinforcement.skippedCount": "跳過",
  "review.reinforcement.startButton": "開始強化練習",
  "review.reinforcement.startFailed": "無法開始強化練習，請稍後重試。",
  "review.reinforcement.submitFailed": "強化練習提交失敗，請稍後重試。",
  "review.reinforcement.totalQuestions": "總題數",
  "review.reinforcement.upsellDefault":
    "今天的強化練習額度已用完。註冊使用者每天有固定的題數，付費會員每天不限題數。",
  "review.reinforcement.viewExplanation": "查看解析",
  "review.reinforcement.wrongCount": "答錯",
  "review.reinforcement.challengeShare.button": "挑戰好友",
  "review.reinforcement.challengeShare.copied": "挑戰連結已複製，快傳給好友吧！",
  "review.reinforcement.challengeShare.failed": "分享失敗，請稍後重試",
  "review.reinforcement.challengeShare.manualCopy":
    "無法開啟分享選單，請複製下方的挑戰連結，自己傳給好友。",
  "review.reinforcement.challengeShare.rewardToast": "分享獎勵 +{{amount}} 積分",
  "review.reinforcement.challengeShare.text":
    "我剛在 QuillMere 墨泉阁的挑戰裡答對了 {{correct}}/{{total}} 題（{{accuracy}}%），你能贏我嗎？\n{{url}}",
  "review.reinforcement.extraNeedSupply.one":
    "另有 {{count}} 個單詞的題目還不夠，已經記錄下來，不影響這次練習。",
  "review.reinforcement.extraNeedSupply.other":
    "另有 {{count}} 個單詞的題目還不夠，已經記錄下來，不影響這次練習。",
  "review.reinforcement.needSupplyCount.one": "已記錄 {{count}} 個需要補題的單詞。",
  "review.reinforcement.needSupplyCount.other": "已記錄 {{count}} 個需要補題的單詞。",
  "review.reinforcement.quotaRemaining.one": "今天還可以練 {{count}} 題。",
  "review.reinforcement.quotaRemaining.other": "今天還可以練 {{count}} 題。",
  "review.reinforcement.readyBody.one":
    "準備了 {{count}} 題強化練習，打鐵趁熱，把這一輪還不熟的單詞記牢。",
  "review.reinforcement.readyBody.other":
    "準備了 {{count}} 題強化練習，打鐵趁熱，把這一輪還不熟的單詞記牢。",
} satisfies Record<keyof typeof en, string>;
