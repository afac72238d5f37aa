/**
 * The French risk notice in HTML: an introduction, six numbered sections that match the other
 * languages, and a bold declaration tied to the act of confirming. French needs many apostrophes,
 * as in l'exchange or n'activez, and they can stand unescaped because backticks enclose the
 * string. An ampersand or a less-than sign in new text would have to be written as an entity,
 * since the string is read as markup. The reader is addressed as vous throughout. Lists serve for
 * the sections on what isn't needed, on protection and on risks; the other three are plain
 * paragraphs, as they are in each translation.
 */
export default `
<p>Avant de lier une clé API, lisez ce que vous autorisez et ce qui reste sous votre contrôle.</p>
<h4>1. Ce que vous autorisez</h4>
<p>Avec cette clé, le service lit vos soldes, vos positions et vos ordres sur l'exchange, et passe, modifie et annule
des ordres en votre nom selon les réglages de vos bots. L'autorisation est valable jusqu'à ce que vous supprimiez la
clé.</p>
<h4>2. Ce dont le service n'a jamais besoin</h4>
<ul>
<li>Le mot de passe de votre exchange ou vos codes de double authentification. Notre équipe ne vous les demandera
jamais.</li>
<li>Le droit de retirer ou de transférer des fonds. Laissez-le désactivé quand vous créez la clé.</li>
</ul>
<h4>3. Comment protéger votre compte</h4>
<ul>
<li>Créez une clé réservée à ce service et ne la partagez jamais.</li>
<li>N'activez que les droits de lecture et de trading.</li>
<li>Ajoutez nos adresses IP de confiance à la clé sur l'exchange, pour qu'elle ne fonctionne nulle part ailleurs.</li>
<li>Si vous pensez qu'une clé a fuité, supprimez-la aussitôt sur l'exchange, puis dans l'app.</li>
</ul>
<h4>4. Comment votre clé est conservée</h4>
<p>La clé est envoyée par une connexion chiffrée et stockée sous forme chiffrée. Son secret n'est plus jamais affiché,
ni dans l'app ni par le service client.</p>
<h4>5. Les risques qui subsistent</h4>
<ul>
<li>Les prix des cryptos changent vite. Le trading automatique peut entraîner des pertes et, avec un effet de levier, il
peut vous faire perdre tout votre investissement en peu de temps.</li>
<li>L'exchange peut être injoignable, refuser des ordres ou changer ses règles. Vos bots peuvent alors agir en retard ou
ne pas agir du tout.</li>
<li>Les ordres exécutés ne peuvent pas être annulés.</li>
</ul>
<p>C'est vous qui décidez quels bots sont actifs et combien ils peuvent utiliser, et vous assumez les résultats de leurs
trades.</p>
<h4>6. Comment mettre fin à l'autorisation</h4>
<p>Vous pouvez arrêter vos bots et supprimer la clé à tout moment, dans l'app ou sur l'exchange. Les positions ouvertes
restent alors sur votre compte exchange, où vous les gérez vous-même.</p>
<p><b>En confirmant, vous déclarez que vous avez lu et compris cet avis, que le compte exchange est le vôtre et que vous
autorisez le service à y trader comme décrit.</b></p>
`;
