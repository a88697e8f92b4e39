import type { Fields } from "../../readers";
import { worldState } from "../../world";
import { byAction, type FunctionTable } from "../types";
import { forAdministrators } from "./pointsAdmin";

const routing = worldState(() => ({
  settings: [] as Fields[],
  voice_profiles: [
    { profile_key: "warm_female", speed: 1, voices: { openai: "coral", azure: "en-US-AvaNeural" } },
    { profile_key: "calm_male", speed: 0.95, voices: { openai: "ash" } },
  ] as Fields[],
}));

export const ttsRoutingFunctions: FunctionTable = {
  manageTtsRouting: forAdministrators(byAction({ list: (_payload, { world }) => routing(world) })),
};
