import { useState } from "react";
import { lazyPart } from "@/ui/lazyPart";
import { sceneFollowAlongClient } from "../api/scenes";

const FollowAlongPractice = lazyPart(
  async () => (await import("../reading/FollowAlongPractice")).FollowAlongPractice,
);

interface SceneFollowAlongProps {
  packId: string;
  situationId: string;
  title: string;
  onExit: () => void;
}

/** The lines of a scene, one after the other. */
export function SceneFollowAlong({ packId, situationId, title, onExit }: SceneFollowAlongProps) {
  const [client] = useState(() => sceneFollowAlongClient({ packId, situationId }));
  return <FollowAlongPractice title={title} client={client} onExit={onExit} />;
}
