/*
 * Lists the kinds of contact as radio rows and ticks the one passed in as connectType. A tap
 * leaves the page and gives the kind to the setParams callback of the page that opened it; nothing
 * is saved here.
 */
import {Fragment} from 'react';
import {StyleSheet} from 'react-native';

import {NIM_APPMODEL} from '../../core/registry';
import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';
import {Layout} from '../../ui/kit/Layout';
import {Touchable} from '../../ui/kit/Touchable';
import type {ScreenProps} from '../../ui/navigationTypes';
import {Text} from '../../ui/Text';
import {useColours} from '../../ui/theme/useColours';
import {RowRule, rowStyles} from '../InfoRow';

/** The kinds of contact; a tap hands one back. */
export default function EditConnectTypePage({navigation}: ScreenProps<'EditConnectType'>) {
  const {lv1_title} = useColours();
  // Two lists matched by position: name[place] is the label of value[place], so they must keep the
  // same order and length. The values are also the keys, so they must be unique.
  const {name, value} = NIM_APPMODEL.MyModelState.getContectTypeActionSheets();
  const ticked = navigation.getParam('connectType');
  // The callback is optional; without it a tap merely goes back. Tapping the ticked kind reports
  // it like any other.
  const choose = (result: string) => {
    navigation.goBack();
    navigation.getParam('setParams')?.({result});
  };
  return (
    <Layout>
      {value.map((kind, place) => (
        <Fragment key={kind}>
          <Touchable role="radio" aria-checked={kind === ticked} onPress={() => choose(kind)} style={rowStyles.row}>
            <Text style={[rowStyles.label, {color: lv1_title}]}>{name[place]}</Text>
            {kind === ticked && <Picture source={getImgByName('setting_icon_sec')} style={styles.tick} />}
          </Touchable>
          <RowRule />
        </Fragment>
      ))}
    </Layout>
  );
}

const styles = StyleSheet.create({tick: {width: 20, height: 20}});
