const FILE = /flash-list[\\/](?:src|dist)[\\/]recyclerview[\\/]RecyclerViewManager\.(?:ts|js)$/;

/**
 * A list that begins at a later row guesses the heights of all others, and guesses better with each row that it has drawn.
 * But it looks for its first row where that stood before the last guess, and leaves those below where they were: it draws
 * rows from elsewhere, again and again, and in the end there is a hole, or rows lie over each other. Here all rows are
 * moved first.
 */
module.exports = ({ template }) => ({
  visitor: {
    Program: (path, { filename }) => {
      if (!FILE.test(filename ?? '')) return;
      let found = 0;
      path.traverse({
        CallExpression: (call) => {
          if (call.node.callee.property?.name !== 'recomputeLayouts') return;
          call.node.arguments[1] = template.expression.ast('this.layoutManager.getLayoutCount() - 1');
          const move = call.getStatementParent();
          const body = call.getFunctionParent().get('body.body');
          // Behind the question whether there are rows at all.
          body.find((statement) => statement.isIfStatement()).insertAfter(move.node);
          move.remove();
          call.stop();
          found++;
        },
      });
      if (found !== 1) throw path.buildCodeFrameError('This part of the lists is written in another way');
    },
  },
});
