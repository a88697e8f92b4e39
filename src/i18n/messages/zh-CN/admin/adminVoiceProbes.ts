/**
 * Describes two admin settings that hold questions put to the realtime model around the end of an
 * RTV session. The first is sent before the session ends and asks about pronunciation and
 * intonation. The second is asked after ended_at, and its answer goes to the next session's
 * persona instead of this session's report. For both, the text tells admins that saving an empty
 * value deletes the setting and skips the step. Ids are checked only where ZH_CN_ADMIN_MESSAGES
 * merges them.
 */
export const adminVoiceProbes = {
  "admin.rtvAudioImpressionProbe.charCount": "{{count}}/{{max}} 字符",
  "admin.rtvAudioImpressionProbe.description":
    "RTV 会话结束前，中继会把这段话作为最后一个问题发给实时模型，请它点评学习者的发音与语调。留空表示未配置：跳过这一步，也没有内置的措辞来代替。",
  "admin.rtvAudioImpressionProbe.helpText":
    "保存后下一次会话结束生效；正在进行中的对话不受影响。空文本保存 = 删除该设置，回到未配置。",
  "admin.rtvAudioImpressionProbe.placeholder":
    "建议用英文书写。For example: Before we finish, give the learner two short, encouraging sentences about their pronunciation and intonation.",
  "admin.rtvAudioImpressionProbe.statusConfigured": "已配置",
  "admin.rtvAudioImpressionProbe.statusUnconfigured": "未配置——未配置时会话结束不收集发音点评",
  "admin.rtvAudioImpressionProbe.title": "RTV 结束点评提问语",
  "admin.rtvInteractionObservationProbe.charCount": "{{count}}/{{max}} 字符",
  "admin.rtvInteractionObservationProbe.description":
    "同一场 RTV 会话的第二个收尾问题，在会话结束（ended_at）之后的延长阶段提出。它询问怎样与这位学习者交谈：被纠正后的语气、感兴趣的话题、停顿是在思考还是不会说。回答不进入本次会话的报告，而是交给下一场会话的人格。它仍按 realtime 单价计费，请保持简短；只问模型听到了什么，不要问该用什么策略。留空表示未配置，跳过这一步。",
  "admin.rtvInteractionObservationProbe.helpText":
    "保存后下一次会话结束生效；正在进行中的对话不受影响。空文本保存 = 删除该设置，回到未配置。这个提问问在延长阶段、没人在等结果，但仍按 realtime 单价计费，请保持简短克制。",
  "admin.rtvInteractionObservationProbe.placeholder":
    "建议用英文书写。For example: In two or three short notes, say how to talk with this learner. Report only what you noticed.",
  "admin.rtvInteractionObservationProbe.statusConfigured": "已配置",
  "admin.rtvInteractionObservationProbe.statusUnconfigured":
    "未配置——未配置时不收集互动观察，下一场会话拿不到这份线索",
  "admin.rtvInteractionObservationProbe.title": "RTV 互动观察提问语",
};
