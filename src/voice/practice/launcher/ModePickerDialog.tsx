/*
 * Lets the learner pick one of the modes in which a persona can be spoken to. The group's front
 * role gives the name in the subtitle, and each member becomes a button with its icon, name,
 * membership star and consumption tier. The dialog keeps no state of its own: the host decides
 * whether it is open and receives the chosen role.
 */
import { ChevronRight } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import { ConsumptionTier } from "@/ui/ConsumptionTier";
import { Dialog } from "@/ui/Dialog";
import type { PracticeRole } from "../api/roles";
import type { PersonaGroup } from "./personaGroups";
import { MembershipStar, needsMembership } from "./RoleMarks";
import { voiceModeStyle } from "./voiceModes";

interface ModePickerDialogProps {
  open: boolean;
  group: PersonaGroup;
  onChoose: (role: PracticeRole) => void;
  onClose: () => void;
}

/**
 * Any open change that Dialog reports calls onClose. Choosing a role calls onChoose alone, so a
 * host that wants the dialog gone then has to set open to false itself.
 */
export function ModePickerDialog({ open, group, onChoose, onClose }: ModePickerDialogProps) {
  const { t } = useI18n();
  return (
    <Dialog
      open={open}
      onOpenChange={onClose}
      title={t("voice.launcher.modePicker.title")}
      description={t("voice.launcher.modePicker.subtitle", { name: group.front.display_name })}
    >
      <ul className="space-y-2.5">
        {group.members.map((role) => {
          // JSX reads a lower-case tag as a plain HTML element, so the icon is renamed with a
          // capital before it is rendered.
          const { icon: Icon, tint } = voiceModeStyle(role.mode_key);
          return (
            <li key={role.id}>
              <button
                type="button"
                onClick={() => onChoose(role)}
                className="flex w-full items-center gap-3 rounded-xl border border-border px-3.5 py-3 text-left hover:bg-accent"
              >
                <span
                  aria-hidden
                  className={cn("flex size-10 items-center justify-center rounded-xl", tint)}
                >
                  <Icon className="size-5" />
                </span>
                <span className="min-w-0 flex-1">
                  <span className="flex items-center gap-1.5 font-medium">
                    {role.mode_display_name || role.display_name}
                    {needsMembership(role) && <MembershipStar />}
                  </span>
                  <ConsumptionTier
                    label={t("voice.launcher.modePicker.consumptionLabel")}
                    tier={role.consumption_tier}
                  />
                </span>
                <ChevronRight aria-hidden className="size-4 text-muted-foreground" />
              </button>
            </li>
          );
        })}
      </ul>
    </Dialog>
  );
}
