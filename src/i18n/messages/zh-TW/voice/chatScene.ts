/**
 * Words the chat steps for choosing a scene, situation, role and way to practise, under
 * "chat.scene." keys checked in the voice table.
 */
export const chatScene = {
  "chat.scene.changeRole": "換個角色",
  "chat.scene.chooseRole": "你想演誰？",
  "chat.scene.chooseSituation": "好，練哪個情境？",
  "chat.scene.followAlong": "逐句跟讀",
  "chat.scene.greeting": "想去哪個場景？",
  "chat.scene.howToPractise": "「{{title}}」想怎麼練？",
  "chat.scene.immersive": "直接對話，不用動手",
  "chat.scene.loading": "正在找場景…",
  "chat.scene.script": "看台詞",
  "chat.scene.start": "開始吧",
};
