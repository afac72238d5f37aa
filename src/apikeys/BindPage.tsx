import {useState} from 'react';
import {Dimensions} from 'react-native';

import type {KeyRoute} from '../core/routeParams';
import {BIND_API_TYPE} from '../core/tables/enums';
import {LANAGER_STR} from '../i18n/lookup';
import {Layout} from '../ui/kit/Layout';
import {TabPage} from '../ui/kit/TabPage';
import type {ScreenProps} from '../ui/navigationTypes';
import type {KeySettings} from './keySettings';
import {NormalScreen} from './NormalScreen';
import {QuickPanel} from './QuickPanel';
import {useKeyHeader} from './useKeyHeader';

/** The two ways to bind a key, as tabs. Every opening starts on the quick one. */
function useAPIBind() {
  const [pageIndex, setPageIndex] = useState<number>(BIND_API_TYPE.FAST);
  const [routes] = useState(() => [
    {key: `${BIND_API_TYPE.FAST}`, title: LANAGER_STR('my_api_bind_quick')},
    {key: `${BIND_API_TYPE.NORMAL}`, title: LANAGER_STR('my_api_bind_normal')},
  ]);
  return {pageIndex, setPageIndex, routes};
}

/** The key page of an exchange that can also make the key itself, once the person allows it there. */
export const bindPage = (settings: KeySettings) =>
  function BindPage({navigation}: ScreenProps<KeyRoute>) {
    const {pageIndex, setPageIndex, routes} = useAPIBind();
    useKeyHeader(navigation, settings);
    return (
      <Layout>
        <TabPage
          lazy
          keyboardDismissMode="none"
          navigationState={{index: pageIndex, routes}}
          onIndexChange={setPageIndex}
          initialLayout={{width: Dimensions.get('window').width}}
          renderScene={({route}) =>
            Number(route.key) === BIND_API_TYPE.NORMAL ? (
              <NormalScreen settings={settings} navigation={navigation} />
            ) : (
              <QuickPanel exchange={settings.exchange} />
            )
          }
        />
      </Layout>
    );
  };
