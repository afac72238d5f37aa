import {confirmSignOut} from '../../auth/account/signOut';
import {ExEventEmitter, type BusSubscription} from '../../core/ExEventEmitter';
import {ExStorage} from '../../core/ExStorage';
import {rootNavigate} from '../../core/navigation';
import {Common, type AvatarSource} from '../../core/helpers/Common';
import {NIM_APPMODEL, NIM_COMMONMANAGER, SYNC_NIM_DATA} from '../../core/registry';
import type {PlainRoute} from '../../core/routeParams';
import {LANAGER_STR} from '../../i18n/lookup';
import {NetManager} from '../../net/NetManager';
import {ReqAction} from '../../net/ReqAction';
import {WebInterfaceManager} from '../../net/WebInterfaceManager';
import {BaseView, type BaseViewProps} from '../../ui/BaseView';
import {openGuidePage} from '../../ui/openGuidePage';
import {MemberMenu} from './MemberMenu';
import {VisitorMenu} from './VisitorMenu';

/** What a screen that shows the menu in a drawer offers it. */
interface MenuHost {
  /** Displays the menu again. */
  slideMenuShow?: () => void;
  /** Keeps the menu open, out of sight, until its screen is focused again. */
  slideMenuHide?: () => void;
  /** Dismisses the menu. */
  slideMenuClose?: () => void;
}

interface HomeDrawerProps extends BaseViewProps, MenuHost {
  isLogin?: boolean;
  /** Takes the place of the visitor's way back. */
  title?: string;
  /** The tab to return to after a sign-in. */
  nextRouteName?: PlainRoute;
}

interface HomeDrawerState {
  isShow: boolean;
  avatarUrl: AvatarSource;
  nickName: string;
  /** Absent until the service has told it. */
  energy: number | undefined;
  /** The account whose energy was asked for last. */
  ownInvite: string;
}

const PHOTO_DELAY = 1000;

/** The personal menu. Screens embed it: in a drawer, or in place of what only members see. */
export class HomeDrawerPage extends BaseView<HomeDrawerProps, HomeDrawerState> {
  static displayName = 'HomeDrawerPage';
  static defaultProps = {isPreventingGoingBack: true, isFixRefreshing: true};

  private photoTimer: ReturnType<typeof setTimeout> | undefined = undefined;
  private energyTimer: ReturnType<typeof setTimeout> | undefined = undefined;
  private recordChanges: BusSubscription | undefined = undefined;

  constructor(props: HomeDrawerProps) {
    super(props);
    this.state = {
      ...this.state,
      isShow: true,
      avatarUrl: Common.updateAvatar(),
      nickName: this.user.defaultNickname,
      energy: undefined,
      ownInvite: '',
    };
  }

  private get user() {
    return NIM_APPMODEL.AuthState.userInfo;
  }

  private get isInDrawer(): boolean {
    return this.props.slideMenuClose !== undefined;
  }

  componentDidMount() {
    super.componentDidMount();
    // An upload may end after its page was left for this menu.
    this.recordChanges = ExEventEmitter.addListener(SYNC_NIM_DATA.UPDATE, () =>
      this.setState({avatarUrl: Common.updateAvatar(), nickName: this.user.defaultNickname}),
    );
    this.photoTimer = setTimeout(() => this.setState({avatarUrl: Common.updateAvatar()}), PHOTO_DELAY);
    if (this.props.isLogin) this.askForEnergy();
  }

  componentDidUpdate() {
    const {ownInvite} = this.user;
    if (!ownInvite || ownInvite === this.state.ownInvite) return;
    clearTimeout(this.energyTimer);
    this.energyTimer = setTimeout(() => this.askForEnergy(), 0);
  }

  componentWillUnmount() {
    super.componentWillUnmount();
    ExEventEmitter.removeListener(this.recordChanges);
    clearTimeout(this.energyTimer);
    clearTimeout(this.photoTimer);
  }

  componentWillFocus(event?: unknown) {
    super.componentWillFocus(event);
    const {user} = this;
    // Two places show the photo, and each lowers the counter once when it takes the new one.
    if (user.updateImg > 0) {
      user.updateImg -= 1;
      this.setState({avatarUrl: Common.updateAvatar()});
    }
    this.setState({nickName: user.defaultNickname});
    this.show();
    this.renewEnergy();
  }

  _enterAppActive = () => this.renewEnergy();

  /** The menu lies above all screens, so it also hides when one opens by itself, as after an expired session. */
  reset() {
    if (this.state.isShow) this.hide();
  }

  onBackPress = () => {
    if (this.state.isShow && this.isInDrawer) this.close();
    else NIM_COMMONMANAGER.onBackAndroid(HomeDrawerPage.displayName);
    return true;
  };

  /** For people who come back: bots have used gas meanwhile. Another account's is asked for by itself. */
  private renewEnergy() {
    if (this.props.isLogin && this.state.ownInvite === this.user.ownInvite) void this.getEnergy();
  }

  /** Asks for another account's gas, and only when its session is stored. */
  private askForEnergy() {
    if (!ExStorage.instance.getSSDValue('session')) return;
    const {ownInvite} = this.user;
    if (ownInvite === this.state.ownInvite && ownInvite) return;
    this.setState({
      ownInvite,
      energy: undefined,
      avatarUrl: Common.updateAvatar(),
      nickName: this.user.defaultNickname,
    });
    void this.getEnergy();
  }

  async getEnergy() {
    const {code, energy} = await WebInterfaceManager.getEnergy();
    if (code === 0 && energy !== undefined) this.setState({energy});
  }

  show() {
    this.setState({isShow: true});
    this.props.slideMenuShow?.();
  }

  hide = () => {
    this.setState({isShow: false});
    this.props.slideMenuHide?.();
  };

  /** Outside a drawer there is nothing to close but the screen. */
  close = () => {
    this.setState({isShow: false});
    if (this.props.slideMenuClose) this.props.slideMenuClose();
    else this.goBack();
  };

  __gotoPage = (route: PlainRoute | '') => {
    if (!route) {
      this.doShowMsg(LANAGER_STR('common_noopen'));
      return;
    }
    if (route !== 'WebView') {
      this.hide();
      this.props.navigation?.navigate(route, {});
      return;
    }
    const address = NIM_COMMONMANAGER.guideDocs('frequently');
    if (address) this.hide();
    openGuidePage('home_beginners', address);
  };

  __edit = () => {
    this.hide();
    this.props.navigation?.navigate('MyInfo');
  };

  __AccountList = () => {
    this.hide();
    rootNavigate('Account');
  };

  __logout = () =>
    confirmSignOut(() => {
      this.props.slideMenuClose?.();
      NetManager.removeReqAction(ReqAction.Energy, true);
    });

  renderContentView() {
    const {isLogin, title, nextRouteName} = this.props;
    if (!isLogin) {
      return (
        <VisitorMenu
          title={title}
          nextRouteName={nextRouteName}
          onClose={this.close}
          onHide={this.hide}
          onOpen={this.__gotoPage}
        />
      );
    }
    const {avatarUrl, nickName, energy} = this.state;
    return (
      <MemberMenu
        head={{avatar: avatarUrl, nickname: nickName, energy, ownInvite: this.user.ownInvite, onEdit: this.__edit}}
        onClose={this.close}
        onOpen={this.__gotoPage}
        onSwitchAccount={this.__AccountList}
        onSignOut={() => void this.__logout()}
      />
    );
  }
}

export default HomeDrawerPage;
