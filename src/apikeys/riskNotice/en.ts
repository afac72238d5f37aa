/**
 * The English wording of the risk notice, as an HTML string with an introduction, six numbered
 * sections and a closing declaration in bold. It speaks of robots where the other languages say
 * bots. The advice on a leaked key names the exchange first and the app second, and that order
 * matters: deleting it in the app alone would leave it valid on the exchange. What the text
 * promises about storage, permissions and open positions describes the service, so a change there
 * calls for a change here and in the translations.
 */
export default `
<p>Before you bind an API key, please read what you authorize and what stays under your control.</p>
<h4>1. What you authorize</h4>
<p>With this key, the service reads your balances, positions and orders on the exchange, and places, changes and
cancels orders on your behalf according to your robots' settings. The authorization lasts until you delete the key.</p>
<h4>2. What the service never needs</h4>
<ul>
<li>Your exchange password or two-factor authentication codes. Our team will never ask for them.</li>
<li>Permission to withdraw or transfer funds. Leave it turned off when you create the key.</li>
</ul>
<h4>3. How to keep your account safe</h4>
<ul>
<li>Create a dedicated key for this service and never share it.</li>
<li>Enable only the permissions to read and to trade.</li>
<li>Add our trusted IP addresses to the key on the exchange, so that it works from nowhere else.</li>
<li>If you suspect that a key has leaked, delete it on the exchange at once, and then in the app.</li>
</ul>
<h4>4. How your key is kept</h4>
<p>The key is sent over an encrypted connection and stored encrypted. Its secret is never shown again, either in the app
or by customer service.</p>
<h4>5. The risks that remain</h4>
<ul>
<li>Crypto prices change fast. Automated trading can lose money, and with leverage it can lose your whole investment in
a short time.</li>
<li>The exchange may be unreachable, reject orders or change its rules. Your robots may then act late or not at
all.</li>
<li>Filled orders can't be reversed.</li>
</ul>
<p>You decide which robots run and how much they may use, and you bear the results of their trades.</p>
<h4>6. How to end the authorization</h4>
<p>You can stop your robots and delete the key at any time, in the app or on the exchange. Open positions then remain in
your exchange account for you to manage.</p>
<p><b>By confirming, you declare that you have read and understood this notice, that the exchange account is your own,
and that you authorize the service to trade on it as described.</b></p>
`;
