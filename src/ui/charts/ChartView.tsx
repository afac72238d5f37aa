import {useCallback, useEffect, useImperativeHandle, useRef, useState} from 'react';
import type {Ref} from 'react';
import {View} from 'react-native';

import type {WebViewHandle} from '../../platform/webview';
import {PageWatch} from './PageWatch';
import type {ChartOption, ChartVariables, FromPage, ToPage} from './protocol';
import {WatchedPage} from './WatchedPage';

export interface ChartHandle {
  /** Draws another description without a new render. */
  setNewOption(option: ChartOption, settings?: Record<string, unknown>): void;
  dispatchAction(action: Record<string, unknown>): void;
  /** Loads the chart page again and draws the current option in it. */
  reloadWebview(): void;
  /** Calls a method of the chart and gives its result, or nothing when the page goes before it answers. */
  getInstance(name: string, ...args: unknown[]): Promise<unknown>;
}

export interface ChartViewProps {
  ref?: Ref<ChartHandle>;
  /**
   * The chart in the chart library's option format. A new record redraws it. Where a function is wanted, name one
   * of the chart page's own with `pageFunction`; texts stay texts.
   */
  option: ChartOption;
  width?: number;
  height?: number;
  backgroundColor?: string;
  themeName?: string;
  /** Values that the page's functions read. */
  formatterVariable?: ChartVariables;
  webViewSettings?: {
    scrollEnabled?: boolean;
    androidLayerType?: 'none' | 'software' | 'hardware';
  };
  /** Gets what a touch inside a tooltip sends. */
  tooltipEvent?: (data: any) => void;
}

const PAGE = {page: require('../../../assets/charts/chart.html') as number};

/** The page's message; nothing for a text of anything else that may stand in its place. */
function messageIn(text: string): FromPage | undefined {
  try {
    return (JSON.parse(text) as FromPage | null) ?? undefined;
  } catch {
    return undefined;
  }
}

/** A chart, drawn by the app's chart page in a web view. */
export function APP({ref, option, width, height = 300, tooltipEvent, webViewSettings, ...look}: ChartViewProps) {
  const {backgroundColor, themeName, formatterVariable} = look;
  const page = useRef<WebViewHandle>(null);
  const isReady = useRef(false);
  const waiting = useRef(new Map<number, (value?: unknown) => void>());
  const lastCall = useRef(0);
  const drawn = useRef('');
  const [watch] = useState(() => {
    const own: PageWatch = new PageWatch(() => own.begin());
    return own;
  });

  const send = (message: ToPage) => {
    if (isReady.current) page.current?.postMessage(JSON.stringify(message));
  };
  const draw = (newOption: ChartOption, settings?: Record<string, unknown>) => {
    const message: ToPage = {
      type: 'option',
      option: newOption,
      settings,
      variables: formatterVariable ?? {},
      themeName,
      backgroundColor,
    };
    // Screens build their options at each render: only a real change reaches the page.
    const text = JSON.stringify(message);
    if (text === drawn.current || !isReady.current) return;
    drawn.current = text;
    page.current?.postMessage(text);
  };
  const forget = useCallback(() => {
    isReady.current = false;
    drawn.current = '';
    waiting.current.forEach((resolve) => resolve());
    waiting.current.clear();
  }, []);

  useImperativeHandle(ref, () => ({
    setNewOption: draw,
    dispatchAction: (action) => send({type: 'action', action}),
    reloadWebview() {
      forget();
      watch.begin();
    },
    getInstance(name, ...args) {
      if (!isReady.current) return Promise.resolve();
      // The call may change what is shown ("clear"): the same option must be drawn again after it.
      drawn.current = '';
      const id = ++lastCall.current;
      return new Promise((resolve) => {
        waiting.current.set(id, resolve);
        send({type: 'call', id, name, args});
      });
    },
  }));

  // What the page needs when it reports ready, however often this has rendered since.
  const current = useRef({draw: () => draw(option), tooltipEvent});
  useEffect(() => {
    current.current = {draw: () => draw(option), tooltipEvent};
  });
  useEffect(() => {
    draw(option);
    // These are all that `draw` reads. At every render it would undo what `setNewOption` has drawn.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [option, formatterVariable, themeName, backgroundColor]);
  useEffect(() => {
    watch.begin();
    return () => {
      watch.close();
      forget();
    };
  }, [watch, forget]);

  const receive = useCallback(
    (text: string) => {
      const message = messageIn(text);
      if (message?.type === 'ready') {
        // The system may load the page again by itself, which leaves it empty, and the last one's answers won't come.
        forget();
        isReady.current = true;
        current.current.draw();
        watch.ready();
      } else if (message?.type === 'event') {
        current.current.tooltipEvent?.(message.data);
      } else if (message?.type === 'result') {
        waiting.current.get(message.id)?.(message.value);
        waiting.current.delete(message.id);
      }
    },
    [forget, watch],
  );

  return (
    <View style={{width, height}}>
      <WatchedPage {...webViewSettings} ref={page} watch={watch} source={PAGE} onMessage={receive} />
    </View>
  );
}
