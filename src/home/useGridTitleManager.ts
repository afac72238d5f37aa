import {useCallback, useEffect, useImperativeHandle, useRef, useState, type Ref} from 'react';

import {CFG} from '../core/config';
import {store} from '../core/registry';
import {setSelectGridTitleList, setUnSelectGridTitleList, type MarketTab} from '../core/store/slices/home';
import {LANAGER_STR} from '../i18n/lookup';
import {ALERT_BTN_TYPE} from '../ui/Alert';
import {Toast} from '../ui/Toast';

interface TabEditorHandle {
  /** While it is off, taps don't move the chosen tabs. */
  updateEditing(editing: boolean): void;
  /** The chosen tabs, once one was moved. */
  getSelectData(): MarketTab[] | undefined;
}

/** What an owner of the editor may give it. */
export interface TabEditorInputs {
  /** A chosen tab was tapped that the editor doesn't move. */
  onPress?: (button: typeof ALERT_BTN_TYPE.OK, tab: MarketTab, editing: boolean) => void;
  actionRef?: Ref<TabEditorHandle>;
  /** "Cancel" was pressed. The tabs are saved all the same. */
  onRefresh?: (tabs: MarketTab[] | undefined) => void;
}

interface Choice {
  data: MarketTab[];
  undata: MarketTab[];
}

const SAVE_DELAY = 200;
const FEWEST = 1;

const without = (tabs: readonly MarketTab[], {key}: MarketTab) => tabs.filter((tab) => tab.key !== key);

/** Puts the tabs that are in neither list among those that aren't chosen: a saved choice may be older than they are. */
function syncUnMarketList({data, undata}: Choice): Choice {
  const known = new Set([...data, ...undata].map(({key}) => key));
  return {data, undata: [...undata, ...CFG.MARKET_LIST.filter(({key}) => !known.has(key))]};
}

function savedChoice(): Choice {
  const {selectGridTitleList, unSelectGridTitleList} = store.getState().home;
  return {
    data: selectGridTitleList?.length ? selectGridTitleList : CFG.MARKET_LIST,
    undata: unSelectGridTitleList ?? [],
  };
}

/** The chosen market tabs and the others. Each change is saved a moment later, unless the editor closes before. */
export function useGridTitleManager({onPress, actionRef, onRefresh}: TabEditorInputs) {
  const [choice, setChoice] = useState(() => syncUnMarketList(savedChoice()));
  const [editing, setEditing] = useState(true);
  const hasMoved = useRef(false);

  const {data, undata} = choice;
  useEffect(() => {
    const timer = setTimeout(() => {
      store.dispatch(setSelectGridTitleList({selectGridTitleList: data}));
      store.dispatch(setUnSelectGridTitleList({unSelectGridTitleList: undata}));
    }, SAVE_DELAY);
    return () => clearTimeout(timer);
  }, [data, undata]);

  const getSelectData = useCallback(() => (hasMoved.current ? data : undefined), [data]);
  useImperativeHandle(actionRef, () => ({updateEditing: setEditing, getSelectData}), [getSelectData]);

  const move = (next: Choice) => {
    hasMoved.current = true;
    setChoice(next);
  };
  return {
    ...{data, undata, editing},
    onItemPress(tab: MarketTab) {
      if (!editing || tab.disabledDrag) onPress?.(ALERT_BTN_TYPE.OK, tab, editing);
      else if (data.length <= FEWEST) Toast.show(LANAGER_STR('market_grid_min', FEWEST));
      else move({data: without(data, tab), undata: [...without(undata, tab), tab]});
    },
    onUnItemPress: (tab: MarketTab) => move({data: [...without(data, tab), tab], undata: without(undata, tab)}),
    __cancel: () => onRefresh?.(getSelectData()),
  };
}
