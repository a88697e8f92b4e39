import { readTime } from "@/i18n/readTime";
import type { LibraryItem } from "../api/customContent";

/** Empty when nothing names the project. */
export function libraryItemTitle(item: LibraryItem): string {
  const { content_mode, title, project_topic, scene, project_title } = item;
  const names = content_mode === "passage" ? [title] : [project_topic, scene, project_title, title];
  return names.find(Boolean) ?? "";
}

const timeOf = ({ created_at }: LibraryItem) => readTime(created_at).getTime() || 0;

/** A project stands in the list once, by what was made for it last. */
export function newestOfEachProject(items: readonly LibraryItem[]): LibraryItem[] {
  const projects = new Map<string, LibraryItem>();
  for (const item of items.toSorted((a, b) => timeOf(b) - timeOf(a))) {
    if (!projects.has(item.project_id)) projects.set(item.project_id, item);
  }
  return [...projects.values()];
}
