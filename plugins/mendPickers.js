// Phones take the source, browsers the modules. Unit tests load a third form, which stays as it is.
const FILE = /react-native-paper-dates[\\/](?:src|lib[\\/]module)[\\/](?:.*[\\/])?(\w+)\.(?:tsx?|js)$/;

/**
 * Mends the date and time pickers, where they leave no other way:
 * - Twelve that is typed in the morning is taken for noon, while "AM" stands beside it; "PM" then makes it midnight.
 * - Whoever types "09" in the afternoon, or empties the field first, finds a twelve there that lets nothing follow.
 * - Their month titles are in the English order, "1月 2027". The whole title is left to the formatter: "2027年1月".
 * - The month titles are too faint to be read by everyone.
 * - Screen readers hear no name of the fields for typed dates and times. `fieldLabel` names that of a single day.
 * - "13" that is typed in the morning means one o'clock at night, "45" midnight, and wide digits nothing at all.
 * - Whoever mistypes a day gets the one chosen before, or a day of another month for "31 February". No text but that of a
 *   day now stands for one.
 * - Where the year comes first, "2027/1/5" is no day without a zero before the five.
 * - The way to type a time is called "toggle keyboard" in every language. `keyboardLabel` names it.
 */
module.exports = ({ types: t, template }) => {
  const isName = (node, name) =>
    t.isIdentifier(node, { name }) || (t.isJSXExpressionContainer(node) && isName(node.expression, name));

  /** Names each element of a component, in source and compiled form, from its other properties. The last name counts. */
  const nameElements = (component, toName) => ({
    JSXOpeningElement: ({ node }, found) => {
      if (!t.isJSXIdentifier(node.name, { name: component })) return;
      const read = (key) => node.attributes.find(({ name }) => name?.name === key).value.expression;
      const name = t.jsxExpressionContainer(toName(read));
      node.attributes.push(t.jsxAttribute(t.jsxIdentifier('accessibilityLabel'), name));
      found.names++;
    },
    CallExpression: ({ node }, found) => {
      const [element, attributes] = node.arguments;
      if (!isName(element, component) || !t.isObjectExpression(attributes)) return;
      const read = (key) => attributes.properties.find((property) => isName(property.key, key)).value;
      attributes.properties.push(t.objectProperty(t.identifier('accessibilityLabel'), toName(read)));
      found.names++;
    },
  });

  // Source and compiled form hold the same three pieces: the month, a blank and the year.
  const dropYear = (pieces, found) => {
    const month = pieces.findIndex((piece) => isName(piece, 'monthName'));
    if (month < 0 || !isName(pieces[month + 2], 'year')) return;
    pieces.splice(month + 1, 2);
    found.titles++;
  };

  const changes = {
    Month: {
      expected: { titles: 1, formats: 1, faintTexts: 1 },
      visitor: {
        JSXElement: ({ node }, found) => dropYear(node.children, found),
        ArrayExpression: ({ node }, found) => dropYear(node.elements, found),
        TemplateLiteral: ({ node }) => {
          if (!isName(node.expressions[0], 'monthName')) return;
          node.expressions.length = 1;
          node.quasis = [node.quasis[0], t.templateElement({ raw: '', cooked: '' }, true)];
        },
        ObjectProperty: ({ node }, found) => {
          if (!isName(node.key, 'opacity') || !t.isNumericLiteral(node.value, { value: 0.7 })) return;
          node.value.value = 1;
          delete node.value.extra;
          found.faintTexts++;
        },
        ObjectExpression: ({ node }, found) => {
          const [option] = node.properties;
          if (node.properties.length !== 1 || !t.isStringLiteral(option.value, { value: 'long' })) return;
          node.properties.push(t.objectProperty(t.identifier('year'), t.stringLiteral('numeric')));
          found.formats++;
        },
      },
    },
    DatePickerInputWithoutModal: {
      expected: { names: 1 },
      visitor: nameElements('TextInputWithMask', (read) => t.cloneNode(read('label'))),
    },
    DatePickerModalContent: {
      expected: { names: 1 },
      visitor: {
        'JSXOpeningElement|CallExpression': ({ node }, found) => {
          const [element, attributes] = node.arguments ?? [node.name, { properties: node.attributes }];
          if (element?.name !== 'CalendarEdit') return;
          const { value } = attributes.properties.find(({ key, name }) => (key ?? name)?.name === 'label');
          (value.expression ?? value).property.name = 'fieldLabel';
          found.names++;
        },
      },
    },
    inputUtils: {
      expected: { readers: 1, checks: 1 },
      visitor: {
        VariableDeclarator: ({ node }, found) => {
          if (!isName(node.id, 'onChangeText')) return;
          node.init.body.body.unshift(
            template.statement.ast('onChange(undefined);'),
            template.statement.ast('if (!date) return setError(null);'),
          );
          found.readers++;
        },
        IfStatement: ({ node }, found) => {
          if (!isName(node.test.callee, 'isDisabled')) return;
          const isElsewhere = template.expression.ast('finalDate.getMonth() !== month - 1');
          node.test = t.logicalExpression('||', node.test, isElsewhere);
          found.checks++;
        },
      },
    },
    TextInputMask: {
      expected: { digits: 1, zeros: 1, reports: 1, texts: 1 },
      visitor: {
        // No second digit can follow these.
        RegExpLiteral: ({ node }, found) => {
          if (node.pattern !== String.raw`(^|\W)(?=\d\W)`) return;
          node.pattern = String.raw`(^(?=\d\W)|\W(?=\d\W|[4-9]$))`;
          delete node.extra;
          found.zeros++;
        },
        VariableDeclarator: ({ node }, found) => {
          if (!isName(node.id, 'trimmedText')) return;
          node.init = template.expression.ast('text.normalize("NFKC").trim()');
          found.digits++;
        },
        IfStatement: ({ node }, found) => {
          if (!isName(node.test.left?.object, 'trimmedText')) return;
          node.alternate = template.statement.ast('onChangeText?.("");');
          found.reports++;
        },
        // Without a day, what was typed stays.
        CallExpression: (path, found) => {
          const [text] = path.node.arguments;
          if (!isName(path.node.callee, 'setControlledValue') || !t.isLogicalExpression(text)) return;
          path.replaceWith(template.expression.ast('value && setControlledValue(value)'));
          found.texts++;
        },
      },
    },
    TimeInput: {
      expected: { digits: 1, limits: 1, texts: 1, causes: 1 },
      visitor: {
        VariableDeclarator: ({ node }, found) => {
          if (!isName(node.id, 'onInnerChange')) return;
          const isNoTime = 'if (number > (clockType === "hours" ? 24 : 59)) return;';
          node.init.body.body.unshift(template.statement.ast(isNoTime));
          found.limits++;
        },
        // The shown time comes back once nobody types.
        CallExpression: (path, found) => {
          const [text] = path.node.arguments;
          if (isName(path.node.callee, 'Number') && isName(text, 'e')) {
            path.node.arguments = [template.expression.ast('e.normalize("NFKC").replace(/\\D/g, "")')];
            found.digits++;
          }
          if (!isName(path.node.callee, 'setControlledValue') || !isName(text.expressions[0], 'value'))
            return;
          path.replaceWith(t.logicalExpression('||', t.identifier('inputFocused'), path.node));
          path.skip();
          found.texts++;
        },
        ArrayExpression: ({ node }, found) => {
          if (node.elements.length !== 1 || !isName(node.elements[0], 'value')) return;
          node.elements.push(t.identifier('inputFocused'));
          found.causes++;
        },
      },
    },
    TimePicker: {
      expected: { causes: 1 },
      visitor: {
        // The half of the day follows what is typed.
        ArrayExpression: ({ node }, found) => {
          if (node.elements.length > 0) return;
          node.elements.push(t.identifier('hours'));
          found.causes++;
        },
      },
    },
    TimeInputs: {
      expected: { names: 2 },
      visitor: nameElements('TimeInput', (read) => {
        const unit = read('clockType').property.name === 'hours' ? 'hour' : 'minute';
        return t.callExpression(t.identifier('getTranslation'), [
          t.identifier('locale'),
          t.stringLiteral(unit),
        ]);
      }),
    },
    TimePickerModal: {
      expected: { names: 1, parameters: 1 },
      visitor: {
        ...nameElements('IconButton', () => t.identifier('keyboardLabel')),
        FunctionDeclaration: ({ node }, found) => {
          if (!isName(node.id, 'TimePickerModal')) return;
          const name = t.identifier('keyboardLabel');
          node.params[0].properties.push(t.objectProperty(name, name, false, true));
          found.parameters++;
        },
      },
    },
  };

  changes.timeUtils = {
    expected: { hours: 1 },
    visitor: {
      FunctionDeclaration: ({ node }, found) => {
        if (!isName(node.id, 'toHourOutputFormat')) return;
        node.body.body.unshift(
          template.statement.ast(`if (!is24Hour) {
            return newHours > 12 ? newHours % 24 : (newHours % 12) + (previousHours >= 12 ? 12 : 0);
          }`),
        );
        found.hours++;
      },
    },
  };

  return {
    visitor: {
      Program: (path, { filename }) => {
        const change = changes[FILE.exec(filename ?? '')?.[1]];
        if (!change) return;
        const found = Object.fromEntries(Object.keys(change.expected).map((kind) => [kind, 0]));
        path.traverse(change.visitor, found);
        if (JSON.stringify(found) !== JSON.stringify(change.expected)) {
          throw path.buildCodeFrameError('This part of the pickers is written in another way');
        }
      },
    },
  };
};
