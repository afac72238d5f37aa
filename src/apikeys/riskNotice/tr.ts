/**
 * Supplies the Turkish risk notice as one string of markup, from the opening request to read it to
 * the bold declaration that confirming makes. It is reached through the key "tr" of the loader's
 * table; without that entry the loader would quietly return the English text, which the test of
 * the notices detects as a duplicate. Turkish letters are written directly, not as entities, so
 * the file has to keep an encoding that holds them. As the string is markup, a literal ampersand
 * or less-than sign added to the wording should be written as an entity.
 */
export default `
<p>Bir API anahtarı bağlamadan önce lütfen neye yetki verdiğinizi ve nelerin sizin kontrolünüzde kaldığını okuyun.</p>
<h4>1. Neye yetki veriyorsunuz</h4>
<p>Hizmet bu anahtarla borsadaki bakiyelerinizi, pozisyonlarınızı ve emirlerinizi okur; botlarınızın ayarlarına göre
sizin adınıza emir verir, değiştirir ve iptal eder. Yetki, siz anahtarı silene kadar geçerlidir.</p>
<h4>2. Hizmetin asla ihtiyaç duymadığı şeyler</h4>
<ul>
<li>Borsa şifreniz veya iki adımlı doğrulama kodlarınız. Ekibimiz bunları sizden asla istemez.</li>
<li>Para çekme veya aktarma izni. Anahtarı oluştururken bu izni kapalı bırakın.</li>
</ul>
<h4>3. Hesabınızı nasıl güvende tutarsınız</h4>
<ul>
<li>Bu hizmet için ayrı bir anahtar oluşturun ve onu asla paylaşmayın.</li>
<li>Yalnızca okuma ve işlem yapma izinlerini açın.</li>
<li>Güvenilir IP adreslerimizi borsada anahtara ekleyin; böylece anahtar başka hiçbir yerden çalışmaz.</li>
<li>Bir anahtarın sızdığından şüphelenirseniz onu hemen borsada, ardından uygulamada silin.</li>
</ul>
<h4>4. Anahtarınız nasıl saklanır</h4>
<p>Anahtar şifreli bir bağlantı üzerinden gönderilir ve şifrelenmiş olarak saklanır. Gizli anahtar, uygulamada veya
müşteri hizmetlerinde bir daha asla gösterilmez.</p>
<h4>5. Geriye kalan riskler</h4>
<ul>
<li>Kripto fiyatları hızlı değişir. Otomatik işlemler para kaybettirebilir; kaldıraç kullanıldığında yatırımınızın
tamamı kısa sürede kaybedilebilir.</li>
<li>Borsaya ulaşılamayabilir, borsa emirleri reddedebilir veya kurallarını değiştirebilir. Bu durumda botlarınız geç
işlem yapabilir veya hiç yapmayabilir.</li>
<li>Gerçekleşen emirler geri alınamaz.</li>
</ul>
<p>Hangi botların çalışacağına ve ne kadar fon kullanabileceklerine siz karar verirsiniz; işlemlerinin sonuçları size
aittir.</p>
<h4>6. Yetkiyi nasıl sona erdirirsiniz</h4>
<p>Botlarınızı istediğiniz zaman sonlandırabilir ve anahtarı uygulamada veya borsada silebilirsiniz. Açık pozisyonlar
bu durumda borsa hesabınızda kalır ve onları siz yönetirsiniz.</p>
<p><b>Onaylayarak bu bildirimi okuyup anladığınızı, borsa hesabının size ait olduğunu ve hizmete, burada açıklandığı
şekilde bu hesapta işlem yapma yetkisi verdiğinizi beyan edersiniz.</b></p>
`;
