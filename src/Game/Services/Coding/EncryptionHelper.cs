using System.Security.Cryptography;
using System.Text;

namespace Quorvane.Game;

/// <summary>The cipher of battle reports and purchase payloads. Server and client must agree byte for byte.</summary>
public static class EncryptionHelper
{
    private const int Rounds = 1000, KeyBytes = 32, VectorBytes = 16;

    public static string Encrypt(string clearText, string sharedSecretKey)
    {
        ArgumentNullException.ThrowIfNull(clearText);
        using var aes = Open(sharedSecretKey, out var vector);
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.Unicode.GetBytes(clearText), vector));
    }

    /// <summary>
    /// The clear text; empty for a wrong password or damaged data. A text that isn't Base64 is an error.
    /// </summary>
    public static string Decrypt(string cipherText, string sharedSecretKey)
    {
        // Plus signs that went through an address come back as spaces.
        var data = Convert.FromBase64String(cipherText.Replace(' ', '+'));
        using var aes = Open(sharedSecretKey, out var vector);
        try
        {
            return Encoding.Unicode.GetString(aes.DecryptCbc(data, vector));
        }
        catch (CryptographicException)
        {
            return "";
        }
    }

    /// <summary>
    /// Decrypts a text that is too long to be held as a whole. Reading fails where the data is damaged.
    /// </summary>
    public static Stream Decrypt(Stream cipherText, string sharedSecretKey)
    {
        var aes = Open(sharedSecretKey, out var vector);
        aes.IV = vector;
        return Encoding.CreateTranscodingStream(
            new CryptoStream(OfBase64(cipherText), aes.CreateDecryptor(), CryptoStreamMode.Read), Encoding.Unicode,
            Encoding.UTF8);
    }

    public static Stream OfBase64(Stream text) =>
        new CryptoStream(text, new FromBase64Transform(), CryptoStreamMode.Read);

    private static Aes Open(string password, out byte[] vector)
    {
        var derived = Rfc2898DeriveBytes.Pbkdf2(password, Encoding.UTF8.GetBytes(BuildSettings.Current.PayloadSalt),
            Rounds, HashAlgorithmName.SHA1, KeyBytes + VectorBytes);
        var aes = Aes.Create();
        aes.Key = derived[..KeyBytes];
        vector = derived[KeyBytes..];
        return aes;
    }
}
