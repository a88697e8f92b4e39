/**
 * Labels two admin settings, each a question put to the realtime model as an RTV session closes.
 * Both groups use the same key endings, so they can be kept in parallel. The texts promise
 * behaviour that must stay true: saving empty text deletes the setting, a blank setting skips the
 * step, and changes apply from the next session end. charCount with count 120 and max 500 reads
 * "120/500 字元". Missing keys are caught in ZH_TW_ADMIN_MESSAGES.
 */
export const adminVoiceProbes = {
  "admin.rtvAudioImpressionProbe.charCount": "{{count}}/{{max}} 字元",
  "admin.rtvAudioImpressionProbe.description":
    "RTV 會話結束前，中繼會把這段話作為最後一個問題發給即時模型，請它點評學習者的發音與語調。留空表示未設定：略過這一步，也沒有內建的措辭來代替。",
  "admin.rtvAudioImpressionProbe.helpText":
    "儲存後下一次會話結束生效；正在進行中的對話不受影響。空文字儲存 = 刪除該設定，回到未設定。",
  "admin.rtvAudioImpressionProbe.placeholder":
    "建議用英文書寫。For example: Before we finish, give the learner two short, encouraging sentences about their pronunciation and intonation.",
  "admin.rtvAudioImpressionProbe.statusConfigured": "已設定",
  "admin.rtvAudioImpressionProbe.statusUnconfigured": "未設定——未設定時會話結束不收集發音點評",
  "admin.rtvAudioImpressionProbe.title": "RTV 結束點評提問語",
  "admin.rtvInteractionObservationProbe.charCount": "{{count}}/{{max}} 字元",
  "admin.rtvInteractionObservationProbe.description":
    "同一場 RTV 會話的第二個收尾問題，在會話結束（ended_at）之後的延長階段提出。它詢問怎樣與這位學習者交談：被糾正後的語氣、感興趣的話題、停頓是在思考還是不會說。回答不進入本次會話的報告，而是交給下一場會話的人格。它仍按 realtime 單價計費，請保持簡短；只問模型聽到了什麼，不要問該用什麼策略。留空表示未設定，略過這一步。",
  "admin.rtvInteractionObservationProbe.helpText":
    "儲存後下一次會話結束生效；正在進行中的對話不受影響。空文字儲存 = 刪除該設定，回到未設定。這個提問問在延長階段、沒人在等結果，但仍按 realtime 單價計費，請保持簡短克制。",
  "admin.rtvInteractionObservationProbe.placeholder":
    "建議用英文書寫。For example: In two or three short notes, say how to talk with this learner. Report only what you noticed.",
  "admin.rtvInteractionObservationProbe.statusConfigured": "已設定",
  "admin.rtvInteractionObservationProbe.statusUnconfigured":
    "未設定——未設定時不收集互動觀察，下一場會話拿不到這份線索",
  "admin.rtvInteractionObservationProbe.title": "RTV 互動觀察提問語",
};
