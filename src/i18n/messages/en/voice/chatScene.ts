export const chatScene = {
  "chat.scene.changeRole": "Take another role",
  "chat.scene.chooseRole": "Who would you like to be?",
  "chat.scene.chooseSituation": "Good choice. What happens there?",
  "chat.scene.followAlong": "Read it line by line",
  "chat.scene.greeting": "Where shall we go?",
  "chat.scene.howToPractise": "How would you like to practice “{{title}}”?",
  "chat.scene.immersive": "Just talk, hands free",
  "chat.scene.loading": "Looking for scenes…",
  "chat.scene.script": "Read the script",
  "chat.scene.start": "Let's begin",
};
