import { growthFlags } from "./flags";
import { type Fields, number, text } from "./readers";
import type { StoredRecord } from "./records";
import type { World } from "./world";

const MAX_ATTEMPTS = 2;
/** Mail to this domain never arrives. */
export const DEAD_DOMAIN = "@unreachable.example";

export interface Letter {
  to: string;
  template_key: string;
  values?: Fields;
  /** A path of this site; templates call it `link`. */
  link?: string;
}

const escapeHtml = (value: string) =>
  value.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);

const fill = (source: unknown, values: Fields, encode = (value: string) => value) =>
  text(source).replace(/{{\s*(\w+)\s*}}/g, (_, name: string) => encode(text(values[name])));

export const render = (template: Fields, values: Fields) => ({
  subject: fill(template.subject, values),
  html: fill(template.html_body, values, escapeHtml),
  text: fill(template.text_body, values),
});

/** Puts a letter into the outbox, as its template reads now. */
export function queueMail(world: World, letter: Letter, more: Fields = {}): StoredRecord {
  const { to, template_key, link = "", values } = letter;
  const template = world.records("EmailTemplate").find({ template_key });
  const user_name = world.records("User").find({ email: to })?.full_name || to.split("@")[0];
  const mail = render(template ?? {}, { user_name, link, ...values });
  return world.records("EmailOutbox").create({
    email_type: template?.category,
    recipient_email: to,
    status: "queued",
    rendered_subject: mail.subject,
    rendered_html: mail.html,
    rendered_text: mail.text,
    link,
    template_key,
    attempt_count: 0,
    scheduled_at: new Date().toISOString(),
    ...more,
  });
}

/** Sends at once, or leaves the letter in the outbox while sending is switched off. */
export function sendMail(world: World, letter: Letter): void {
  const mail = queueMail(world, letter);
  if (growthFlags(world).email_sending_enabled) deliver(world, mail);
}

/** One attempt to send a mail; returns the status that it has then. */
export function deliver(world: World, mail: StoredRecord): string {
  const update = (changes: Fields) => {
    world.records("EmailOutbox").update(mail.id, changes);
    return text(changes.status);
  };
  const time = new Date().toISOString();
  const address = text(mail.recipient_email);
  if (world.records("EmailSuppression").find({ recipient_email: address })) {
    return update({ status: "cancelled", last_error: "suppressed" });
  }
  const attempt_count = number(mail.attempt_count) + 1;
  const provider_message_id = `msg-${mail.id}-${attempt_count}`;
  const isDead = address.endsWith(DEAD_DOMAIN);
  const event = world.records("EmailEvent").create({
    event_type: isDead ? "bounced" : "delivered",
    recipient_email: address,
    provider_message_id,
    outbox_id: mail.id,
    provider_key: "smtp2go_primary",
    occurred_at: time,
    received_at: time,
  });
  if (!isDead) {
    world.mails.push({
      to: address,
      subject: text(mail.rendered_subject),
      text: text(mail.rendered_text),
      link: text(mail.link) || null,
      sent_at: time,
    });
    return update({
      status: "sent",
      attempt_count,
      provider_message_id,
      provider_key: event.provider_key,
      first_sent_at: time,
    });
  }
  if (attempt_count < MAX_ATTEMPTS) {
    return update({ status: "queued", attempt_count, last_error: "Mailbox unavailable" });
  }
  suppress(world, address, "bounce", event.id);
  return update({ status: "permanently_failed", attempt_count, last_error: "Mailbox unavailable" });
}

export function suppress(
  world: World,
  recipient_email: string,
  reason: string,
  source_event_id: string | null = null,
): void {
  const suppressions = world.records("EmailSuppression");
  if (suppressions.find({ recipient_email })) return;
  const created_at = new Date().toISOString();
  suppressions.create({ recipient_email, reason, source_event_id, created_at });
}
