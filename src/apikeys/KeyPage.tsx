import type {KeyRoute} from '../core/routeParams';
import {Layout} from '../ui/kit/Layout';
import type {ScreenProps} from '../ui/navigationTypes';
import type {KeySettings} from './keySettings';
import {NormalScreen} from './NormalScreen';
import {useKeyHeader} from './useKeyHeader';

/** The key page of an exchange whose keys are entered by hand. */
export const keyPage = (settings: KeySettings) =>
  function KeyPage({navigation}: ScreenProps<KeyRoute>) {
    useKeyHeader(navigation, settings);
    return (
      <Layout>
        <NormalScreen settings={settings} navigation={navigation} />
      </Layout>
    );
  };
