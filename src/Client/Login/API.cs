using System.Text.Json;
using Velmora.Engine;

namespace Velmora.Client.Qel.Auth.Lorvanta;

/// <summary>
/// What our account service can be asked. Each request is a task for the page that asks; its outcome goes to the callback
/// once, unless the page is gone by then.
/// </summary>
public sealed class API(string url, string app_id)
{
    /// <summary>The service's words.</summary>
    public const string StatusOK = "ok",
        StatusEmailRequired = "email required", StatusEmailExists = "email exists", StatusEmailNotExists = "email not exists",
        StatusPasswordRequired = "password required", StatusIncorrectPassword = "incorrect password",
        StatusShortPassword = "short password", StatusSimplePassword = "simple password",
        StatusOtpRequired = "otp required", StatusIncorrectOtp = "incorrect otp", StatusOtpExpired = "otp expired",
        StatusRequestIdRequired = "id required", StatusAppIdRequired = "app_id required";

    /// <summary>Seconds after which no answer is expected any more.</summary>
    const double Patience = 30;

    /// <summary>Ours, when the service gave no answer.</summary>
    public const string StatusNetworkError = "network error";

    public enum Outcome { InProgress, Success, ConnectionError, ProtocolError, DataProcessingError }

    public class Result
    {
        public Outcome result;
        public long responseCode;
        public string status = "";

        /// <summary>The service has answered, whatever it said.</summary>
        public bool Answered => result is Outcome.Success or Outcome.ProtocolError;
    }

    public sealed class OtpRequestResult : Result
    {
        /// <summary>What the code has to be sent back with.</summary>
        public string requestId = "";
    }

    public sealed class LoginTokenResult : Result
    {
        public string accessToken = "";

        /// <summary>In seconds.</summary>
        public long expiresIn;
    }

    public sealed class NullResult : Result;

    public sealed record BaseResponse<T>(string? status, string? error, string? message, T? data);
    public sealed record OtpRequestResponse(string? id);
    public sealed record TokenResponse(string? access_token, long expires_in);
    public sealed record NullResponse;

    public API(string app_id) : this(Settings.Get("account_service"), app_id) { }

    /// <summary>Requests that are under way.</summary>
    public int Waiting { get; private set; }

    public IEnumerable<Wait> Register(string email, Action<OtpRequestResult> callback) =>
        AskForOtp("/register/email/otp-request", callback, ("email", email));

    public IEnumerable<Wait> RegisterConfirm(string id, string otp, string password, Action<NullResult> callback) =>
        Ask<NullResponse, NullResult>("/register/email/otp-confirm", null, callback, ("id", id), ("otp", otp), ("password", password));

    public IEnumerable<Wait> LoginWithPassword(string email, string password, Action<LoginTokenResult> callback) =>
        AskForToken("/login/email/password", callback, ("app_id", app_id), ("email", email), ("password", password));

    public IEnumerable<Wait> LoginWithOtp(string email, Action<OtpRequestResult> callback) =>
        AskForOtp("/login/email/otp-request", callback, ("app_id", app_id), ("email", email));

    public IEnumerable<Wait> LoginWithOtpConfirm(string id, string otp, Action<LoginTokenResult> callback) =>
        AskForToken("/login/email/otp-confirm", callback, ("id", id), ("otp", otp));

    public IEnumerable<Wait> ResetPasswordWithOtp(string email, Action<OtpRequestResult> callback) =>
        AskForOtp("/reset-password/email/otp-request", callback, ("email", email));

    public IEnumerable<Wait> ResetPasswordWithOtpConfirm(string id, string otp, string password, Action<NullResult> callback) =>
        Ask<NullResponse, NullResult>("/reset-password/email/otp-confirm", null, callback, ("id", id), ("otp", otp), ("password", password));

    public string GetURL(string path) => url + path;

    IEnumerable<Wait> AskForOtp(string path, Action<OtpRequestResult> callback, params (string, string)[] form) =>
        Ask<OtpRequestResponse, OtpRequestResult>(path, static (data, result) => (result.requestId = data?.id ?? "") != "", callback, form);

    IEnumerable<Wait> AskForToken(string path, Action<LoginTokenResult> callback, params (string, string)[] form) =>
        Ask<TokenResponse, LoginTokenResult>(path, static (data, result) =>
        {
            (result.accessToken, result.expiresIn) = (data?.access_token ?? "", data?.expires_in ?? 0);
            return result.accessToken != "";
        }, callback, form);

    /// <param name="take">Copies the data; false when what was asked for is not among them.</param>
    IEnumerable<Wait> Ask<TData, TResult>(string path, Func<TData?, TResult, bool>? take, Action<TResult> callback, params (string, string)[] form)
        where TResult : Result, new()
    {
        var request = WebRequest.PostForm(GetURL(path), form);
        var result = new TResult();
        var late = Clock.Now + Patience;
        Waiting++;
        try
        {
            yield return Wait.Until(() => request.Done || Clock.Now > late);
            var response = PrepareResult<TData>(result, request);
            if (response is not null && take?.Invoke(response.data, result) == false && result.status == StatusOK)
                (result.result, result.status) = (Outcome.DataProcessingError, StatusNetworkError);
        }
        finally
        {
            Waiting--;
            request.Cancel();
        }
        callback(result);
    }

    /// <summary>Fills in how a request went, and returns the answer if there is one.</summary>
    public static BaseResponse<T>? PrepareResult<T>(Result result, WebRequest request)
    {
        result.responseCode = request.Status;
        result.result = request.Ok ? Outcome.Success : request.Status > 0 ? Outcome.ProtocolError : Outcome.ConnectionError;
        try
        {
            if (result.Answered && JsonSerializer.Deserialize<BaseResponse<JsonElement>>(request.Bytes) is { } answer)
            {
                result.status = request.Status == 200 ? StatusOK : answer.message ?? "";
                var data = answer.data.ValueKind == JsonValueKind.Object ? answer.data.Deserialize<T>() : default;
                return new(answer.status, answer.error, answer.message, data);
            }
        }
        catch (JsonException e)
        {
            Log.Info($"The account service's answer can't be read: {e.Message}");
        }
        if (result.Answered)
            result.result = Outcome.DataProcessingError;
        result.status = StatusNetworkError;
        return null;
    }
}
