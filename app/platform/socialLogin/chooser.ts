import { backButton } from '../backButton';
import { config } from '../config';

export interface Choice {
  personKey?: string;
  newPerson?: { given_name: string; family_name: string; email: string };
}

interface SamplePerson {
  key: string;
  name: string;
  photo?: string;
  note?: string;
}

type Provider = 'google' | 'facebook' | 'apple';

const providers: Record<Provider, { name: string; colour: string }> = {
  google: { name: 'Google', colour: '#1a73e8' },
  facebook: { name: 'Facebook', colour: '#1877f2' },
  apple: { name: 'Apple', colour: '#000000' },
};

const styles = `
dialog.sign-in { color-scheme: light; border: 0; border-radius: 20px; padding: 0; width: min(360px, 92vw); max-height: 86vh; font: 16px/1.4 system-ui, sans-serif; color: #1f2430; box-shadow: 0 24px 80px #0006; }
dialog.sign-in::backdrop { background: #0008; }
.sign-in form { display: flex; flex-direction: column; max-height: 86vh; }
.sign-in header { padding: 24px 24px 12px; }
.sign-in h1 { font-size: 20px; margin: 0 0 4px; }
.sign-in p { margin: 0; color: #667; font-size: 14px; }
.sign-in ul { list-style: none; margin: 0; padding: 4px 12px; overflow-y: auto; }
.sign-in li button { display: flex; gap: 12px; align-items: center; width: 100%; border: 0; background: none; border-radius: 12px; padding: 8px 12px; font: inherit; text-align: left; cursor: pointer; }
.sign-in li button:hover, .sign-in li button:focus-visible { background: #eef1f6; outline: 0; }
.sign-in img { width: 40px; height: 40px; border-radius: 50%; object-fit: cover; background: #dde2ea; }
.sign-in small { display: block; color: #667; }
.sign-in .new { display: grid; gap: 8px; padding: 12px 24px; border-top: 1px solid #e5e8ee; }
.sign-in input { font: inherit; padding: 10px 12px; border: 1px solid #ccd2dc; border-radius: 10px; min-width: 0; }
.sign-in .names { display: grid; grid-template-columns: 1fr 1fr; gap: 8px; }
.sign-in footer { display: flex; justify-content: flex-end; gap: 8px; padding: 12px 24px 20px; }
.sign-in footer button { font: 600 15px system-ui, sans-serif; padding: 10px 18px; border-radius: 999px; border: 0; cursor: pointer; background: none; color: var(--colour); }
.sign-in footer .primary { background: var(--colour); color: white; }
`;

function element<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  properties: Record<string, string>,
  ...children: (Node | string)[]
): HTMLElementTagNameMap[K] {
  const created = document.createElement(tag);
  Object.assign(created, properties);
  created.append(...children);
  return created;
}

async function fetchPeople(): Promise<SamplePerson[]> {
  const response = await fetch(`${config.ZEPHORA_API_URL}/identity/people`, { credentials: 'include' });
  if (!response.ok) throw new Error(`The sign-in service answered with status ${response.status}.`);
  return (await response.json()) as SamplePerson[];
}

/** The sign-in window of a provider: somebody from the sample world, somebody new, or null when it was closed. */
export async function choosePerson(provider: Provider): Promise<Choice | null> {
  const people = await fetchPeople();
  const { name, colour } = providers[provider];
  return new Promise(resolve => {
    let choice: Choice | null = null;

    const field = (placeholder: string, type = 'text') =>
      element('input', { placeholder, type, ariaLabel: placeholder, autocomplete: 'off' });
    const givenName = field('First name');
    const familyName = field('Last name');
    const email = field('E-mail', 'email');

    const dialog = element('dialog', { className: 'sign-in', ariaLabel: `Sign in with ${name}` });
    dialog.style.setProperty('--colour', colour);
    const choose = (chosen: Choice | null) => {
      choice = chosen;
      dialog.close();
    };

    const rows = people.map(person => {
      const row = element(
        'button',
        { type: 'button' },
        element('img', { src: person.photo ?? '', alt: '', loading: 'lazy' }),
        element('span', {}, person.name, element('small', {}, person.note ?? '')),
      );
      row.onclick = () => choose({ personKey: person.key });
      return element('li', {}, row);
    });

    const cancel = element('button', { type: 'button' }, 'Cancel');
    cancel.onclick = () => choose(null);
    const form = element(
      'form',
      { method: 'dialog' },
      element(
        'header',
        {},
        element('h1', {}, `Sign in with ${name}`),
        element('p', {}, 'Choose a sample person, or be somebody new.'),
      ),
      element('ul', {}, ...rows),
      element(
        'div',
        { className: 'new' },
        element('div', { className: 'names' }, givenName, familyName),
        email,
      ),
      element('footer', {}, cancel, element('button', { className: 'primary' }, 'Continue as new')),
    );
    form.onsubmit = event => {
      event.preventDefault();
      choose({
        newPerson: {
          given_name: givenName.value.trim(),
          family_name: familyName.value.trim(),
          email: email.value.trim(),
        },
      });
    };

    dialog.append(element('style', {}, styles), form);
    const endBack = backButton.listen({ goBack: () => choose(null) });
    dialog.onclose = () => {
      endBack();
      dialog.remove();
      resolve(choice);
    };
    document.body.append(dialog);
    dialog.showModal();
  });
}
