/*
 * Serves registration, sign-in and password reset for e-mail addresses over HTTP forms. Ask stores
 * a request with a short code and logs it as the e-mail; Confirm later checks id, code and, except
 * for a login, the new password, then hands over to SetPassword or Token. Each endpoint runs
 * inside Answer, which turns a Reply into JSON. Requests and wrong guesses live in memory under
 * the lock on _requests, while passwords and tokens belong to the world's state and are touched
 * under world.Gate.
 */
using System.Net.Mail;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Http;

namespace Velmora.LocalServer;

/// <summary>
/// The account service: an e-mail address with a password, or with a code that arrives as an e-mail. The e-mails are lines
/// in the server's log; the game's windows find their codes by <see cref="MailCodes"/>.
///
/// An address with one of the refusals in it is refused in those words wherever they can occur, and needs no account:
/// "me+otp-expired@velmora.test", "me+app_id-required@velmora.test".
/// </summary>
sealed class MailAccounts(World world)
{
    const string App = "parlux";
    /// <summary>
    /// Five wrong guesses end one code, and 25 end the guessing for an address and purpose, which
    /// is five codes used up completely.
    /// </summary>
    const int Tries = 5, TriesInAll = 25;
    const int Iterations = 210_000;
    /// <summary>
    /// I, O, 0 and 1 are left out because they are easily confused. The 32 signs give 32^4 =
    /// 1,048,576 codes of four. All letters are capitals, so Confirm can raise what was typed to
    /// upper case before comparing.
    /// </summary>
    const string Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    static readonly TimeSpan _codeLifetime = TimeSpan.FromMinutes(30);

    /// <summary>
    /// RefuseUnknown goes through these to let test addresses pass without an account, so a refusal
    /// missing here would end as "email not exists" for them.
    /// </summary>
    static readonly string[] _refusals =
    [
        "email required", "short password", "simple password", "id required", "otp required", "app_id required",
        "password required", "email exists", "email not exists", "incorrect password", "otp expired", "incorrect otp",
    ];

    /// <summary>Null in place of the data: refused, and the word says why.</summary>
    readonly record struct Reply(string Word, object? Data);

    /// <summary>What was tried for one address and purpose, with whichever code: new codes are free, and must not bring new tries without end.</summary>
    sealed record Guesses(DateTimeOffset Until)
    {
        public int Wrong;
    }

    /// <summary>
    /// Successive requests for the same purpose and address share one Guesses object, so a wrong
    /// try on any of their codes counts for the next code too.
    /// </summary>
    sealed record Request(string Purpose, string Email, string Code, DateTimeOffset Until, Guesses Guesses)
    {
        public int Wrong;
        /// <summary>
        /// Looks at the wrong tries only; the time limit in Until is checked separately.
        /// </summary>
        public bool Counts => Wrong < Tries && Guesses.Wrong < TriesInAll;
    }

    /// <summary>
    /// Keyed by the id that the client sends back with the code. This dictionary is also the lock
    /// for _guesses and for the counters in both records.
    /// </summary>
    readonly Dictionary<string, Request> _requests = [];
    readonly Dictionary<(string Purpose, string Email), Guesses> _guesses = [];

    public Task AskToRegister(HttpContext context) => Answer(context, form =>
        Refuse(Email(form), ("email required", Email(form) == ""), ("email exists", Find(Email(form)) != null)) ?? Ask("register", Email(form)));

    public Task Register(HttpContext context) => Answer(context, form => Confirm(form, "register", SetPassword));

    public Task AskToLogin(HttpContext context) => Answer(context, form =>
        Refuse(Email(form), ("app_id required", form["app_id"] != App)) ?? RefuseUnknown(Email(form)) ?? Ask("login", Email(form)));

    public Task Login(HttpContext context) => Answer(context, form => Confirm(form, "login", (email, _) => Token(email)));

    /// <summary>
    /// The checks are chained with ?? rather than put in one Refuse call, because arguments are
    /// evaluated before the call: this way the slow password hash is computed only when everything
    /// before it has passed.
    /// </summary>
    public Task LoginWithPassword(HttpContext context) => Answer(context, form =>
    {
        var (email, password) = (Email(form), form["password"].ToString());
        return Refuse(email, ("app_id required", form["app_id"] != App))
            ?? RefuseUnknown(email)
            ?? Refuse(email, ("password required", password == ""))
            ?? Refuse(email, ("incorrect password", !Matches(Find(email), password)))
            ?? Token(email);
    });

    public Task AskToReset(HttpContext context) => Answer(context, form => RefuseUnknown(Email(form)) ?? Ask("reset", Email(form)));

    public Task Reset(HttpContext context) => Answer(context, form => Confirm(form, "reset", SetPassword));

    static async Task Answer(HttpContext context, Func<IFormCollection, Reply> answer)
    {
        if (!context.Request.HasFormContentType)
        {
            context.Response.StatusCode = 415;
            return;
        }
        var reply = answer(await context.Request.ReadFormAsync(context.RequestAborted));
        // Missing data marks a refusal, so a success without anything to tell must still carry an
        // empty object, as SetPassword does.
        var refused = reply.Data == null;
        context.Response.StatusCode = refused ? 400 : 200;
        await context.Response.WriteAsJsonAsync(new
        {
            status = refused ? "error" : "ok",
            error = refused ? "bad_request" : "",
            message = reply.Word,
            data = reply.Data,
        });
    }

    /// <summary>The first reason that holds, or that the address asks for.</summary>
    static Reply? Refuse(string email, params ReadOnlySpan<(string Word, bool Holds)> reasons)
    {
        // Order matters: the first match wins, whether its condition holds or the address asks for
        // it. Null means that nothing was refused, which lets callers chain the next step with ??.
        foreach (var (word, holds) in reasons)
            if (holds || AsksFor(email, word))
                return new(word, null);
        return null;
    }

    /// <summary>
    /// "otp expired" is looked for as "+otp-expired@", so the word must stand directly before the @
    /// sign.
    /// </summary>
    static bool AsksFor(string email, string word) => email.Contains($"+{word.Replace(' ', '-')}@");

    Reply? RefuseUnknown(string email) =>
        Refuse(email, ("email required", email == ""), ("email not exists", Find(email) == null && !_refusals.Any(word => AsksFor(email, word))));

    /// <summary>Empty when it is no address.</summary>
    static string Email(IFormCollection form)
    {
        var email = form["email"].ToString().Trim().ToLowerInvariant();
        // Comparing the parsed address with the input turns away forms with a display name around
        // the address. Control characters are turned away as well, since Ask writes the address
        // into a line of the log.
        return email.Length <= 100 && !email.Any(char.IsControl) && MailAddress.TryCreate(email, out var address) && address.Address == email ? email : "";
    }

    Reply Ask(string purpose, string email)
    {
        var now = world.Time.GetUtcNow();
        var (id, code) = (RandomNumberGenerator.GetString(Letters, 8), RandomNumberGenerator.GetString(Letters, 4));
        Request request;
        lock (_requests)
        {
            // a new code ends the one before
            foreach (var old in _requests.Where(old => old.Value.Until < now || (old.Value.Purpose, old.Value.Email) == (purpose, email)).ToList())
                _requests.Remove(old.Key);
            foreach (var old in _guesses.Where(old => old.Value.Until < now).ToList())
                _guesses.Remove(old.Key);
            // The time for guesses runs from the first code and isn't prolonged by later ones:
            // with codes asked for at 12:00 and 12:20, wrong tries are forgotten for new codes
            // after 12:30, though the second code itself lasts until 12:50.
            if (!_guesses.TryGetValue((purpose, email), out var guesses))
                _guesses[(purpose, email)] = guesses = new(now + _codeLifetime);
            // When the 25 tries are already used up, the new request doesn't count from the
            // beginning: KeepCodes leaves it out and the log line says so.
            _requests[id] = request = new(purpose, email, code, now + _codeLifetime, guesses);
            KeepCodes();
        }
        world.Log($"E-mail to {email}: {code} is your code to {purpose switch { "register" => "register", "login" => "sign in", _ => "choose a new password" }}, {(request.Counts ? "for half an hour" : "but doesn't count after so many wrong ones")} (Ref: {id})");
        return new("", new { id });
    }

    /// <summary>Tells the game's windows which codes count now; after a start those of the last run don't.</summary>
    public void KeepCodes()
    {
        if (world.Settings.Folder is not { } folder)
            return;
        try
        {
            // Ask and Confirm call this while they hold the same lock, which a thread may enter
            // again. Writing inside it keeps an older list from replacing a newer one. A failed
            // write is only logged, and the codes go on working.
            lock (_requests)
                State.Insist(5, () => MailCodes.Write(folder, _requests.Where(request => request.Value.Counts).Select(request => (request.Key, request.Value.Code, request.Value.Until))));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            world.Log($"The game's windows can't show the codes of e-mails: {fault.Message}");
        }
    }

    /// <summary>Only the login does without a password.</summary>
    Reply Confirm(IFormCollection form, string purpose, Func<string, string, Reply> then)
    {
        var (id, code, password) = (form["id"].ToString(), form["otp"].ToString().ToUpperInvariant(), form["password"].ToString());
        Request? request;
        lock (_requests)
        {
            // An unknown id and an id given for another purpose get the same answer, so a login
            // code can't be used to set a password.
            request = _requests.GetValueOrDefault(id);
            if (request?.Purpose != purpose)
                return new("id required", null);
            // The "id required" entry never holds by itself; it is there for addresses that ask
            // for it. The code is compared last, so a missing or weak password costs no try and
            // the request stays open for another attempt.
            var refusal = Refuse(request.Email,
                    ("id required", false),
                    ("otp expired", request.Until < world.Time.GetUtcNow() || !request.Counts),
                    ("otp required", code == ""))
                ?? (purpose == "login" ? null : Refuse(request.Email,
                    ("password required", password == ""),
                    ("short password", password.Length < 8),
                    ("simple password", !password.Any(char.IsUpper) || !password.Any(char.IsLower) || !password.Any(char.IsDigit))))
                ?? Refuse(request.Email, ("incorrect otp", code != request.Code));
            if (refusal?.Word == "incorrect otp")
            {
                // Both counters rise: one for this code, one for all codes of the address and
                // purpose. Once either limit is reached, the file for the windows is written again
                // without this code.
                request.Wrong++;
                request.Guesses.Wrong++;
                if (!request.Counts)
                    KeepCodes();
            }
            if (refusal != null)
                return refusal.Value;
            // A code works once. Removing it before the lock is released means that of two
            // simultaneous confirmations only one gets through. The continuation runs outside the
            // lock, so that hashing a password doesn't hold up other requests.
            _requests.Remove(id);
            KeepCodes();
        }
        return then(request.Email, password);
    }

    Reply Token(string email)
    {
        lock (world.Gate)
        {
            world.Keeper.Must();
            // The client is told the lifetime in seconds: 30 days are 2,592,000.
            return new("", new { access_token = world.Tokens.Issue("g2", email), expires_in = (long)Tokens.Lifetime.TotalSeconds });
        }
    }

    string? Find(string email)
    {
        lock (world.Gate)
            return world.State.Passwords.GetValueOrDefault(email);
    }

    /// <summary>A new password ends every sign-in that was made with the old one.</summary>
    Reply SetPassword(string email, string password)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        // Kept as iterations, salt and hash with dots between them, a sign that Base64 doesn't
        // use. As the iterations are stored along with it, the constant can change and older
        // passwords still match. The hash is computed before world.Gate is taken because it is
        // slow.
        var kept = $"{Iterations}.{Convert.ToBase64String(salt)}.{Convert.ToBase64String(Hash(password, salt, Iterations))}";
        lock (world.Gate)
        {
            world.Keeper.Must();
            world.State.Passwords[email] = kept;
            world.Tokens.Revoke(Tokens.Key("g2", email));
        }
        return new("", new { });
    }

    /// <summary>
    /// Without a stored password the pattern fails and the result is false. Otherwise the typed
    /// password is hashed with the stored salt and iterations, and compared in a time that doesn't
    /// depend on where the bytes differ.
    /// </summary>
    static bool Matches(string? kept, string password) =>
        kept?.Split('.') is [var iterations, var salt, var hash]
        && CryptographicOperations.FixedTimeEquals(Convert.FromBase64String(hash), Hash(password, Convert.FromBase64String(salt), int.Parse(iterations)));

    /// <summary>
    /// Neither the algorithm nor the length of 32 bytes is stored with a password, so changing
    /// either makes the existing ones fail to match.
    /// </summary>
    static byte[] Hash(string password, byte[] salt, int iterations) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, iterations, HashAlgorithmName.SHA512, 32);
}
