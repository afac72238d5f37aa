/** What a paged list is doing. Its owner keeps the state; the list only proposes changes. */
export enum RefreshState {
  /** Nothing loads; more pages may follow. */
  Idle = 0,
  HeaderRefreshing = 1,
  FooterRefreshing = 2,
  NoMoreData = 3,
  Failure = 4,
  /** Loaded, and there is nothing. */
  EmptyData = 5,
}
