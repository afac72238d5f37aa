/** The control kit under its short names: `import * as UiKit from '../ui/kit/UiKit'`. */
export {KitActivityIndicator as ActivityIndicator} from './ActivityIndicator';
export {Divider} from './Divider';
export {IconButton} from './IconButton';
export {Input} from './Input';
export {ExKeyboardAvoidingView as KeyboardAvoidingView} from './KeyboardAvoidingView';
export {KitButton as Button} from './KitButton';
export {KitTextInput as TextInput} from './KitTextInput';
export {Googleinputs, PasswordInput} from './PasswordInput';
export {Layout} from './Layout';
export {ScrollView} from './ScrollView';
export {Switch} from './Switch';
export {TabPage} from './TabPage';
export {VectorIcon} from '../images/VectorIcon';
export {Text} from '../Text';
export {ToastTip} from '../Toast';
