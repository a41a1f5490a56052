import { dirname, relative, resolve, sep } from 'node:path';

const root = resolve(import.meta.dirname, '..');

/** The shared layers of the app, the lowest first. All other folders in src/ are features. */
const layers = ['platform', 'core', 'widgets'];
const heightOf = (folder) => (layers.includes(folder) ? layers.indexOf(folder) : layers.length);

/** The path of an imported file as a list of folders; empty for a package. */
function placeOf(address, from) {
  if (address.startsWith('.')) return relative(root, resolve(dirname(from), address)).split(sep);
  if (address.startsWith('@contract/')) return ['contract'];
  return address.startsWith('@/') ? ['src', ...address.slice(2).split('/')] : [];
}

function faultOf(address, file) {
  const [side, folder, ...within] = relative(root, file).split(sep);
  const [toSide, toFolder, ...toWithin] = placeOf(address, file);
  if (side === 'contract' && toSide && toSide !== side) return 'The contract imports nothing.';
  if (side === 'server' && toSide === 'src') return 'The server never imports from the app.';
  if (side !== 'src') return undefined;
  if (toSide === 'server') return 'The app never imports from the server.';
  const isAtHome = within.length === 0 || folder === toFolder;
  if (toSide !== 'src' || toWithin.length === 0 || isAtHome) return undefined;
  if (address.startsWith('.')) return 'Import other folders by a path that begins with @/.';
  if (heightOf(toFolder) < heightOf(folder)) return undefined;
  if (layers.includes(folder))
    return `Imports go in one direction: features → ${layers.toReversed().join(' → ')}.`;
  return toWithin.join() === 'index.ts' ? undefined : 'Import another feature only through its index.ts.';
}

/** Checks which folders may import from which others. */
const imports = {
  create(context) {
    const look = ({ source }) => {
      const message = typeof source?.value === 'string' && faultOf(source.value, context.filename);
      if (message) context.report({ node: source, message });
    };
    return {
      ImportDeclaration: look,
      ImportExpression: look,
      ExportNamedDeclaration: look,
      ExportAllDeclaration: look,
    };
  },
};

export default { meta: { name: 'folders' }, rules: { imports } };
