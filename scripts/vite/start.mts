import type { Plugin } from 'vite';

// How the built app starts: in several short scripts, which the browser reads before they run.

/** What all screens need. Each script runs as a task of its own, so that no touch waits for the whole start. */
const SHARED = [
  { name: 'ground', test: /node_modules\/(react|react-dom|scheduler|react-native-web)\// },
  {
    name: 'motion',
    test: /node_modules\/(react-native-reanimated|react-native-worklets|react-native-gesture-handler)\//,
  },
];

export const scripts = [...SHARED, { name: 'index', tags: ['$initial' as const] }];

/** Lets browsers read all functions beside the page while the script arrives, not one by one on their first call. */
export const readAhead: Plugin = {
  name: 'read-ahead',
  apply: 'build',
  generateBundle: {
    order: 'post',
    handler(_, bundle) {
      for (const file of Object.values(bundle))
        if (file.type === 'chunk') file.code = `//# allFunctionsCalledOnLoad\n${file.code}`;
    },
  },
};

export const startingPage: Plugin = {
  name: 'starting-page',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle }) {
      const scripts = Object.values(bundle ?? {}).filter(file => file.type === 'chunk');
      const find = (part: string) => {
        const script = scripts.find(({ name }) => name === part);
        if (!script) throw new Error(`There is no script "${part}" any more.`);
        return script;
      };
      const shared = SHARED.map(
        ({ name }) => `<script type="module" crossorigin src="/${find(name).fileName}"></script>`,
      );
      // Somebody who is signed in needs the navigator too: it loads beside the first scripts, not after them.
      const navigator = find('RootNavigator');
      const ahead = [navigator.fileName, ...navigator.imports].filter(name => !html.includes(name));
      const askAhead = `<script>
        try {
          if (/"vxPk":\\d/.test(localStorage.getItem('zephora-state')))
            for (const name of ${JSON.stringify(ahead)}) {
              const link = document.createElement('link');
              document.head.append(Object.assign(link, { rel: 'modulepreload', href: '/' + name }));
            }
        } catch {}
      </script>`;
      return html.replace('<script type="module"', first => `${askAhead}${shared.join('')}${first}`);
    },
  },
};
