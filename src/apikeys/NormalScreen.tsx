/*
 * Shows the form for entering or replacing an exchange key and passes what happens in it to a
 * `KeyFormController`. Typed text goes to the controller, which answers through `change` and
 * `focus`; the resulting state is then drawn again. Loading starts once the form is mounted, and
 * the controller is closed when it goes. The settings decide the labels, the captions, the tips
 * and whether there is a passphrase field.
 */
import {Component} from 'react';
import {StyleSheet, View} from 'react-native';

import type {KeyRoute} from '../core/routeParams';
import {LANAGER_STR} from '../i18n/lookup';
import {ExKeyboardAvoidingView} from '../ui/kit/KeyboardAvoidingView';
import {MainButton} from '../ui/kit/MainButton';
import {ScrollView} from '../ui/kit/ScrollView';
import type {ScreenNavigation} from '../ui/navigationTypes';
import type {TextInputHandle} from '../ui/TextInput';
import {AddressStrip, SafetyCard, Tips} from './KeyFormTexts';
import {emptyKeyForm, KeyFormController, type KeyField, type KeyFormState, type KeyFormView} from './KeyFormController';
import {KeyInput} from './KeyInput';
import type {KeySettings} from './keySettings';

interface NormalScreenProps {
  settings: KeySettings;
  /** That of the page that holds the form; its parameter `api` is the key to replace. */
  navigation: ScreenNavigation<KeyRoute>;
}

/** The form in which people enter the key that an exchange gave them. */
export class NormalScreen extends Component<NormalScreenProps, KeyFormState> implements KeyFormView {
  /**
   * This object is shared by every form that starts from it, so it must never be altered in place;
   * `setState` builds a new one.
   */
  state = emptyKeyForm;

  /**
   * Filled by the refs from `bind`. A field that isn't drawn has no entry or null.
   */
  private readonly inputs: Partial<Record<KeyField, TextInputHandle | null>> = {};
  /**
   * Built once with the form: settings and the `api` parameter are read at that moment, whereas
   * `render` reads the settings anew each time.
   */
  private readonly controller = new KeyFormController(
    this,
    this.props.settings,
    this.props.navigation,
    this.props.navigation.getParam('api'),
  );

  componentDidMount() {
    void this.controller.loadingData();
  }

  componentWillUnmount() {
    this.controller.close();
  }

  /**
   * Merges the given part into the state and leaves the other fields alone. `applied` runs once
   * the change has been rendered, so it can rely on the new state. The cast only satisfies the
   * type of `setState`.
   */
  change(part: Partial<KeyFormState>, applied?: () => void) {
    this.setState(part as KeyFormState, applied);
  }

  /**
   * Does nothing when the field isn't on the screen, such as a passphrase that the exchange
   * doesn't use.
   */
  focus(field: KeyField) {
    this.inputs[field]?.focus();
  }

  private readonly confirm = () => void this.controller.doConfirm();

  /**
   * Ties an input to its field by name: `bind('apiKey')` shows `apiKeyInput`, so each `KeyField`
   * needs a state entry with that ending. The input shows only what the state holds, hence typed
   * text appears after the controller has put it there.
   */
  private bind(field: KeyField) {
    return {
      ref: (input: TextInputHandle | null) => {
        this.inputs[field] = input;
      },
      value: this.state[`${field}Input`],
      onChangeText: (text: string) => this.controller.enter(field, text),
    };
  }

  render() {
    const {controller, state} = this;
    // Settings without `tips` give a single tip, which `Tips` leaves unnumbered.
    const {labels, replaceCaption = 'my_replace', tips = ['my_api_tip4']} = this.props.settings;
    // While loading, the button draws an empty view instead of this caption, and its `aria-label`
    // keeps the name for screen readers.
    const caption = LANAGER_STR(controller.isEdit ? replaceCaption : 'my_api_import');
    return (
      <ExKeyboardAvoidingView>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
          <SafetyCard />
          <KeyInput
            {...this.bind('apiKey')}
            label={labels.apikey()}
            placeholder="my_api_key_noempty"
            returnKeyType="next"
            onSubmitEditing={() => this.focus('secretKey')}
            onScan={() => controller.__scan('apiKey')}
          />
          <KeyInput
            {...this.bind('secretKey')}
            isSecret
            label={labels.secretkey()}
            placeholder="my_secret_key_noempty"
            returnKeyType="next"
            onSubmitEditing={labels.passphrase ? () => this.focus('passphrase') : this.confirm}
            onScan={() => controller.__scan('secretKey')}
          />
          {labels.passphrase && (
            <KeyInput
              {...this.bind('passphrase')}
              isSecret
              label={labels.passphrase()}
              placeholder="my_passphrase_noempty"
              returnKeyType="done"
            />
          )}
          <MainButton loading={state.dataLoading} aria-label={caption} onPress={this.confirm} style={styles.confirm}>
            {state.dataLoading ? <View /> : caption}
          </MainButton>
          {state.IPs.length > 0 && (
            <AddressStrip addresses={controller.getIps()} onCopy={() => controller.copyAddresses()} />
          )}
          <Tips keys={tips} />
        </ScrollView>
      </ExKeyboardAvoidingView>
    );
  }
}

const styles = StyleSheet.create({
  form: {padding: 15, paddingBottom: 40},
  confirm: {minHeight: 48, marginTop: 28},
});
