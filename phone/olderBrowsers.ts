import { AtRule, type ChildNode, type Container, type Plugin, type Rule } from 'postcss';

/**
 * Adapts the styles for browsers without container queries (Chrome up to 104, iPads with iPadOS 15). They use the size
 * of the window, which a page fills on these devices. On a rotated page, width and height are swapped.
 */
const unit = /(-?[\d.]+)cq([wh])/g;
const hasUnit = (text: string) => text.search(unit) >= 0;
const byWindow = (text: string) => text.replace(unit, 'calc($1 * var(--page-$2))');

const forOlder = (nodes: ChildNode[]) =>
  new AtRule({ name: 'supports', params: 'not (width: 1cqw)', nodes: [] }).append(nodes);

function convert<Node extends ChildNode>(node: Node) {
  const copy = node.clone() as Node & Partial<Container>;
  copy.walkDecls?.((line) => void (line.value = byWindow(line.value)));
  return copy;
}

function convertRule(rule: Rule) {
  const isRoot = rule.selector === ':root';
  const copy = rule.clone({ nodes: [] });
  const kinds = new Set<string>();
  rule.each((line) => {
    if (line.type !== 'decl') return;
    const kind = line.prop.startsWith('-') ? line.prop : line.prop.split('-')[0]!;
    // A later declaration that overrides part of a copied one, such as `padding-top` after `padding`, is copied, too.
    if (!hasUnit(line.value) && !(isRoot && line.value.includes('--rpx')) && !kinds.has(kind)) return;
    kinds.add(kind);
    copy.append(line.clone({ value: byWindow(line.value) }));
  });
  if (kinds.size === 0) return;
  // A custom property is calculated on the element where it is declared, so rotated pages need their own declaration.
  if (isRoot) copy.selector = ':root, .turned';
  rule.after(forOlder([copy]));
}

const swapped = (sizes: string) =>
  sizes.replace(/width|height/g, (side) => (side === 'width' ? 'height' : 'width'));

function convertQuery(query: AtRule) {
  const upright = convert(query).assign({ name: 'media' });
  const turned = upright.clone({ params: `(orientation: portrait) and ${swapped(query.params)}` });
  turned.walkRules((rule) => void (rule.selectors = rule.selectors.map((selector) => `.turned ${selector}`)));
  query.after(forOlder([upright, turned]));
}

export const olderBrowsers: Plugin = {
  postcssPlugin: 'older-browsers',
  Once(root) {
    // Chrome 92 knows only the names `flex-start` and `flex-end`. Outside flex boxes they mean the same.
    root.walkDecls(/^(align|justify)-(items|self|content)$/, (line) => {
      if (/^(start|end)$/.test(line.value)) line.value = `flex-${line.value}`;
    });
    const queries: AtRule[] = [];
    const rules: Rule[] = [];
    root.walk((node) => {
      if (node.type === 'atrule' && /^(container|keyframes)$/.test(node.name)) queries.push(node);
      if (node.type === 'rule') rules.push(node);
    });
    for (const rule of rules) if (!queries.some((query) => query === rule.parent)) convertRule(rule);
    for (const query of queries) {
      if (query.name === 'container') convertQuery(query);
      else if (hasUnit(query.toString())) query.after(forOlder([convert(query)]));
    }
  },
};
