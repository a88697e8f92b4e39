import type { SenseGroup } from "../api/senseGroups";
import { SenseGroupList } from "../senses/SenseGroupList";

/** Parts of speech side by side where the card is wide enough. */
export const SenseColumns = ({ groups }: { groups: readonly SenseGroup[] }) => (
  <SenseGroupList groups={groups} className="grid gap-x-8 gap-y-4 space-y-0 sm:grid-cols-2" />
);
