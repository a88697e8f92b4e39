import type { TemplateFields } from "../api/adminEmail";
import type { EmailTemplate } from "../api/readEmail";
import { parseTemplateVariablesText, templateVariablesToText } from "./templateVariables";

export const EMAIL_TEMPLATE_DEFAULTS = {
  template_key: "",
  display_name: "",
  category: "transactional",
  subject: "",
  html_body: "",
  text_body: "",
  /** As the declaration is typed. */
  variables: "",
  enabled: true,
};
export type TemplateForm = typeof EMAIL_TEMPLATE_DEFAULTS;

export const emailTemplateToForm = (template: EmailTemplate): TemplateForm => ({
  template_key: template.template_key,
  display_name: template.display_name,
  category: template.category,
  subject: template.subject,
  html_body: template.html_body,
  text_body: template.text_body,
  variables: templateVariablesToText(template.variables),
  enabled: template.enabled,
});

export const emailTemplateFormToPayload = (form: TemplateForm): TemplateFields => ({
  ...form,
  template_key: form.template_key.trim(),
  display_name: form.display_name.trim(),
  category: form.category.trim() || "transactional",
  variables: parseTemplateVariablesText(form.variables),
});
