const MONTH = /react-native-paper-dates[\\/].*[\\/]Date[\\/]Month\.(tsx|js)$/;

/**
 * The date picker joins its month titles itself, in the English order: "1月 2027". This makes it leave the whole
 * title to the formatter: "2027年1月".
 */
module.exports = ({ types: t }) => {
  const isName = (node, name) =>
    t.isIdentifier(node, { name }) || (t.isJSXExpressionContainer(node) && isName(node.expression, name));
  // Source and compiled form hold the same three pieces: the month, a blank and the year.
  const dropYear = (pieces, found) => {
    const month = pieces.findIndex((piece) => isName(piece, 'monthName'));
    if (month < 0 || !isName(pieces[month + 2], 'year')) return;
    pieces.splice(month + 1, 2);
    found.titles++;
  };
  const changes = {
    JSXElement: ({ node }, found) => dropYear(node.children, found),
    ArrayExpression: ({ node }, found) => dropYear(node.elements, found),
    TemplateLiteral: ({ node }) => {
      if (!isName(node.expressions[0], 'monthName')) return;
      node.expressions.length = 1;
      node.quasis = [node.quasis[0], t.templateElement({ raw: '', cooked: '' }, true)];
    },
    ObjectExpression: ({ node }, found) => {
      const [option] = node.properties;
      if (node.properties.length !== 1 || !t.isStringLiteral(option.value, { value: 'long' })) return;
      node.properties.push(t.objectProperty(t.identifier('year'), t.stringLiteral('numeric')));
      found.formats++;
    },
  };
  return {
    visitor: {
      Program: (path, { filename }) => {
        if (!MONTH.test(filename ?? '')) return;
        const found = { titles: 0, formats: 0 };
        path.traverse(changes, found);
        if (found.titles !== 1 || found.formats !== 1) {
          throw path.buildCodeFrameError('The month title of the date picker is written in another way');
        }
      },
    },
  };
};
