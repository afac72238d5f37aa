import {useEffect} from 'react';
import {ScrollView} from 'react-native';

import type {ScreenProps} from '../../ui/navigationTypes';
import {SearchField} from './SearchField';
import {SearchTags} from './SearchTags';
import {useSymbolSearch} from './useSymbolSearch';

/** The chooser is back in front before it gets the text. */
const RESULT_DELAY = 200;

/** Takes the text that a symbol chooser searches for, and hands it back. */
export default function SearcSymbolsPage({navigation}: ScreenProps<'SearcSymbols'>) {
  const search = (result: string) => {
    const answer = navigation.getParam('setParams');
    navigation.goBack();
    setTimeout(() => answer?.({result}), RESULT_DELAY);
  };
  const {value, setValue, history, hotCoins, submit, takeTag, forget} = useSymbolSearch(navigation, search);

  // However the screen is left, the chooser shows itself again.
  useEffect(() => {
    const tellClosed = () => navigation.getParam('onSearchSymbol')?.(true);
    const subscription = navigation.addListener('willBlur', tellClosed);
    return () => {
      subscription.remove();
      tellClosed();
    };
  }, [navigation]);

  return (
    <ScrollView keyboardShouldPersistTaps="handled">
      <SearchField value={value} onChange={setValue} onSearch={submit} onClear={() => setValue('')} />
      {history.length > 0 && (
        <SearchTags title="trade_bot_search_history" tags={history} onPress={takeTag} onClear={forget} />
      )}
      <SearchTags title="trade_bot_search_hot" tags={hotCoins} onPress={takeTag} />
    </ScrollView>
  );
}
