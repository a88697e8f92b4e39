/**
 * Simplified Chinese text for choosing a scene, situation, role and way of practising inside the
 * chat.
 */
export const chatScene = {
  "chat.scene.changeRole": "换个角色",
  "chat.scene.chooseRole": "你想演谁？",
  "chat.scene.chooseSituation": "好，练哪个情境？",
  "chat.scene.followAlong": "逐句跟读",
  "chat.scene.greeting": "想去哪个场景？",
  "chat.scene.howToPractise": "“{{title}}”想怎么练？",
  "chat.scene.immersive": "直接对话，不用动手",
  "chat.scene.loading": "正在找场景…",
  "chat.scene.script": "看台词",
  "chat.scene.start": "开始吧",
};
