// The system's own alerts. While one stands, nothing of the app can be touched.
import type { Props } from '../views';

export type Alert = { texts: string[]; buttons: { text: string; press(): void }[] };

type Press = (...answer: unknown[]) => void;

const CONSTANTS = {
  buttonClicked: 'buttonClicked',
  dismissed: 'dismissed',
  buttonPositive: -1,
  buttonNegative: -2,
  buttonNeutral: -3,
};
const ANDROID_BUTTONS = ['buttonNeutral', 'buttonNegative', 'buttonPositive'] as const;

export const createAlerts = (guard: (press: Press) => Press) => {
  let shown: Alert | undefined;
  const show = ({ title, message }: Props, buttons: [text: string, press: Press, ...answer: unknown[]][]) => {
    shown = {
      texts: [title, message].filter(Boolean),
      buttons: buttons.map(([text, press, ...answer]) => ({
        text,
        press: () => {
          shown = undefined;
          guard(press)(...answer);
        },
      })),
    };
  };
  return {
    shown: () => shown,
    modules: {
      DialogManagerAndroid: {
        getConstants: () => CONSTANTS,
        showAlert: (alert: Props, _onError: unknown, onAction: Press) =>
          show(
            alert,
            ANDROID_BUTTONS.filter((key) => alert[key]).map((key) => [
              alert[key],
              onAction,
              CONSTANTS.buttonClicked,
              CONSTANTS[key],
            ]),
          ),
      },
      AlertManager: {
        alertWithArgs: (alert: Props, onPress: Press) =>
          show(
            alert,
            (alert.buttons.length > 0 ? alert.buttons : [{ 0: 'OK' }]).map((button: Props) => {
              const [[id, text]] = Object.entries(button);
              return [text, onPress, Number(id), ''];
            }),
          ),
      },
    },
  };
};
