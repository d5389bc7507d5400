const FILE =
  /flash-list[\\/](?:src|dist)[\\/]recyclerview[\\/](?:layout-managers[\\/])?(RecyclerViewManager|LayoutManager)\.(?:ts|js)$/;

/** The lowest that a row of text is. */
const LOW_ROW = 60;

/**
 * Mends lists where they leave no other way:
 * - A list that begins at a later row guesses the heights of all others, and guesses better with each row that it has
 *   drawn. But it looks for its first row where that stood before the last guess, and leaves those below where they were: it
 *   draws rows from elsewhere, again and again, and in the end there is a hole, or rows lie over each other. Here all rows
 *   are moved first.
 * - It takes each row for 200 high before it has drawn one, so the first drawing does not fill the screen. Whoever opens the
 *   list then waits for a second and a third.
 */
module.exports = ({ template, types: t }) => {
  const mends = {
    RecyclerViewManager: {
      CallExpression: (call, found) => {
        if (call.node.callee.property?.name !== 'recomputeLayouts') return;
        call.node.arguments[1] = template.expression.ast('this.layoutManager.getLayoutCount() - 1');
        const move = call.getStatementParent();
        const body = call.getFunctionParent().get('body.body');
        // Behind the question whether there are rows at all.
        body.find((statement) => statement.isIfStatement()).insertAfter(move.node);
        move.remove();
        call.stop();
        found.count++;
      },
    },
    LayoutManager: {
      AssignmentExpression: ({ node: { left, right } }, found) => {
        if (left.property?.name !== 'heightAverageWindow' || !t.isNewExpression(right)) return;
        right.arguments[1] = t.numericLiteral(LOW_ROW);
        found.count++;
      },
    },
  };
  return {
    visitor: {
      Program: (path, { filename }) => {
        const [, part] = FILE.exec(filename ?? '') ?? [];
        if (!part) return;
        const found = { count: 0 };
        path.traverse(mends[part], found);
        if (found.count !== 1)
          throw path.buildCodeFrameError('This part of the lists is written in another way');
      },
    },
  };
};
