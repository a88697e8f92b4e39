import type { ComponentProps } from "react";
import { Switch } from "@/ui/Switch";

type SettingSwitchRowProps = Required<
  Pick<ComponentProps<typeof Switch>, "label" | "description" | "checked" | "onCheckedChange">
> & { disabled?: boolean };

export function SettingSwitchRow(props: SettingSwitchRowProps) {
  return <Switch {...props} className="rounded-lg border border-border px-4 py-3 md:py-3" />;
}
