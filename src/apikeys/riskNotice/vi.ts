/**
 * Carries the Vietnamese risk notice, a static string with no values filled in, so the same words
 * appear whatever exchange or key is being bound. The loader imports it on demand for the language
 * "vi", which keeps the text out of the work done for other languages. The last paragraph states
 * what confirming means: the notice was read, the account is the person's own, and the service may
 * trade on it. The panel's confirmation rests on that wording, so it should change together with
 * the terms in the sections above. The term "API Key" stays in English throughout and should
 * remain uniform.
 */
export default `
<p>Trước khi liên kết API Key, vui lòng đọc những gì bạn ủy quyền và những gì vẫn do bạn kiểm soát.</p>
<h4>1. Bạn ủy quyền những gì</h4>
<p>Với API Key này, dịch vụ đọc số dư, vị thế và lệnh của bạn trên sàn, đồng thời thay mặt bạn đặt, sửa và hủy lệnh
theo cài đặt của các bot. Ủy quyền có hiệu lực cho đến khi bạn xóa API Key.</p>
<h4>2. Dịch vụ không bao giờ cần những gì</h4>
<ul>
<li>Mật khẩu sàn hoặc mã xác thực hai yếu tố của bạn. Đội ngũ của chúng tôi không bao giờ hỏi những thông tin này.</li>
<li>Quyền rút hoặc chuyển tiền. Hãy để tắt quyền này khi tạo API Key.</li>
</ul>
<h4>3. Cách giữ an toàn cho tài khoản</h4>
<ul>
<li>Tạo một API Key riêng cho dịch vụ này và không bao giờ chia sẻ API Key đó.</li>
<li>Chỉ bật quyền đọc và quyền giao dịch.</li>
<li>Thêm các địa chỉ IP tin cậy của chúng tôi vào API Key trên sàn, để API Key không dùng được từ nơi nào khác.</li>
<li>Nếu nghi ngờ API Key bị lộ, hãy xóa ngay trên sàn, sau đó xóa trong ứng dụng.</li>
</ul>
<h4>4. API Key của bạn được lưu giữ thế nào</h4>
<p>API Key được gửi qua kết nối mã hóa và được lưu ở dạng mã hóa. Phần bí mật của API Key không bao giờ hiển thị lại, dù
trong ứng dụng hay qua bộ phận hỗ trợ.</p>
<h4>5. Những rủi ro vẫn còn</h4>
<ul>
<li>Giá crypto thay đổi rất nhanh. Giao dịch tự động có thể thua lỗ, và khi dùng đòn bẩy, bạn có thể mất toàn bộ số
tiền đầu tư trong thời gian ngắn.</li>
<li>Sàn có thể không truy cập được, từ chối lệnh hoặc thay đổi quy định. Khi đó, các bot của bạn có thể hành động muộn
hoặc hoàn toàn không hành động.</li>
<li>Lệnh đã khớp thì không thể đảo ngược.</li>
</ul>
<p>Bạn quyết định bot nào được chạy và được dùng bao nhiêu tiền, và bạn chịu kết quả giao dịch của các bot.</p>
<h4>6. Cách kết thúc ủy quyền</h4>
<p>Bạn có thể dừng các bot và xóa API Key bất cứ lúc nào, trong ứng dụng hoặc trên sàn. Khi đó, các vị thế đang mở vẫn
nằm trong tài khoản sàn để bạn tự quản lý.</p>
<p><b>Khi xác nhận, bạn tuyên bố rằng bạn đã đọc và hiểu thông báo này, tài khoản sàn là của chính bạn, và bạn ủy quyền
cho dịch vụ giao dịch trên tài khoản đó như đã mô tả.</b></p>
`;
