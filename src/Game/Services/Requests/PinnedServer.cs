using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Quorvane.Game;

/// <summary>
/// A server that made its own certificate, as a friend's does: no system trusts it, so the digest is passed on with the
/// address. Only that certificate counts there, and it counts nowhere else.
/// </summary>
public sealed record PinnedServer(Uri Address, string Digest)
{
    private const int DigestLetters = 32;

    /// <summary>
    /// The first letters of a certificate's digest: enough that nobody can make another certificate with the same.
    /// </summary>
    public static string DigestOf(X509Certificate certificate) =>
        certificate.GetCertHashString(HashAlgorithmName.SHA256)[..DigestLetters];

    public static bool IsDigest(string text) => text.Length == DigestLetters && text.All(char.IsAsciiHexDigit);

    /// <summary>Calls, files and websockets go to the same host and port.</summary>
    public bool IsAt(Uri address) => Uri.Compare(address, Address, UriComponents.HostAndPort, UriFormat.Unescaped,
        StringComparison.OrdinalIgnoreCase) == 0;

    public bool Proves(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors) =>
        certificate != null && DigestOf(certificate).Equals(Digest, StringComparison.OrdinalIgnoreCase);
}
