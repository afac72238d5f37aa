import {useCallback, useEffect, useImperativeHandle, useRef} from 'react';
import type {ReactElement, Ref} from 'react';
import {View} from 'react-native';
import type {StyleProp, ViewStyle} from 'react-native';

import {PlatformWebView} from '../../platform/webview';
import type {WebViewHandle} from '../../platform/webview';
import type {ChartOption, ChartVariables, FromPage, ToPage} from './protocol';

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
    startInLoadingState?: boolean;
    renderLoading?: () => ReactElement;
    style?: StyleProp<ViewStyle>;
  };
  /** Gets what a touch inside a tooltip sends. */
  tooltipEvent?: (data: any) => void;
}

const PAGE = {page: require('../../../assets/charts/chart.html') as number};

/** A chart, drawn by the app's chart page in a web view. */
export function APP({ref, option, width, height = 300, tooltipEvent, webViewSettings, ...look}: ChartViewProps) {
  const {backgroundColor, themeName, formatterVariable} = look;
  const page = useRef<WebViewHandle>(null);
  const isReady = useRef(false);
  const waiting = useRef(new Map<number, (value?: unknown) => void>());
  const lastCall = useRef(0);
  const drawn = useRef('');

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
      page.current?.reload();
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
  useEffect(() => forget, [forget]);

  const receive = useCallback(
    (text: string) => {
      const message = JSON.parse(text) as FromPage;
      if (message.type === 'ready') {
        // The system may load the page again by itself, which leaves it empty, and the last one's answers won't come.
        forget();
        isReady.current = true;
        current.current.draw();
      } else if (message.type === 'event') {
        current.current.tooltipEvent?.(message.data);
      } else {
        waiting.current.get(message.id)?.(message.value);
        waiting.current.delete(message.id);
      }
    },
    [forget],
  );

  const {style, ...settings} = webViewSettings ?? {};
  return (
    <View style={{width, height}}>
      <PlatformWebView
        {...settings}
        ref={page}
        source={PAGE}
        onMessage={receive}
        style={[{flex: 1, backgroundColor: 'transparent'}, style]}
      />
    </View>
  );
}
