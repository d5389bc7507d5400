const FILE = /flash-list[\\/](?:src|dist)[\\/]recyclerview[\\/]RecyclerViewManager\.(?:ts|js)$/;

/**
 * A list that begins at a later row moves the rows above it and this one to their places, once their heights are known, and
 * leaves those below where they were guessed to be. That tears a hole into the list, or lays rows over each other. Here
 * all rows are moved.
 */
module.exports = ({ template }) => ({
  visitor: {
    Program: (path, { filename }) => {
      if (!FILE.test(filename ?? '')) return;
      let found = 0;
      path.traverse({
        CallExpression: ({ node }) => {
          if (node.callee.property?.name !== 'recomputeLayouts') return;
          node.arguments[1] = template.expression.ast('this.layoutManager.getLayoutCount() - 1');
          found++;
        },
      });
      if (found !== 1) throw path.buildCodeFrameError('This part of the lists is written in another way');
    },
  },
});
