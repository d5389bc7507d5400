import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import {
  createNavigatorFactory,
  DrawerRouter,
  NavigationContainer,
  useNavigationBuilder,
} from '@react-navigation/native';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useRef } from 'react';
import { useTopOnTabPress } from './useTopOnTabPress';

const scrollTo = jest.fn();
const Folder = () => {
  useTopOnTabPress(useRef({ getScrollResponder: () => ({ scrollTo }) }));
  return null;
};
/** A drawer without its drawing. */
const Drawer = createNavigatorFactory((props: Parameters<typeof useNavigationBuilder>[1]) => {
  const { state, descriptors, NavigationContent } = useNavigationBuilder(DrawerRouter, props);
  return <NavigationContent>{descriptors[state.routes[state.index].key].render()}</NavigationContent>;
})();
const Inbox = () => (
  <Drawer.Navigator initialRouteName="Orders">
    <Drawer.Screen name="New folder" component={Folder} />
    <Drawer.Screen name="Orders" component={Folder} />
  </Drawer.Navigator>
);
const Tab = createBottomTabNavigator();

it('a second press on a tab leads to the top also when the folder is not the first one', () => {
  render(
    <NavigationContainer>
      <Tab.Navigator>
        <Tab.Screen name="Engage" component={Inbox} />
        <Tab.Screen name="Publish">{() => null}</Tab.Screen>
      </Tab.Navigator>
    </NavigationContainer>,
  );
  const press = (tab: string) => fireEvent.press(screen.getAllByText(tab).at(-1)!);
  press('Publish');
  press('Engage');
  expect(scrollTo).not.toHaveBeenCalled();
  press('Engage');
  expect(scrollTo).toHaveBeenCalledTimes(1);
});
