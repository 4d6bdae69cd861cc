import { resolve } from 'node:path';
import type { Plugin, Rolldown } from 'vite';

// How the built app starts: in several short scripts, which the browser reads before they run.

/** What all screens need. Each script runs as a task of its own, so that no touch waits for the whole start. */
const SHARED = [
  { name: 'ground', test: /node_modules\/(react|react-dom|scheduler|react-native-web)\// },
  {
    name: 'motion',
    test: /node_modules\/(react-native-reanimated|react-native-worklets|react-native-gesture-handler)\//,
  },
];

type Graph = Rolldown.ChunkingContext;

/** A file and all that it needs from the start. */
function withNeeds(file: string, graph: Graph, found = new Set<string>()): Set<string> {
  if (found.has(file)) return found;
  found.add(file);
  for (const needed of graph.getModuleInfo(file)?.importedIds ?? []) withNeeds(needed, graph, found);
  return found;
}

const once = <T,>(find: (graph: Graph) => T) => {
  let found: T | undefined;
  return (graph: Graph) => (found ??= find(graph));
};
const findLogin = once(graph => withNeeds(resolve('app/pages/login/LoginPage.tsx'), graph));
const findNavigator = once(graph => withNeeds(resolve('app/shell/RootNavigator.tsx'), graph));

/** The first screen of somebody who is signed in would otherwise come in fifty small scripts, one after the other. */
const FIRST_SCREEN = [
  // What the login page needs too comes first, as the other script would take it along.
  {
    name: (file: string, graph: Graph) =>
      findNavigator(graph).has(file) && findLogin(graph).has(file) ? 'kit' : null,
  },
  { name: (file: string, graph: Graph) => (findNavigator(graph).has(file) ? 'RootNavigator' : null) },
];

export const scripts = [...SHARED, { name: 'index', tags: ['$initial' as const] }, ...FIRST_SCREEN];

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
