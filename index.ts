/*
 * Registers `Shell` as the root component with which Expo starts the app.
 */
import {registerRootComponent} from 'expo';

import {Shell} from './src/app/Shell';

registerRootComponent(Shell);
