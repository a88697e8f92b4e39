/**
 * Stands in for the card processor's browser library: the few operations that the application calls.
 * The last digits of the card decide what happens; `processor.ts` knows them.
 */
(() => {
  const PROCESSOR = "/api/billing/dev-card";

  const ask = async (path, body) => {
    const reply = await fetch(`${PROCESSOR}/${path}`, {
      method: "POST",
      headers: { "Content-Type": "application/json" },
      body: JSON.stringify(body),
    });
    return reply.json();
  };

  function cardField(fields) {
    const label = document.createElement("label");
    label.textContent = "Card number";
    label.style.cssText = "display: grid; gap: 0.375rem; font-size: 0.875rem";

    const input = document.createElement("input");
    input.inputMode = "numeric";
    input.autocomplete = "cc-number";
    input.placeholder = "4242 4242 4242 4242";
    input.style.cssText =
      "width: 100%; height: 2.75rem; padding: 0 0.75rem; border: 1px solid #8886; border-radius: 0.625rem; background: transparent; font-size: 1rem";
    input.addEventListener("input", () => {
      fields.card = input.value.replace(/\D/g, "");
    });

    const hint = document.createElement("small");
    hint.textContent =
      "Test cards end in 4242 (accepted), 0002 (refused), 3220 (the bank asks) or 0077 (takes long).";
    hint.style.cssText = "opacity: 0.7";
    label.append(input, hint);
    return label;
  }

  const createElements = ({ clientSecret }) => {
    const fields = { clientSecret, card: "" };
    return {
      fields,
      update() {},
      submit: async () =>
        fields.card.length < 4 ? { error: { message: "Your card number is incomplete." } } : {},
      create: () => {
        const field = cardField(fields);
        return {
          on() {},
          off() {},
          update() {},
          mount: (place) => place.append(field),
          destroy: () => field.remove(),
        };
      },
    };
  };

  async function confirmPayment({ elements, confirmParams }) {
    const { clientSecret, card } = elements.fields;
    const answer = await ask("confirm", {
      client_secret: clientSecret,
      card,
      return_url: confirmParams.return_url,
    });
    if (!answer.bank_page) return answer;
    window.location.assign(answer.bank_page);
    return new Promise(() => {});
  }

  const unused = () => Promise.reject(new Error("The stand-in lacks this operation"));

  window.Stripe = () => ({
    elements: createElements,
    confirmPayment,
    // Their presence tells a processor's library from anything else.
    createToken: unused,
    createPaymentMethod: unused,
    confirmCardPayment: unused,
  });
})();
