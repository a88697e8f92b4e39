export const chatScene = {
  "chat.scene.changeRole": "",
  "chat.scene.chooseRole": "",
  "chat.scene.chooseSituation": "",
  "chat.scene.followAlong": "",
  "chat.scene.greeting": "",
  "chat.scene.howToPractise": "",
  "chat.scene.immersive": "",
  "chat.scene.loading": "",
  "chat.scene.script": "",
  "chat.scene.start": "",
};
