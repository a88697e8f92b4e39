/*
 * Supplies the Simplified Chinese text for a reinforcement round, from checking the question bank
 * through answering and explanations to the saved result and the challenge link. The completion
 * text promises that the round leaves the next review time unchanged. Words short of questions are
 * handled in two ways: insufficientBody is for a round that cannot start, while extraNeedSupply
 * says the gap does not affect the current practice.
 */
import type { reviewReinforcement as en } from "../../en/learner/reviewReinforcement";

/**
 * Questions and rounds are limited separately: upsellDefault speaks of the daily question quota,
 * roundsUpsellDefault of the daily number of rounds. In the challenge text the percent sign is
 * already written, so accuracy must be a bare number: 8 correct of 10 with accuracy 80 reads 8/10
 * and 80%. The line break before {{url}} puts the link on its own line. The .one and .other texts
 * are identical in each pair and have to be edited together.
 */
export const reviewReinforcement = {
  "review.reinforcement.alreadySubmitted": "这一轮强化练习已经提交过了。",
  "review.reinforcement.checkingPhase": "正在检查题库…",
  "review.reinforcement.collapseExplanation": "收起解析",
  "review.reinforcement.completeSubtitle": "本轮结果已保存。强化练习不会改变下次复习的时间。",
  "review.reinforcement.completeTitle": "强化练习完成",
  "review.reinforcement.continueButton": "继续练习",
  "review.reinforcement.correct": "答对了",
  "review.reinforcement.correctCount": "答对",
  "review.reinforcement.expandExplanation": "展开解析",
  "review.reinforcement.explanationFailed": "解析生成失败",
  "review.reinforcement.explanationLabel": "解析：",
  "review.reinforcement.explanationMembershipRequired":
    "AI 解析是付费会员功能。如果你有会员激活码，请到账户页兑换；没有的话，升级会员即可解锁。",
  "review.reinforcement.finishSubmit": "完成并提交",
  "review.reinforcement.generatingExplanation": "正在生成解析…",
  "review.reinforcement.incorrect": "答错了，正确答案：{{answer}}",
  "review.reinforcement.insufficientBody":
    "这一轮的单词还没有足够的强化练习题。缺题的单词已经记录下来，管理员补充题目后就可以练习了。",
  "review.reinforcement.insufficientTitle": "题目还不够",
  "review.reinforcement.learnNewWordsButton": "学习新单词",
  "review.reinforcement.loadFailed": "强化练习信息加载失败，请重试。",
  "review.reinforcement.nextQuestion": "下一题",
  "review.reinforcement.noQuestionsAvailable": "暂时没有可用的题目，请稍后再来。",
  "review.reinforcement.practiceSpeakingButton": "练习口语",
  "review.reinforcement.previousQuestion": "上一题",
  "review.reinforcement.questionCounter": "第 {{current}} / {{total}} 题",
  "review.reinforcement.quotaExhausted": "今天的强化练习额度已用完，明天恢复。",
  "review.reinforcement.quotaUnlimited": "强化练习不限量",
  "review.reinforcement.readyTitle": "强化练习准备好了",
  "review.reinforcement.recheckButton": "重新检查",
  "review.reinforcement.roundsUpsellDefault":
    "今天的强化练习轮数已经用完。升级会员，每天可以多练几轮。",
  "review.reinforcement.sessionLoadFailed": "这一轮强化练习加载失败，请重试。",
  "review.reinforcement.sessionNotFound":
    "找不到这一轮强化练习，它可能已经结束，或者属于另一个账号。",
  "review.reinforcement.skippedCount": "跳过",
  "review.reinforcement.startButton": "开始强化练习",
  "review.reinforcement.startFailed": "无法开始强化练习，请稍后重试。",
  "review.reinforcement.submitFailed": "强化练习提交失败，请稍后重试。",
  "review.reinforcement.totalQuestions": "总题数",
  "review.reinforcement.upsellDefault":
    "今天的强化练习额度已用完。注册用户每天有固定的题数，付费会员每天不限题数。",
  "review.reinforcement.viewExplanation": "查看解析",
  "review.reinforcement.wrongCount": "答错",
  "review.reinforcement.challengeShare.button": "挑战好友",
  "review.reinforcement.challengeShare.copied": "挑战链接已复制，快发给好友吧！",
  "review.reinforcement.challengeShare.failed": "分享失败，请稍后重试",
  "review.reinforcement.challengeShare.manualCopy":
    "无法打开分享面板，请复制下方的挑战链接，自己发给好友。",
  "review.reinforcement.challengeShare.rewardToast": "分享奖励 +{{amount}} 积分",
  "review.reinforcement.challengeShare.text":
    "我刚在 QuillMere 墨泉阁的挑战里答对了 {{correct}}/{{total}} 题（{{accuracy}}%），你能赢我吗？\n{{url}}",
  "review.reinforcement.extraNeedSupply.one":
    "另有 {{count}} 个单词的题目还不够，已经记录下来，不影响这次练习。",
  "review.reinforcement.extraNeedSupply.other":
    "另有 {{count}} 个单词的题目还不够，已经记录下来，不影响这次练习。",
  "review.reinforcement.needSupplyCount.one": "已记录 {{count}} 个需要补题的单词。",
  "review.reinforcement.needSupplyCount.other": "已记录 {{count}} 个需要补题的单词。",
  "review.reinforcement.quotaRemaining.one": "今天还可以练 {{count}} 题。",
  "review.reinforcement.quotaRemaining.other": "今天还可以练 {{count}} 题。",
  "review.reinforcement.readyBody.one":
    "准备了 {{count}} 道强化练习题，趁热打铁，把这一轮还不熟的单词记牢。",
  "review.reinforcement.readyBody.other":
    "准备了 {{count}} 道强化练习题，趁热打铁，把这一轮还不熟的单词记牢。",
} satisfies Record<keyof typeof en, string>;
