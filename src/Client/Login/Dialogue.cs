namespace Velmora.Client.Qel.Auth.Lorvanta;

/// <summary>What the account window says.</summary>
static class Dialogue
{
    public const string
        EmailRequired = "กรุณากรอกอีเมลให้ถูกต้อง",
        PasswordRequired = "กรุณากรอกรหัสผ่าน",
        SimplePassword = "รหัสผ่านต้องมี 8 ตัวอักษรขึ้นไป ประกอบด้วยอักษรพิมพ์เล็ก, พิมพ์ใหญ่, ตัวเลข",
        ShortPassword = SimplePassword,
        EmailExists = "อีเมลนี้มีในระบบแล้ว",
        EmailNotExists = "ไม่พบอีเมลนี้ในระบบ",
        IncorrectEmailorPassword = "อีเมลหรือรหัสผ่านไม่ถูกต้อง",
        OTPRequired = "กรุณากรอก OTP",
        IncorrectOTP = "OTP ไม่ถูกต้อง",
        ExpiredOTP = "OTP หมดอายุ กรุณาลองใหม่",
        Tryagain = "กรุณาลองใหม่",
        RegistrationSuccess = "สมัครสมาชิกสำเร็จ",
        InternetProblem = "ไม่สามารถเชื่อมต่อกับเซิร์ฟเวอร์ได้ กรุณาลองใหม่",
        PasswordNotthesame = "กรุณากรอกรหัสผ่านให้ตรงกัน",
        ResetSuccess = "เปลี่ยนรหัสผ่านสำเร็จ",
        GotoLoginDesc = "กรุณาไปยังหน้าล็อกอิน \nเพื่อล็อกอินใหม่อีกครั้ง",
        RequestOTP = "ขอ OTP",
        RequestOTPAgain = "ขอ OTP\nอีกครั้ง",
        RequestOTPCD = "ขอ OTP\nอีกครั้ง ({0}s)",
        OTPSentDesc = "ระบบได้ส่ง OTP ที่มีอายุ 30 นาทีไปยังอีเมล\n{0}\n(Ref: {1})";

    /// <summary>What the service's refusal means to the player; nothing for words that need no text.</summary>
    public static string Of(string status) => status switch
    {
        API.StatusEmailRequired => EmailRequired,
        API.StatusEmailExists => EmailExists,
        API.StatusEmailNotExists => EmailNotExists,
        API.StatusPasswordRequired => PasswordRequired,
        API.StatusIncorrectPassword => IncorrectEmailorPassword,
        API.StatusShortPassword => ShortPassword,
        API.StatusSimplePassword => SimplePassword,
        API.StatusOtpRequired => OTPRequired,
        API.StatusIncorrectOtp => IncorrectOTP,
        API.StatusOtpExpired => ExpiredOTP,
        API.StatusRequestIdRequired => Tryagain,
        _ => "",
    };
}
