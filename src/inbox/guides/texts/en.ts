/**
 * Holds the English guide to global strategies as one markdown text. MarkdownGuides spreads this
 * module, so the name of the export is the key by which pages ask for the guide, and renaming it
 * would break that lookup. The text also serves readers whose language lacks this guide. It sits
 * in a template literal: a backtick or a dollar sign followed by an opening brace has to be
 * escaped, while amounts such as $100 can stand as they are. A test renders the guide and fails if
 * a star, a bar or a hash sign remains visible, so tables and bold passages must be well formed.
 */
export const signal_global_guide = `
## Global Strategy: one signal for all your bots

> **Keywords:** BTC signal, position control, trend direction, contrarian direction
>
> **Who it is for:** people who run several bots of one strategy and don't want to adjust each of them by hand.

### 1. What it does

Most coins follow Bitcoin. A global strategy watches one indicator on **BTCUSDT**. When the indicator crosses the threshold that you set, every running bot of that strategy gets the same signal and carries out the action that you chose.

| | The usual way | With a global strategy |
|---|---|---|
| Watching BTC | You look at the chart | The service watches day and night |
| Changing bots | One at a time | All at once |
| Reaction | When you notice | When the signal appears |

### 2. How it works

1. You set a condition on BTC:
   - one indicator with its parameters
   - the timeframe of its candles
2. The indicator reaches its threshold and raises a **one-time** signal, long or short.
3. Each running bot compares the signal with its own position:
   - same direction: the action under **Trend Direction** applies
   - opposite direction: the action under **Contrarian Direction** applies
4. The bot carries out that action.

### 3. The actions

| Action | Behaviour | Typical use |
|---|---|---|
| **Position ×N** | The next position is multiplied by N (0.1 to 500) | Trade more with the market, less against it |
| **Position ±$** | The next position is the amount that you enter ($10 to $5000) | The same risk for every bot |
| **Pause After Close** | The bot pauses once its position is closed | Sit out a market that has turned |
| **Continue After Close** | The bot goes on; bots paused by a global signal run again | Return when the market agrees |
| **Global Signals Off** | Signals are ignored | Bots follow only their own settings |

> **Note:** no action closes a position that is already open. A multiple above 1 raises possible losses as much as possible profits.

### 4. Setting it up

1. In the list of strategies, tap the gear on the card of a signal bot.
2. Choose the tab **Trend Direction** or **Contrarian Direction**.
3. Pick a mode under **Position Control Modes**.
   - For *Position ×N* and *Position ±$*, enter the value under **Set Position**.
4. Choose the timeframe and the indicator, and check its parameters.
5. Tap **Save**. It saves only the tab that is shown, so save each tab by itself.

### 5. How a bot decides

| Bot position | Signal received | Match | Action |
|---|---|---|---|
| Long | Long | Same | Trend Direction |
| Long | Short | Opposite | Contrarian Direction |
| Short | Short | Same | Trend Direction |
| Short | Long | Opposite | Contrarian Direction |

### 6. Examples

#### Trading more with the trend

- Trend Direction is set to *Position ×N* with the value 2.
- An ETH bot is long with $100, and BTC gives a long signal.
- The directions match, so the bot's next position is **$200**.

#### Stepping aside when the market turns

- Contrarian Direction is set to *Pause After Close*.
- A SOL bot is long, and BTC gives a short signal.
- The bot ends its trade by its own exit conditions, and then **pauses**.

### 7. Questions and answers

| Question | Answer |
|---|---|
| Must the app stay open? | No. The service watches the indicator. |
| Can I watch another coin? | No, the signal always comes from BTCUSDT. |
| Can I combine indicators? | No, each tab holds one indicator. |
| Which bots are affected? | The running bots of the strategy whose gear you tapped. |
| How do I switch it off? | Choose *Global Signals Off* on both tabs, and save each. |

### 8. Before you start

- At least one bot of the strategy is running.
- Your balance covers the larger positions of **all** these bots.
- Both tabs are set as you want them, and saved.
`;
