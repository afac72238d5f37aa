/** The least that an app of this kit does to show prices, and further ones after a tap. The bench measures against it. */
import {createBottomTabNavigator} from '@react-navigation/bottom-tabs';
import {NavigationContainer} from '@react-navigation/native';
import {createNativeStackNavigator} from '@react-navigation/native-stack';
import {registerRootComponent} from 'expo';
import {useEffect, useState} from 'react';
import {ScrollView, Text, View} from 'react-native';

const Stack = createNativeStackNavigator();
const Tabs = createBottomTabNavigator();

/**
 * Shows twelve pairs from `first` on. The tabs pass no params, so the nested defaults start them
 * at 0. A tap on a name pushes this screen again with `first` + 12, so the next one holds entries
 * 12 to 23. In a tab, `push` comes from the stack around the tabs.
 */
function Prices({navigation, route: {params: {first = 0} = {}}}) {
  const [pairs, setPairs] = useState([]);
  // The list stays empty until the answer arrives, so the screen first draws without rows.
  useEffect(() => {
    fetch('/api/v2/nas/auth/market/prices', {
      method: 'POST',
      headers: {'Content-Type': 'application/json'},
      body: JSON.stringify({exchange: 'binance', future: true}),
    })
      .then((answer) => answer.json())
      .then(({data}) => setPairs(data.slice(first, first + 12)));
  }, [first]);
  return (
    <ScrollView>
      {pairs.map(({s: name, c: price, P: change}) => (
        <View key={name} style={{flexDirection: 'row', justifyContent: 'space-between', padding: 16}}>
          <Text onPress={() => navigation.push('Prices', {first: first + 12})}>{name}</Text>
          <Text>{`$${Number(price).toFixed(2)}`}</Text>
          <Text>{`${change}%`}</Text>
        </View>
      ))}
    </ScrollView>
  );
}

const Main = () => (
  <Tabs.Navigator screenOptions={{headerShown: false}}>
    {['Home', 'Markets', 'Trades', 'Assets'].map((name) => (
      <Tabs.Screen key={name} name={name} component={Prices} />
    ))}
  </Tabs.Navigator>
);

// The first screen, Main, is where the app opens. The name Prices has to match the one that a tap
// pushes.
registerRootComponent(() => (
  <NavigationContainer>
    <Stack.Navigator screenOptions={{headerShown: false}}>
      <Stack.Screen name="Main" component={Main} />
      <Stack.Screen name="Prices" component={Prices} />
    </Stack.Navigator>
  </NavigationContainer>
));
