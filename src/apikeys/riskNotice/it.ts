/**
 * Holds the Italian text a person reads before binding an exchange key, as one string of simple
 * markup: an opening paragraph, six numbered sections and a bold closing declaration. The loader
 * in noticeText.ts imports this module when the language "it" is asked for and hands on its
 * default export, so that export has to stay a string. The text is a template literal: its many
 * apostrophes need no escaping, while a backtick would end it and a dollar sign before an opening
 * brace would start an expression. The loader passes the markup on unchanged, so tags must be
 * balanced by hand here.
 */
export default `
<p>Prima di collegare un'API key, leggi che cosa autorizzi e che cosa resta sotto il tuo controllo.</p>
<h4>1. Che cosa autorizzi</h4>
<p>Con questa chiave il servizio legge i tuoi saldi, le tue posizioni e i tuoi ordini sull'exchange, e invia, modifica e
annulla ordini per tuo conto secondo le impostazioni dei tuoi bot. L'autorizzazione vale finché non elimini la
chiave.</p>
<h4>2. Di che cosa il servizio non ha mai bisogno</h4>
<ul>
<li>La password del tuo exchange o i codici dell'autenticazione a due fattori. Il nostro team non te li chiederà
mai.</li>
<li>Il permesso di prelevare o trasferire fondi. Lascialo disattivato quando crei la chiave.</li>
</ul>
<h4>3. Come tenere al sicuro il tuo conto</h4>
<ul>
<li>Crea una chiave dedicata a questo servizio e non condividerla mai.</li>
<li>Attiva solo i permessi di lettura e di trading.</li>
<li>Sull'exchange, aggiungi alla chiave i nostri indirizzi IP attendibili, così non funzionerà da nessun altro
posto.</li>
<li>Se sospetti che una chiave sia stata sottratta, eliminala subito sull'exchange e poi nell'app.</li>
</ul>
<h4>4. Come viene conservata la tua chiave</h4>
<p>La chiave viene inviata su una connessione cifrata e conservata cifrata. La sua parte segreta non viene mai più
mostrata, né nell'app né dall'assistenza clienti.</p>
<h4>5. I rischi che restano</h4>
<ul>
<li>I prezzi delle cripto cambiano in fretta. Il trading automatico può perdere denaro, e con la leva può perdere in
poco tempo tutto il tuo investimento.</li>
<li>L'exchange può essere irraggiungibile, rifiutare ordini o cambiare le sue regole. In quel caso i tuoi bot possono
agire in ritardo o non agire affatto.</li>
<li>Gli ordini eseguiti non si possono annullare.</li>
</ul>
<p>Sei tu a decidere quali bot sono attivi e quanto possono usare, e i risultati delle loro operazioni sono a tuo
carico.</p>
<h4>6. Come revocare l'autorizzazione</h4>
<p>Puoi fermare i tuoi bot ed eliminare la chiave in qualsiasi momento, nell'app o sull'exchange. Le posizioni aperte
restano allora nel tuo conto sull'exchange e le gestisci tu.</p>
<p><b>Confermando dichiari di aver letto e compreso questo avviso, che il conto sull'exchange è tuo e che autorizzi il
servizio a operare su di esso come descritto.</b></p>
`;
