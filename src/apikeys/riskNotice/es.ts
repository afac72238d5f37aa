/**
 * Gives the Spanish risk notice as HTML, with the same six numbered sections as the other
 * languages between an introduction and a bold declaration. The reader is addressed as usted, also
 * in the imperatives, such as lea, cree and active, so new sentences should keep to that form. A
 * key is a clave here, and its secret is the parte secreta, which keeps the two apart in the
 * section on storage. The template literal begins with a line break, which HTML ignores before the
 * first paragraph. A backtick in the text would end the string, and a dollar sign before a brace
 * would start an expression.
 */
export default `
<p>Antes de vincular una clave API, lea qué autoriza y qué sigue bajo su control.</p>
<h4>1. Qué autoriza</h4>
<p>Con esta clave, el servicio lee sus saldos, posiciones y órdenes en el exchange, y coloca, modifica y cancela órdenes
en su nombre según la configuración de sus bots. La autorización dura hasta que usted elimine la clave.</p>
<h4>2. Qué no necesita nunca el servicio</h4>
<ul>
<li>Su contraseña del exchange ni sus códigos de autenticación de dos factores. Nuestro equipo nunca se los pedirá.</li>
<li>Permiso para retirar o transferir fondos. Déjelo desactivado al crear la clave.</li>
</ul>
<h4>3. Cómo mantener segura su cuenta</h4>
<ul>
<li>Cree una clave exclusiva para este servicio y no la comparta nunca.</li>
<li>Active solo los permisos de lectura y de trading.</li>
<li>Añada a la clave, en el exchange, nuestras direcciones IP de confianza, para que no funcione desde ningún otro
lugar.</li>
<li>Si sospecha que una clave se ha filtrado, elimínela de inmediato en el exchange y después en la app.</li>
</ul>
<h4>4. Cómo se guarda su clave</h4>
<p>La clave se envía por una conexión cifrada y se guarda cifrada. Su parte secreta no se vuelve a mostrar nunca, ni en
la app ni a través de atención al cliente.</p>
<h4>5. Los riesgos que permanecen</h4>
<ul>
<li>Los precios de las criptos cambian deprisa. Con el trading automático puede perder dinero y, con
apalancamiento, toda su inversión en poco tiempo.</li>
<li>El exchange puede no estar accesible, rechazar órdenes o cambiar sus reglas. En ese caso, sus bots pueden actuar
tarde o no actuar.</li>
<li>Las órdenes ejecutadas no se pueden revertir.</li>
</ul>
<p>Usted decide qué bots están activos y cuánto pueden usar, y asume los resultados de sus operaciones.</p>
<h4>6. Cómo terminar la autorización</h4>
<p>Puede detener sus bots y eliminar la clave en cualquier momento, en la app o en el exchange. Las posiciones abiertas
permanecen entonces en su cuenta del exchange para que usted las gestione.</p>
<p><b>Al confirmar, declara que ha leído y comprendido este aviso, que la cuenta del exchange es suya y que autoriza al
servicio a operar en ella según lo descrito.</b></p>
`;
