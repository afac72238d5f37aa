import {View} from 'react-native';

import {Toast} from '../../ui/Toast';
import {SignalChoose} from './SignalChoose';

/** Shows the choice of a signal, which no other screen offers. */
export default function SignalChoosePage() {
  return (
    <View style={{flex: 1}}>
      <SignalChoose onSignalSelected={({info}) => Toast.show(`${info.symbol} ${info.id}`)} />
    </View>
  );
}
