import {
  BadgeCheck,
  BarChart3,
  Bot,
  BookMarked,
  BookOpen,
  Brain,
  Coins,
  CreditCard,
  Database,
  FileQuestion,
  FileUp,
  Gift,
  GraduationCap,
  HandCoins,
  Home,
  Import,
  Languages,
  Layers,
  ListChecks,
  Mail,
  Megaphone,
  MessageSquareWarning,
  MessagesSquare,
  Mic,
  Package,
  PlugZap,
  RotateCcw,
  Search,
  ServerCog,
  Settings2,
  SlidersHorizontal,
  Store,
  Tags,
  Trophy,
  UserCog,
  UserRoundSearch,
  Users,
  Wallet,
  type LucideIcon,
} from "lucide-react";
import type { MessageKey } from "@/i18n/translate";

export interface NavigationEntry {
  path: string;
  icon: LucideIcon;
  labelKey?: MessageKey;
  /** A fixed text, the same in every language. */
  label?: string;
}

export const MAIN_NAV_ITEMS: readonly NavigationEntry[] = [
  { path: "/", labelKey: "nav.dashboard", icon: Home },
  { path: "/learn", labelKey: "nav.learn", icon: GraduationCap },
  { path: "/review", labelKey: "nav.review", icon: RotateCcw },
  { path: "/words", labelKey: "nav.dictionary", icon: BookOpen },
  { path: "/voice", labelKey: "nav.voice", icon: Mic },
];

export const ADMIN_NAV_ITEMS: readonly NavigationEntry[] = [
  { path: "/admin/vocabularies", labelKey: "nav.admin.vocabularies", icon: BookMarked },
  { path: "/admin/import", labelKey: "nav.admin.ecdictImport", icon: Import },
  { path: "/admin/ai-generation", labelKey: "nav.admin.aiGeneration", icon: Brain },
  { path: "/admin/ai-settings", labelKey: "nav.admin.aiSettings", icon: Settings2 },
  { path: "/admin/ai-providers", label: "AI Provider 管理", icon: PlugZap },
  { path: "/admin/email", label: "Email System", icon: Mail },
  { path: "/admin/batch-import", labelKey: "nav.admin.wordSenseManagement", icon: Languages },
  { path: "/admin/batch-plans", labelKey: "nav.admin.batchPlans", icon: Layers },
  { path: "/admin/reinforcement-questions", labelKey: "nav.admin.questionBank", icon: ListChecks },
  {
    path: "/admin/question-batch-import",
    labelKey: "nav.admin.batchGenerateImport",
    icon: FileQuestion,
  },
  { path: "/admin/cache", labelKey: "nav.admin.cacheDiagnostics", icon: ServerCog },
  { path: "/admin/database-readiness", labelKey: "nav.admin.databaseReadiness", icon: Database },
  { path: "/admin/seo", labelKey: "nav.admin.seo", icon: Search },
  { path: "/admin/feedback", labelKey: "nav.admin.feedback", icon: MessageSquareWarning },
  { path: "/admin/users", labelKey: "nav.admin.users", icon: Users },
  {
    path: "/admin/membership-capabilities",
    labelKey: "nav.admin.membershipCapabilities",
    icon: BadgeCheck,
  },
  { path: "/admin/discussions", labelKey: "nav.admin.discussions", icon: MessagesSquare },
  { path: "/admin/marketing-tracking", label: "广告与分析", icon: Megaphone },
  { path: "/admin/points", label: "积分概览", icon: BarChart3 },
  { path: "/admin/point-types", label: "积分类型", icon: Tags },
  { path: "/admin/point-rules", label: "奖励规则", icon: Gift },
  { path: "/admin/user-points", label: "用户积分", icon: Coins },
  { path: "/admin/growth", label: "任务与邀请", icon: Trophy },
  { path: "/admin/store", label: "商城与卡券", icon: Store },
  { path: "/admin/stripe-products", label: "Stripe 商品", icon: Package },
  { path: "/admin/payment-providers", label: "Payment Providers", icon: CreditCard },
  { path: "/admin/resellers", label: "代理商体系", icon: HandCoins },
  { path: "/admin/reseller-topups", label: "代理商自助充值", icon: Wallet },
  { path: "/admin/ops-settings", label: "运营参数", icon: SlidersHorizontal },
  { path: "/admin/scene-drafts", label: "情境对话导入", icon: FileUp },
  { path: "/admin/speech-lab", label: "语音评测实验室", icon: Bot },
  { path: "/admin/voice-roles", label: "Voice 角色配置", icon: UserCog },
  { path: "/admin/learner-profiles", labelKey: "nav.admin.learnerProfiles", icon: UserRoundSearch },
];

/** Administrator pages that use the whole window width. */
export const FULL_WIDTH_PATHS: readonly string[] = [
  "/admin/ai-settings",
  "/admin/email",
  "/admin/batch-import",
  "/admin/batch-plans",
  "/admin/reinforcement-questions",
  "/admin/question-batch-import",
  "/admin/question-import-records",
  "/admin/question-templates",
  "/admin/question-batches",
  "/admin/scene-drafts",
];
