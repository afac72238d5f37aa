import {ConfigServiceInfo} from '../core/ConfigServiceInfo';
import {NIM_CFG} from '../core/config';
import {NIM_COMMONMANAGER} from '../core/registry';
import {NetManager} from '../net/NetManager';
import {Toast} from './Toast';

/** Tells a developer which build runs and which service it talks to. */
export function showTestChannelName(): void {
  const facts = {
    CHANNEL: NIM_CFG.CHANNEL,
    version: ` ${NIM_COMMONMANAGER.getFullVersion()}`,
    apiUrl: NetManager.HTTPURL,
    noHotUpdate: NIM_COMMONMANAGER.isNoHotUpdate,
    noCacheResource: NIM_CFG.noCacheResource,
    staticResource: NIM_CFG.staticResource,
    'hotupdate config': ConfigServiceInfo.appCfgVO.hotupdate,
  };
  Toast.show(
    Object.entries(facts)
      .map(([name, value]) => `${name}: ${value}\n`)
      .join(''),
  );
}
