/** Only for `import()`: a module that others import directly would become part of the start. */
export {MyFeedBackController} from './MyFeedBackController';
export {CRASH_REPORT} from './feedbackRecords';
