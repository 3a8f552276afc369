using System.Security.Cryptography;
using System.Text;

namespace Velmora.LocalServer;

/// <summary>
/// Proofs of a sign-in. The web services issue one when somebody has signed in there ("g2", "fb", "ln" or "ap" with an id);
/// the game server lets only its bearer in. Only hashes are kept.
/// </summary>
public sealed class Tokens(State state, TimeProvider time)
{
    /// <summary>The client signs in again by itself while its token has more than a day left.</summary>
    public static readonly TimeSpan Lifetime = TimeSpan.FromDays(30);

    public sealed record Entry(string Login, DateTimeOffset Issued);

    public string Issue(string loginType, string id)
    {
        foreach (var old in state.Tokens.Where(token => token.Value.Issued + Lifetime < time.GetUtcNow()).ToList())
            state.Tokens.Remove(old.Key);
        var token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(24));
        state.Tokens[Hash(token)] = new Entry(Key(loginType, id), time.GetUtcNow());
        return token;
    }

    public bool Proves(string token, string loginType, string id) =>
        state.Tokens.TryGetValue(Hash(token), out var entry) && entry.Login == Key(loginType, id) && entry.Issued + Lifetime > time.GetUtcNow();

    /// <summary>Whose token it is, if it is one of that kind.</summary>
    public string? Bearer(string token, string loginType) =>
        state.Tokens.TryGetValue(Hash(token), out var entry) && entry.Login.StartsWith(loginType + ":") && entry.Issued + Lifetime > time.GetUtcNow()
            ? entry.Login[(loginType.Length + 1)..] : null;

    /// <summary>Somebody signed in with that id a moment ago: enough to bind it to an account.</summary>
    public bool JustSignedIn(string loginType, string id) =>
        state.Tokens.Values.Any(entry => entry.Login == Key(loginType, id) && entry.Issued + TimeSpan.FromMinutes(10) > time.GetUtcNow());

    public void Revoke(string login)
    {
        foreach (var token in state.Tokens.Where(token => token.Value.Login == login).ToList())
            state.Tokens.Remove(token.Key);
    }

    public static string Key(string loginType, string id) => $"{loginType}:{id.Trim().ToLowerInvariant()}";

    static string Hash(string token) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)));
}
