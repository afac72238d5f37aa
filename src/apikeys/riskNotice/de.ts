/**
 * Tells German readers, in HTML, what binding a key permits, what the service doesn't need, how to
 * protect the account, how the key is kept, which risks remain and how to end it all. It uses
 * paragraphs, fourth-level headings, lists and bold type, and a new kind of tag would first have
 * to be tried in the view that draws it. The formal Sie is kept from beginning to end, and Key,
 * Order and Bot are used as German nouns with German endings. Umlauts stand as plain characters,
 * so the file has to stay in UTF-8. The numbers of the headings are typed by hand and don't follow
 * a change of order.
 */
export default `
<p>Bitte lesen Sie vor dem Verbinden eines API-Keys, wozu Sie uns berechtigen und was in Ihrer Hand bleibt.</p>
<h4>1. Wozu Sie uns berechtigen</h4>
<p>Mit diesem Key liest der Dienst Ihre Guthaben, Positionen und Orders auf der Börse und platziert, ändert und
storniert in Ihrem Namen Orders nach den Einstellungen Ihrer Bots. Die Berechtigung gilt, bis Sie den Key löschen.</p>
<h4>2. Was der Dienst nie braucht</h4>
<ul>
<li>Ihr Börsenpasswort oder Codes der Zwei-Faktor-Authentifizierung. Unser Team wird Sie nie danach fragen.</li>
<li>Das Recht, Guthaben auszuzahlen oder zu übertragen. Lassen Sie es beim Erstellen des Keys ausgeschaltet.</li>
</ul>
<h4>3. So schützen Sie Ihr Konto</h4>
<ul>
<li>Erstellen Sie für diesen Dienst einen eigenen Key und geben Sie ihn nie weiter.</li>
<li>Erlauben Sie nur das Lesen und das Handeln.</li>
<li>Tragen Sie auf der Börse unsere vertrauenswürdigen IP-Adressen beim Key ein, damit er von nirgendwo sonst
funktioniert.</li>
<li>Vermuten Sie, dass ein Key in falsche Hände geraten ist, löschen Sie ihn sofort auf der Börse und danach in der
App.</li>
</ul>
<h4>4. So wird Ihr Key aufbewahrt</h4>
<p>Der Key wird über eine verschlüsselte Verbindung übertragen und verschlüsselt gespeichert. Sein Secret wird nie
wieder angezeigt, weder in der App noch vom Kundenservice.</p>
<h4>5. Welche Risiken bleiben</h4>
<ul>
<li>Kryptokurse ändern sich schnell. Automatisierter Handel kann zu Verlusten führen, mit einem Hebel in kurzer Zeit bis
zum Verlust Ihres gesamten Investments.</li>
<li>Es kann vorkommen, dass die Börse nicht erreichbar ist, Orders ablehnt oder ihre Regeln ändert. Ihre Bots reagieren
dann womöglich zu spät oder gar nicht.</li>
<li>Ausgeführte Orders lassen sich nicht rückgängig machen.</li>
</ul>
<p>Sie entscheiden, welche Bots laufen und wie viel sie einsetzen dürfen, und Sie tragen die Ergebnisse ihrer
Trades.</p>
<h4>6. So beenden Sie die Berechtigung</h4>
<p>Sie können Ihre Bots jederzeit stoppen und den Key jederzeit löschen, in der App oder auf der Börse. Offene
Positionen bleiben dann auf Ihrem Börsenkonto, und Sie verwalten sie selbst.</p>
<p><b>Mit Ihrer Bestätigung erklären Sie, dass Sie diese Hinweise gelesen und verstanden haben, dass das Börsenkonto
Ihnen gehört und dass Sie den Dienst berechtigen, wie beschrieben darauf zu handeln.</b></p>
`;
