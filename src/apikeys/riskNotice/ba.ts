/**
 * Holds the whole risk notice in Indonesian as one HTML string. It runs from an introduction
 * through six numbered headings to a bold declaration, which the person makes by confirming; a
 * change to what is declared there changes what people agree to. The headings keep the order of
 * the other languages, so a section that is added or moved here has to change in each of them.
 * Words such as API Key, order, exchange and bot stay in English throughout, and the reader is
 * addressed as Anda. Line breaks within a paragraph count as spaces in HTML, so the text may be
 * wrapped anew between words.
 */
export default `
<p>Sebelum menghubungkan API Key, baca dahulu apa yang Anda izinkan dan apa yang tetap berada dalam kendali Anda.</p>
<h4>1. Yang Anda izinkan</h4>
<p>Dengan API Key ini, layanan membaca saldo, posisi, dan order Anda di exchange, serta memasang, mengubah, dan
membatalkan order atas nama Anda sesuai pengaturan bot Anda. Otorisasi berlaku sampai Anda menghapus API Key
tersebut.</p>
<h4>2. Yang tidak pernah dibutuhkan layanan</h4>
<ul>
<li>Kata sandi exchange atau kode autentikasi dua faktor Anda. Tim kami tidak akan pernah memintanya.</li>
<li>Izin untuk menarik atau mentransfer dana. Biarkan izin ini nonaktif saat Anda membuat API Key.</li>
</ul>
<h4>3. Cara menjaga keamanan akun Anda</h4>
<ul>
<li>Buat API Key khusus untuk layanan ini dan jangan pernah membagikannya.</li>
<li>Aktifkan hanya izin untuk membaca dan untuk trading.</li>
<li>Tambahkan alamat IP tepercaya kami pada API Key di exchange, agar tidak dapat digunakan dari tempat lain.</li>
<li>Jika Anda menduga API Key telah bocor, segera hapus di exchange, lalu di aplikasi.</li>
</ul>
<h4>4. Cara API Key Anda disimpan</h4>
<p>API Key dikirim melalui koneksi terenkripsi dan disimpan dalam keadaan terenkripsi. Secret-nya tidak pernah
ditampilkan lagi, baik di aplikasi maupun oleh layanan pelanggan.</p>
<h4>5. Risiko yang tetap ada</h4>
<ul>
<li>Harga kripto berubah cepat. Trading otomatis dapat menimbulkan kerugian, dan dengan leverage seluruh investasi Anda
dapat hilang dalam waktu singkat.</li>
<li>Exchange mungkin tidak dapat diakses, menolak order, atau mengubah aturannya. Bot Anda bisa terlambat bertindak atau
tidak bertindak sama sekali.</li>
<li>Order yang sudah terisi tidak dapat dibatalkan.</li>
</ul>
<p>Anda yang menentukan bot mana yang berjalan dan berapa banyak dana yang boleh digunakan, dan Anda yang menanggung
hasil trading-nya.</p>
<h4>6. Cara mengakhiri otorisasi</h4>
<p>Anda dapat menghentikan bot dan menghapus API Key kapan saja, di aplikasi atau di exchange. Posisi yang masih terbuka
tetap ada di akun exchange Anda untuk Anda kelola sendiri.</p>
<p><b>Dengan mengonfirmasi, Anda menyatakan bahwa Anda telah membaca dan memahami pemberitahuan ini, bahwa akun exchange
tersebut adalah milik Anda sendiri, dan bahwa Anda mengizinkan layanan untuk trading di akun itu sebagaimana
dijelaskan.</b></p>
`;
