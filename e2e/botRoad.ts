import type {Phone} from './phone';

export interface Life {
  strategy: string;
  /** The field that is changed while the bot runs, and its new value. */
  field: string;
  value: string;
  /** The button of a notice before the first launch. */
  notice?: string;
}

/**
 * The road that every kind of bot takes, from the catalogue to the stopped bot and its next launch. Each step begins
 * on the screen on which the one before it ends.
 */
export function botRoad(phone: Phone) {
  const {press, tab} = phone;
  const see = (text: string | RegExp) =>
    phone.page.getByText(text, {exact: true}).filter({visible: true}).first().waitFor();

  /** Does what sends a request, and gives its body. */
  async function sent(path: RegExp, act: () => Promise<unknown>) {
    const [request] = await Promise.all([phone.page.waitForRequest(path), act()]);
    return request.postDataJSON();
  }

  const road = {
    see,

    /** From any tab to the form of a strategy. Of those that ask for coins first, the form is for this one. */
    async openForm(strategy: string, coin?: string) {
      await tab('Trades').click();
      await tab('Strategy').click();
      await press(strategy);
      if (!coin) return;
      await see('7 cryptos selected');
      await phone.page.getByPlaceholder('Please enter a crypto').fill(coin);
      // The coin may be one of the seven.
      await see(/^[01] cryptos selected$/);
      await phone.page
        .getByRole('checkbox', {name: new RegExp(`\\b${coin}USDT`)})
        .first()
        .check();
      // A robot's form opens first, and asks then what the service suggests for the coin.
      const suggested = strategy.endsWith(' CTA') && phone.page.waitForResponse(/ai_parameters$/);
      await press('Launch');
      await phone.page.getByRole('heading', {name: coin, exact: true}).waitFor();
      await suggested;
    },

    async backTest() {
      await press('Backtest');
      await see(/^Daily return: -?[\d.]+%$/);
    },

    /** The back-test of a strategy with indicators has a page of its own, from which this comes back. */
    async seeBackTest(days?: string) {
      await press('Backtest');
      if (days) await press(days);
      await phone.button(/^Net Profit/).waitFor();
      await press('Back');
    },

    /** Gives what was sent. `agree` is the button of a notice that comes before. */
    async launch(agree?: string) {
      // The form may only be opening, and its first figures want to be read, too.
      await phone.read();
      await phone.loaded();
      const order = await sent(/createRobot|robot\/create$/, async () => {
        await press('Launch');
        if (agree) await press(agree);
      });
      await see('Launch completed');
      return order;
    },

    /** From the tab "Trades" to the page of a running bot. */
    async openBot(name: RegExp) {
      await tab(/^Robot/).click();
      await phone.page.getByRole('link', {name}).click();
      await see('Parameters');
    },

    /** Changes one field of the running bot. Gives what was sent. */
    async edit(field: string, value: string) {
      await press('Modify');
      await phone.page.getByRole('textbox', {name: field, exact: true}).waitFor();
      await phone.loaded();
      await phone.type(field, value);
      const changes = await sent(/updateStrategy|robot\/modify$/, async () => {
        // Where other figures follow the edit, they want a second look and another tap.
        const followed = phone.page.getByText(/have followed your change/).waitFor();
        void followed.then(
          () => press('Update'),
          () => {},
        );
        await press('Update');
      });
      await see('Modify completed');
      return changes;
    },

    /** The orders of the bot, and the way back. */
    async readLog(strategy: string) {
      await press('Record');
      await see(`Record(${strategy})`);
      await see(/^Fees?:/);
      await press('Filter');
      // Only the filter goes.
      await phone.page.keyboard.press('Escape');
      await phone.button('Search').waitFor({state: 'detached'});
      await press('Back');
    },

    /** The poster of the bot, and the way back. */
    async seePoster() {
      await press('Share');
      await phone.button('Save image').waitFor();
      await press('Back');
    },

    /** Stops the bot, and opens what is left of it. `confirm` is the button that agrees. */
    async stop(confirm: string | RegExp = /^(Stop|Ok)$/) {
      await press('Stop');
      await phone.read();
      await phone.page.getByRole('dialog').getByRole('button', {name: confirm, exact: true}).click();
      await see('Stop completed');
      await press('History');
      await phone.page
        .getByRole('link', {name: /Stop cause/})
        .first()
        .click();
      await phone.button('Launch again').waitFor();
    },

    /**
     * From the filled form through the life of the bot to the form of its next launch. Gives the kind that was launched
     * and what the change of a field sent.
     */
    async liveThrough({strategy, field, value, notice}: Life) {
      const {kind} = await road.launch(notice);
      await phone.advance(20 * 3600);
      await road.openBot(/BTC/);
      const changes = await road.edit(field, value);
      await road.readLog(strategy);
      await road.seePoster();
      await road.stop();
      await press('Launch again');
      return {kind, changes};
    },
  };
  return road;
}
