import {StyleSheet} from 'react-native';

import {Divider} from '../ui/kit/Divider';
import {Layout} from '../ui/kit/Layout';
import type {ScreenProps} from '../ui/navigationTypes';
import {useColours} from '../ui/theme/useColours';
import {KeyForm} from './KeyForm';
import type {KeySettings} from './keySettings';
import {useKeyHeader} from './useKeyHeader';

/** The key page of an exchange whose keys are entered by hand. */
export const keyPage = (settings: KeySettings) =>
  function KeyPage({navigation}: ScreenProps) {
    const colours = useColours();
    useKeyHeader(navigation, settings);
    return (
      <Layout>
        <Divider style={[styles.line, {backgroundColor: colours.assist_line}]} />
        <KeyForm settings={settings} navigation={navigation} />
      </Layout>
    );
  };

const styles = StyleSheet.create({
  line: {width: '100%', height: StyleSheet.hairlineWidth},
});
