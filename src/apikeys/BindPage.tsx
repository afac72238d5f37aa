import {useState} from 'react';
import {Dimensions} from 'react-native';

import {LANAGER_STR} from '../i18n/lookup';
import {Layout} from '../ui/kit/Layout';
import {TabPage} from '../ui/kit/TabPage';
import type {ScreenProps} from '../ui/navigationTypes';
import {KeyForm} from './KeyForm';
import type {KeySettings} from './keySettings';
import {QuickPanel} from './QuickPanel';
import {useKeyHeader} from './useKeyHeader';

const tabs = () => [
  {key: 'quick', title: LANAGER_STR('my_api_bind_quick')},
  {key: 'normal', title: LANAGER_STR('my_api_bind_normal')},
];

/** The key page of an exchange that can also make the key itself, once the person allows it there. */
export const bindPage = (settings: KeySettings) =>
  function BindPage({navigation}: ScreenProps) {
    const [index, setIndex] = useState(0);
    const [routes] = useState(tabs);
    useKeyHeader(navigation, settings);
    return (
      <Layout>
        <TabPage
          lazy
          tableStyle={{lineLeft: 19}}
          keyboardDismissMode="none"
          navigationState={{index, routes}}
          onIndexChange={setIndex}
          initialLayout={{width: Dimensions.get('window').width}}
          renderScene={({route}) =>
            route.key === 'normal' ? (
              <KeyForm settings={settings} navigation={navigation} />
            ) : (
              <QuickPanel exchange={settings.exchange} />
            )
          }
        />
      </Layout>
    );
  };
