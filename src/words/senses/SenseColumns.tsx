import type { SenseGroup } from "../api/senseGroups";
import { SenseGroupList } from "./SenseGroupList";

/** Parts of speech side by side where there is room. */
export const SenseColumns = ({ groups }: { groups: readonly SenseGroup[] }) => (
  <SenseGroupList groups={groups} className="grid gap-x-8 gap-y-5 space-y-0 sm:grid-cols-2" />
);
