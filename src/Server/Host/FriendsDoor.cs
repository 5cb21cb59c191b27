using System.Globalization;
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Server;

/// <summary>
/// The way in for games on other computers: by https, with a certificate that the server makes for its world, and below
/// a password that only friends know. Requests without it get no answer, and can't hold the others up.
/// </summary>
internal sealed class FriendsDoor : IDisposable
{
    public const int DefaultPort = 4747;

    private readonly int port;
    private readonly string passwordFile;
    private readonly DoorPassword password;
    private readonly X509Certificate2 certificate;

    /// <summary>
    /// A new game opens 25 connections, and all pupils of a class may share an address and start at once.
    /// </summary>
    private readonly PartitionedRateLimiter<IPAddress> lines = PartitionedRateLimiter.CreateChained(
        PartitionedRateLimiter.Create<IPAddress, IPAddress>(static who => RateLimitPartition.GetConcurrencyLimiter(who,
            static _ => new() { PermitLimit = 1000 })), PerSecond(20, atOnce: 1000));
    private readonly PartitionedRateLimiter<IPAddress> calls = PerSecond(20, atOnce: 700),
        messages = PerSecond(20, atOnce: 200), logins = PerSecond(0.5, atOnce: 60);

    public FriendsDoor(string folder, int port)
    {
        this.port = port;
        passwordFile = Path.Combine(folder, "friends.word");
        password = new DoorPassword(ReadOrMakePassword(passwordFile));
        certificate = ReadOrMakeCertificate(Path.Combine(folder, "friends.pfx"));
    }

    /// <summary>
    /// The text to hand on to friends, for the player who starts the server. It opens the door, so no log has it.
    /// </summary>
    public string Invitation
    {
        get
        {
            var addresses = HomeAddresses.All();
            var line = string.Create(CultureInfo.InvariantCulture,
                $"Friends start the game with: --server https://{addresses.FirstOrDefault(IPAddress.Loopback)}:{port}/{password.Text}#{PinnedServer.DigestOf(certificate)}\nThat address lets in anybody who has it, until you delete {passwordFile}.");
            return addresses.Count switch
            {
                0 => line + "\nThis machine isn't on a network, so only games running on it can get in.",
                1 => line,
                _ => line + $"\nFriends on another of this machine's networks use {string.Join(" or ", addresses.Skip(1))} instead of {addresses[0]}.",
            };
        }
    }

    public void Open(KestrelServerOptions kestrel) => kestrel.Listen(IPAddress.Any, port, line =>
    {
        // Websockets need this version. With newer ones a single connection could send very many calls at once.
        line.Protocols = HttpProtocols.Http1;
        line.Use(next => connection => RefuseTooMany(connection, next));
        password.Guard(line, certificate);
    });

    /// <summary>
    /// Takes the password off the path of a friend's call and lets it through; one without the password gets no answer.
    /// A call that didn't come through this door passes as it is.
    /// </summary>
    public Task Admit(HttpContext call, RequestDelegate next)
    {
        if (!call.Request.IsHttps) return next(call);
        if (!password.Admits(call)) return Task.CompletedTask;
        var path = call.Request.Path;
        // Calls for tests and checks are for this machine only: for friends they don't exist.
        call.Request.Path =
            path.StartsWithSegments("/TestService") || path == CheckActions.RunFramePath ? "/outside" + path : path;
        var limiter = path.Value!.StartsWith("/UserService/DeviceLogin", StringComparison.Ordinal) ? logins : calls;
        if (AssetFiles.Has(path.Value) || TryCount(limiter, call)) return next(call);
        call.Response.StatusCode = StatusCodes.Status429TooManyRequests;
        return Task.CompletedTask;
    }

    /// <summary>
    /// Counts a message of the websocket that began with this call; false when it is one too many.
    /// </summary>
    public bool TryCountMessage(HttpContext call) => !call.Request.IsHttps || TryCount(messages, call);

    public void Dispose()
    {
        foreach (var limiter in (PartitionedRateLimiter<IPAddress>[])[lines, calls, messages, logins])
            limiter.Dispose();
        certificate.Dispose();
    }

    /// <summary>Refuses too many connections from one address, before any work is done for them.</summary>
    private async Task RefuseTooMany(ConnectionContext connection, ConnectionDelegate next)
    {
        using var lease = lines.AttemptAcquire(((IPEndPoint)connection.RemoteEndPoint!).Address);
        if (lease.IsAcquired) await next(connection);
        else connection.Abort();
    }

    private static bool TryCount(PartitionedRateLimiter<IPAddress> limiter, HttpContext call)
    {
        using var lease = limiter.AttemptAcquire(call.Connection.RemoteIpAddress!);
        return lease.IsAcquired;
    }

    private static PartitionedRateLimiter<IPAddress> PerSecond(double count, int atOnce) =>
        PartitionedRateLimiter.Create<IPAddress, IPAddress>(who =>
            RateLimitPartition.GetTokenBucketLimiter(who, _ => new()
            {
                TokenLimit = atOnce, TokensPerPeriod = 1, ReplenishmentPeriod = TimeSpan.FromSeconds(1 / count)
            }));

    /// <summary>
    /// The password from its file. An operator who deletes the file keeps out everybody who isn't told the new one.
    /// </summary>
    private static string ReadOrMakePassword(string file)
    {
        if (File.Exists(file) && File.ReadAllText(file).Trim() is var known && DoorPassword.IsValid(known))
            return known;
        var made = DoorPassword.New();
        SafeFile.Write(file, made, onlyForOwner: true);
        return made;
    }

    /// <summary>
    /// The certificate of the world. Friends' games know the world by it, and keep their key to it under its digest: it
    /// stays for ever.
    /// </summary>
    private static X509Certificate2 ReadOrMakeCertificate(string file)
    {
        if (!File.Exists(file))
        {
            using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
            using var made = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256)
                .CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(1000));
            SafeFile.Write(file, made.Export(X509ContentType.Pkcs12), onlyForOwner: true);
        }
        try
        {
            return X509CertificateLoader.LoadPkcs12FromFile(file, password: null);
        }
        catch (CryptographicException e)
        {
            throw new IOException($"The certificate in {file} is damaged. Restore it from a backup; without it, friends' games take this for another world.", e);
        }
    }
}
