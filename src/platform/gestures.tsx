export {GestureHandlerRootView, Swipeable} from 'react-native-gesture-handler';
