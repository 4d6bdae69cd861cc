// Phones close an app that puts letters anywhere but into a text.

/** What draws its content as text; small letters stand for a browser's own elements. */
const TEXTS = /(Text|Name|Chip|Link)$|^[a-z]/;

const nameOf = ({ name }) => name.property?.name ?? name.name;

/** The element whose content a node is, through conditions and fragments. */
function holderOf(node) {
  let { parent } = node;
  while (parent && parent.type !== 'JSXElement') {
    if (!/^(JSX(Fragment|ExpressionContainer)|ConditionalExpression|LogicalExpression)$/.test(parent.type))
      return null;
    parent = parent.parent;
  }
  return parent;
}

export default {
  meta: { name: 'zephora' },
  rules: {
    'loose-text': {
      create(context) {
        const check = (node, text) => {
          if (!text.trim()) return;
          const holder = holderOf(node);
          if (!holder || TEXTS.test(nameOf(holder.openingElement))) return;
          context.report({
            node,
            message: `Put "${text.trim()}" into a Text: phones close an app that draws it loosely.`,
          });
        };
        return {
          JSXText: node => check(node, node.value),
          Literal: node => typeof node.value === 'string' && check(node, node.value),
          TemplateLiteral: node => check(node, context.sourceCode.getText(node)),
        };
      },
    },
  },
};
