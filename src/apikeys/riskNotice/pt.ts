/**
 * Gives the Portuguese wording of the risk notice as a single marked-up string, which the loader
 * returns as it stands for the language "pt". The section numbers are typed into the headings, so
 * a section that is moved or added means renumbering the ones after it. Line breaks of the source
 * belong to the string and often stand where a space would separate two words; joining such lines
 * without a space would run the words together. Only one language is loaded at a time, so a change
 * to the terms has to be made in each language's text separately.
 */
export default `
<p>Antes de vincular uma chave de API, leia o que você autoriza e o que continua sob o seu controle.</p>
<h4>1. O que você autoriza</h4>
<p>Com esta chave, o serviço lê seus saldos, posições e ordens na exchange e envia, altera e cancela ordens em seu nome,
conforme as configurações dos seus robôs. A autorização vale até você excluir a chave.</p>
<h4>2. Do que o serviço nunca precisa</h4>
<ul>
<li>Da sua senha da exchange nem dos códigos de autenticação em dois fatores. Nossa equipe nunca vai pedi-los.</li>
<li>De permissão para sacar ou transferir fundos. Deixe-a desativada ao criar a chave.</li>
</ul>
<h4>3. Como manter sua conta segura</h4>
<ul>
<li>Crie uma chave exclusiva para este serviço e nunca a compartilhe.</li>
<li>Ative somente as permissões de leitura e de trading.</li>
<li>Adicione nossos endereços IP confiáveis à chave na exchange, para que ela não funcione em nenhum outro lugar.</li>
<li>Se você suspeitar que uma chave vazou, exclua-a imediatamente na exchange e, depois, no app.</li>
</ul>
<h4>4. Como sua chave é guardada</h4>
<p>A chave é enviada por uma conexão criptografada e armazenada de forma criptografada. O segredo dela nunca mais é
exibido, nem no app nem pelo suporte.</p>
<h4>5. Os riscos que permanecem</h4>
<ul>
<li>Os preços das criptos mudam rápido. O trading automatizado pode dar prejuízo e, com alavancagem, pode consumir todo
o seu investimento em pouco tempo.</li>
<li>A exchange pode ficar fora do ar, rejeitar ordens ou mudar suas regras. Nesse caso, seus robôs podem agir com atraso
ou não agir.</li>
<li>Ordens executadas não podem ser revertidas.</li>
</ul>
<p>Você decide quais robôs ficam em execução e quanto eles podem usar, e assume os resultados dos trades deles.</p>
<h4>6. Como encerrar a autorização</h4>
<p>Você pode parar seus robôs e excluir a chave a qualquer momento, no app ou na exchange. As posições abertas continuam
na sua conta da exchange, para que você cuide delas.</p>
<p><b>Ao confirmar, você declara que leu e entendeu este aviso, que a conta da exchange é sua e que autoriza o serviço a
operar nela conforme descrito.</b></p>
`;
