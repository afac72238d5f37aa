/** The lists under the tabs, as far as they have been built. */
export class TabLists<List> {
  private readonly lists = new Map<string, List>();
  private readonly keepers = new Map<string, (list: List | null) => void>();

  /** `onBuilt` runs when the list of a tab is there. */
  constructor(private readonly onBuilt?: (tab: string) => void) {}

  get(tab: string): List | undefined {
    return this.lists.get(tab);
  }

  /** The `ref` of a tab's list; the same function for the same tab. */
  ref(tab: string): (list: List | null) => void {
    const known = this.keepers.get(tab);
    if (known) return known;
    const keep = (list: List | null) => {
      if (!list) {
        this.lists.delete(tab);
        return;
      }
      this.lists.set(tab, list);
      this.onBuilt?.(tab);
    };
    this.keepers.set(tab, keep);
    return keep;
  }
}
