/** A browser follows a link by Enter only where it has an address. The app's links do by themselves what they are for. */
const pressLink = ({ key, repeat, target }: KeyboardEvent) => {
  const isLink = target instanceof HTMLElement && target.role === 'link' && !target.hasAttribute('href');
  if (isLink && key === 'Enter' && !repeat) target.click();
};

// The toolkit's controls let nobody else hear of their keys.
document.addEventListener('keydown', pressLink, true);
