using System.Security.Cryptography;
using System.Text;

namespace Quorvane.Server;

/// <summary>Hashes credentials for the store: nobody can log in with what can be read there.</summary>
internal static class Secret
{
    private const int Rounds = 100_000;
    private const int Bytes = 32;

    /// <summary>Matches no password: a login for an unknown player takes as long as one for a known player.</summary>
    public static readonly string DummyPasswordHash =
        Written(RandomNumberGenerator.GetBytes(16), RandomNumberGenerator.GetBytes(Bytes));

    /// <summary>The hash of a key or token, which can't be guessed.</summary>
    public static string Hash(string key) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key)));

    /// <summary>Hashes a password. People choose it, so it can be guessed: each attempt must take long.</summary>
    public static string HashPassword(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return Written(salt, Derive(password, salt));
    }

    private static string Written(byte[] salt, byte[] hash) =>
        $"{Convert.ToHexString(salt)}:{Convert.ToHexString(hash)}";

    public static bool VerifyPassword(string password, string stored)
    {
        var parts = stored.Split(':');
        return parts.Length == 2
            && CryptographicOperations.FixedTimeEquals(Derive(password, Convert.FromHexString(parts[0])),
                Convert.FromHexString(parts[1]));
    }

    private static byte[] Derive(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, Bytes);
}
