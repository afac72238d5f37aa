import {useEffect, useImperativeHandle, useRef, type Ref} from 'react';
import {ScrollView as NativeScrollView, type ScrollViewProps} from 'react-native';

import {followUserScroll} from '../lists/browserScroll';

/** In the browser a mouse drags a row that scrolls sideways: it has no wheel for that. */
export function ScrollView({ref, ...props}: ScrollViewProps & {ref?: Ref<NativeScrollView>}) {
  const view = useRef<NativeScrollView>(null);
  useImperativeHandle(ref, () => view.current!);
  const {horizontal} = props;
  useEffect(() => {
    const node = view.current?.getScrollableNode() as HTMLElement | undefined;
    if (horizontal && node) return followUserScroll(node, {horizontal: true});
    if (node) node.dataset.scrollsUpright = '';
    return undefined;
  }, [horizontal]);
  return (
    <NativeScrollView ref={view} showsVerticalScrollIndicator={false} keyboardShouldPersistTaps="always" {...props} />
  );
}
