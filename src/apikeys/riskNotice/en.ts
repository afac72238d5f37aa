export default `
<p>Before an exchange key is bound, please read what you allow by it, and what stays in your hands.</p>
<h4>1. What you authorize</h4>
<p>With this key the service reads your balances, positions and orders on the exchange, and places, changes and cancels orders there on your behalf, as your bots are set. It acts for you from the moment the key is bound until you delete it.</p>
<h4>2. What the service never needs</h4>
<ul>
<li>Your exchange password or the codes of your two-step verification. Nobody from our side will ask for them.</li>
<li>The permission to withdraw or to transfer coins. Leave it switched off when you create the key.</li>
</ul>
<h4>3. How to keep your account safe</h4>
<ul>
<li>Create a key for this service alone, and don't give it to anyone else.</li>
<li>Allow only the permissions for reading and trading.</li>
<li>Enter the trusted IP addresses shown under the form at the exchange, so that the key works from nowhere else.</li>
<li>If you suspect that a key has leaked, delete it at the exchange at once, and then here.</li>
</ul>
<h4>4. How your key is kept</h4>
<p>The key travels over an encrypted connection and is stored encrypted. The secret is never shown again, neither in the app nor by our support.</p>
<h4>5. The risks that remain</h4>
<ul>
<li>Prices of crypto assets change fast. Automated trading can lose money, and with leverage it can lose the whole stake in a short time.</li>
<li>The exchange may be out of reach, refuse orders or change its rules. Your bots may then act late or not at all.</li>
<li>Orders that were carried out can't be taken back.</li>
</ul>
<p>You decide which bots run and how much they may use, and you bear the results of their trades.</p>
<h4>6. How to end the authorization</h4>
<p>Stop your bots and delete the key in the app or at the exchange, whenever you like. Positions that are still open then stay on your exchange account, and are yours to manage.</p>
<p><b>By confirming you declare that you have read and understood this notice, that the exchange account is your own, and that you authorize the service to trade on it as described.</b></p>
`;
