import {createRef} from 'react';
import {LayoutAnimation, StyleSheet, View} from 'react-native';

import {viewportWidth} from '../core/helpers/screen';
import {NIM_COMMONMANAGER} from '../core/registry';
import type {RouteParams} from '../core/routeParams';
import {settings} from '../platform/settings';
import {LANAGER_STR} from '../i18n/lookup';
import type {TextKey} from '../i18n/textKey';
import {PlatformWebView} from '../platform/webview';
import type {PlatformWebViewProps, WebNavigation, WebSource, WebViewHandle} from '../platform/webview';
import {BaseView} from './BaseView';
import type {BaseViewProps} from './BaseView';
import {getImgByName} from './images/getImgByName';
import {Picture} from './images/Picture';
import {SvgImg} from './images/SvgImg';
import {Touchable, type TouchableProps} from './kit/Touchable';
import {NotYetLoaded} from './lists/NotYetLoaded';
import type {ScreenNavigation} from './navigationTypes';
import {coloursOf} from './theme/colours';
import {hairlines} from './theme/hairlines';

interface WebViewPageProps extends BaseViewProps {
  navigation?: ScreenNavigation<'WebView'>;
  /** Shown in place of the route's address. */
  source?: WebSource;
  /** Further settings of the web view; they win over the page's own, but can't allow an address that it refuses. */
  webViewProps?: Partial<PlatformWebViewProps>;
  injectedJavaScript?: string;
}

interface WebViewPageState {
  loadingProgress: number;
  canGoBack: boolean;
}

/** Only a development service may give its pages unencrypted. */
const isAllowed = (url: string) => !settings.isRelease || !/^http:/i.test(url);

/**
 * Shows a web page, or a page of the app, with a progress bar. Back goes through the page's own history first; the
 * close button leaves at once. Routes give `title` and `url`; another component may draw it with a `source`.
 */
export default class WebViewPage extends BaseView<WebViewPageProps, WebViewPageState> {
  static displayName = 'WebViewPage';

  private readonly view = createRef<WebViewHandle>();
  private readonly title: string = this.param('title') ?? '';
  private readonly source: WebSource = this.props.source ??
    this.param('source') ?? {uri: encodeURI(this.param('url') ?? '')};
  readonly webViewProps: Partial<PlatformWebViewProps> = this.props.webViewProps ?? this.param('webViewProps') ?? {};

  constructor(props: WebViewPageProps) {
    super(props);
    this.state = {...this.state, loadingProgress: 0, canGoBack: false};
  }

  onBackPress = () => {
    if (this.state.canGoBack) this.view.current?.goBack();
    else NIM_COMMONMANAGER.onBackAndroid(WebViewPage.displayName);
    return true;
  };

  private param<Name extends keyof RouteParams<'WebView'>>(name: Name) {
    const {navigation}: WebViewPageProps = this.props;
    return navigation?.getParam(name);
  }

  componentDidMount() {
    super.componentDidMount();
    this.registerHardwareBackPress();
    this.props.navigation?.setOptions({
      title: this.title,
      headerLeft: (
        <HeaderButton label="common_back" onPress={this.__back} style={styles.beforeTitle}>
          <SvgImg source="goback" style={styles.back} />
        </HeaderButton>
      ),
      headerRight: (
        <HeaderButton label="common_close" onPress={this.__close}>
          <Picture source={getImgByName('update_icon_close')} style={styles.close} />
        </HeaderButton>
      ),
    });
  }

  componentWillUnmount() {
    super.componentWillUnmount();
    this.removeHardwareBackPress();
  }

  /** One page back, or off the screen from the first one. */
  __back = () => {
    if (this.state.canGoBack) this.view.current?.goBack();
    else this.goBack();
  };

  __close = () => this.goBack();

  private readonly progressed = (loadingProgress: number) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    this.setState({loadingProgress});
  };

  private readonly moved = ({title, canGoBack}: WebNavigation) => {
    if (!this.title) this.props.navigation?.setOptions({title});
    this.setState({canGoBack});
  };

  private readonly mayLoad = (url: string) =>
    isAllowed(url) && this.webViewProps.onShouldStartLoadWithRequest?.(url) !== false;

  renderContentView() {
    const colours = coloursOf(this.isDark ? 'dark' : 'light');
    const cover = [StyleSheet.absoluteFill, {backgroundColor: colours.background}];
    const progress = Math.min(Math.max(this.state.loadingProgress, 0), 1);
    return (
      <View style={[styles.page, {backgroundColor: colours.background}]}>
        <PlatformWebView
          ref={this.view}
          source={this.source}
          style={styles.page}
          showsVerticalScrollIndicator={false}
          injectedJavaScript={this.props.injectedJavaScript}
          onLoadProgress={this.progressed}
          onNavigationStateChange={this.moved}
          renderLoading={() => <NotYetLoaded hasFailed={false} style={cover} />}
          renderError={(retry) => <NotYetLoaded hasFailed reload={retry} style={cover} />}
          {...this.webViewProps}
          onShouldStartLoadWithRequest={this.mayLoad}
        />
        {progress < 1 && (
          <View style={[styles.progress, {backgroundColor: colours.primary, width: viewportWidth * progress}]} />
        )}
      </View>
    );
  }
}

const HeaderButton = ({label, style, ...props}: TouchableProps & {label: TextKey}) => (
  <Touchable {...props} aria-label={LANAGER_STR(label)} activeOpacity={1} style={[styles.headerButton, style]} />
);

const styles = StyleSheet.create({
  page: {flex: 1, width: '100%'},
  progress: {position: 'absolute', top: 0, left: 0, height: hairlines(5)},
  headerButton: {width: 40, height: 44, justifyContent: 'center'},
  beforeTitle: {marginEnd: 10},
  back: {width: 20, height: 20, marginStart: 21},
  close: {width: 31, height: 31},
});
