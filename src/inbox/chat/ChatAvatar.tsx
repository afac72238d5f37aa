import {useState} from 'react';

import {getImgByName} from '../../ui/images/getImgByName';
import {Picture} from '../../ui/images/Picture';

/** A person's photo in a circle; the app's icon without one, or when it can't be loaded. */
export function ChatAvatar({uri, size}: {uri: string; size: number}) {
  const [failed, setFailed] = useState('');
  return (
    <Picture
      source={uri && uri !== failed ? {uri} : getImgByName('icon')}
      onError={() => setFailed(uri)}
      style={{width: size, height: size, borderRadius: size / 2}}
    />
  );
}
