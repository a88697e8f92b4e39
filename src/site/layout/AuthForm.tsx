import type { FormEvent, ReactNode } from "react";
import { Link } from "react-router";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { useKeptFocus } from "@/ui/useKeptFocus";
import { InkLandscape } from "./InkLandscape";
import { LanguageThemeSwitcher } from "./LanguageThemeSwitcher";
import { PublicLayout } from "./PublicLayout";

interface AuthFormProps {
  title: string;
  /** A line between the title and the fields. */
  intro?: ReactNode;
  error: string | null;
  submitLabel: string;
  submitting: boolean;
  canSubmit: boolean;
  onSubmit: () => void;
  /** The way to the other form. */
  other: { prompt: string; label: string; to: string };
  /** The fields. */
  children: ReactNode;
}

/** What the sign-in and the registration page have in common. */
export function AuthForm({
  title,
  intro,
  error,
  submitLabel,
  submitting,
  canSubmit,
  onSubmit,
  other,
  children,
}: AuthFormProps) {
  const keepFocus = useKeptFocus(submitting);

  const submit = (event: FormEvent) => {
    event.preventDefault();
    if (!canSubmit || submitting) return;
    keepFocus();
    onSubmit();
  };
  return (
    <PublicLayout
      width="card"
      backdrop={<InkLandscape />}
      className="flex flex-col pt-4 pb-16 before:flex-1 after:flex-2 md:pb-24"
    >
      <div className="mb-2 flex justify-end">
        <LanguageThemeSwitcher />
      </div>
      <Card>
        <CardContent>
          <h1 className="font-title text-2xl font-semibold">{title}</h1>
          {intro}
          {/* The browser's own checks would speak its language instead of the page's. */}
          <form noValidate onSubmit={submit} className="mt-6">
            <fieldset disabled={submitting} className="flex min-w-0 flex-col gap-5">
              {children}
            </fieldset>
            {error && (
              <Alert variant="destructive" className="mt-5">
                {error}
              </Alert>
            )}
            <Button
              type="submit"
              size="lg"
              busy={submitting}
              disabled={!canSubmit}
              className="mt-6 w-full"
            >
              {submitLabel}
            </Button>
          </form>
          <p className="mt-5 flex flex-wrap justify-center gap-x-1.5 text-sm text-muted-foreground">
            {other.prompt}
            <Button asChild variant="link" size="sm">
              <Link to={other.to}>{other.label}</Link>
            </Button>
          </p>
        </CardContent>
      </Card>
    </PublicLayout>
  );
}
