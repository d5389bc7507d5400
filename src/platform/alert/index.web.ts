import type { SystemAlert } from './SystemAlert';

/** The browser's modal dialog, with the same texts and buttons. */
export const showAlert = ({
  title,
  message,
  buttons = [{ text: 'OK' }],
  cancelable = false,
}: SystemAlert) => {
  const dialog = document.createElement('dialog');
  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-label', title);
  // In the dark, the browser's own background would not stand out from the page.
  dialog.style.cssText =
    'max-width:320px;border:0;border-radius:16px;padding:24px;font-family:sans-serif;color-scheme:light dark;background:light-dark(#fff,#2d2f33)';
  const heading = document.createElement('strong');
  heading.textContent = title;
  const text = document.createElement('p');
  text.textContent = message ?? '';
  const row = document.createElement('div');
  row.style.cssText = 'display:flex;justify-content:flex-end;gap:8px';
  for (const { text: label, onPress } of buttons) {
    const button = document.createElement('button');
    button.textContent = label;
    button.style.cssText = 'font:inherit;padding:8px 12px';
    button.onclick = () => {
      dialog.close();
      onPress?.();
    };
    row.append(button);
  }
  dialog.append(heading, text, row);
  dialog.oncancel = (event) => {
    if (!cancelable) event.preventDefault();
  };
  dialog.onclick = (event) => {
    if (cancelable && event.target === dialog) dialog.close();
  };
  dialog.onclose = () => dialog.remove();
  document.body.append(dialog);
  dialog.showModal();
};
