import type {ReactElement, ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';

import {VectorIcon} from '../../ui/images/VectorIcon';
import {FormPage, type SubmitButtonProps} from './FormPage';

/** A page that tells one thing under a large sign, with its button at the lower edge. */
export const SignPage = ({
  sign,
  children,
  footer,
}: {
  sign: string;
  children: ReactNode;
  footer: ReactElement<SubmitButtonProps>;
}) => (
  <FormPage footer={footer}>
    <View style={styles.body}>
      <VectorIcon iconProp={{source: sign, size: 88, color: '#2CBD82'}} />
      {children}
    </View>
  </FormPage>
);

const styles = StyleSheet.create({
  body: {alignItems: 'center', gap: 16, paddingTop: 64},
});
