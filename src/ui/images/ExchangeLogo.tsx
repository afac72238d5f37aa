import {getImgByName, getImgThemeName} from './getImgByName';
import {Picture} from './Picture';
import {useThemeName} from '../theme/useColours';

/** These have a logo for each theme. */
const THEMED = ['ok', 'bybit', 'huobi'];

interface ExchangeLogoProps {
  exchange: string;
  size?: number;
  /** False for an exchange that can't be used yet. */
  isOpen?: boolean;
}

export function ExchangeLogo({exchange, size = 36, isOpen = true}: ExchangeLogoProps) {
  const theme = useThemeName();
  const name = `apikey_logo_${exchange}`;
  const source = THEMED.includes(exchange)
    ? getImgThemeName(name, theme)
    : getImgByName(isOpen ? name : `${name}_disable`);
  return <Picture source={source} style={{width: size, height: size, borderRadius: size / 6}} />;
}
