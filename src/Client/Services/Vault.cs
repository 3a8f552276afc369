using System.Security.Cryptography;
using System.Text;
using Velmora.Engine;

namespace Velmora.Client.Qel;

/// <summary>
/// Keeps texts secret that lie on the disk. The key is random and lies in a file that only its owner can read; on Windows
/// the system locks it to the user's account as well.
/// </summary>
static class Vault
{
    const int KeySize = 32, NonceSize = 12, TagSize = 16;

    static string KeyFile => Path.Combine(Home.Data, "secret.key");

    public static string Protect(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var (nonce, tag, secret) = (RandomNumberGenerator.GetBytes(NonceSize), new byte[TagSize], new byte[plain.Length]);
        using var cipher = new AesGcm(ReadKey() ?? MakeKey(), TagSize);
        cipher.Encrypt(nonce, plain, secret, tag);
        return Convert.ToBase64String([.. nonce, .. tag, .. secret]);
    }

    /// <summary>None when it was changed, or locked with another key.</summary>
    public static string? Unprotect(string text)
    {
        try
        {
            var bytes = Convert.FromBase64String(text);
            if (bytes.Length < NonceSize + TagSize || ReadKey() is not { } key)
                return null;
            var plain = new byte[bytes.Length - NonceSize - TagSize];
            using var cipher = new AesGcm(key, TagSize);
            cipher.Decrypt(bytes[..NonceSize], bytes[(NonceSize + TagSize)..], bytes[NonceSize..(NonceSize + TagSize)], plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception e) when (e is FormatException or CryptographicException or IOException or UnauthorizedAccessException)
        {
            Log.Info($"What was stored secretly can't be read: {e.Message}");
            return null;
        }
    }

    /// <summary>None when there is none, or only somebody else's.</summary>
    static byte[]? ReadKey()
    {
        if (!File.Exists(KeyFile))
            return null;
        var key = File.ReadAllBytes(KeyFile);
        try
        {
            if (OperatingSystem.IsWindows())
                key = ProtectedData.Unprotect(key, null, DataProtectionScope.CurrentUser);
        }
        catch (CryptographicException)
        {
            return null;
        }
        return key.Length == KeySize ? key : null;
    }

    static byte[] MakeKey()
    {
        var key = RandomNumberGenerator.GetBytes(KeySize);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        File.Delete(KeyFile);
        using var file = new FileStream(KeyFile, options);
        file.Write(OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key);
        return key;
    }
}
