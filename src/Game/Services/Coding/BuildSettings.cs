using System.Text.Json;
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// Texts that client and server share to check and encrypt their messages, read from settings/build.json. They show
/// that a message is intact, but don't prove its sender: the server trusts tokens and its own rules.
/// </summary>
public sealed record BuildSettings
{
    private static readonly SessionValue<BuildSettings> Shared = new(Read);

    public static BuildSettings Current
    {
        get => Shared.Value;
        set => Shared.Value = value;
    }

    public required string PayloadPassword { get; init; }

    /// <summary>The password for reports that only tests read.</summary>
    public string TestPassword { get; init; } = "";

    /// <summary>A text of 13 bytes.</summary>
    public required string PayloadSalt { get; init; }
    public required string ChecksumKey { get; init; }
    public required string ChecksumSalt { get; init; }
    public required string AchievementSyncKey { get; init; }

    /// <summary>
    /// Host of the framework's own asset list, with a slash at the end. The game's assets have hosts of their own.
    /// </summary>
    public string FrameworkAssetUrl { get; init; } = "";

    /// <summary>The key by which the creator programme knows this game.</summary>
    public string CreatorKey { get; init; } = "";
    public string DevelopmentCreatorKey { get; init; } = "";

    private static BuildSettings Read()
    {
        var file = Path.Combine(AppFiles.Folder("settings"), "build.json");
        return JsonSerializer.Deserialize<BuildSettings>(File.ReadAllText(file))
            ?? throw new InvalidOperationException($"{file} is empty.");
    }
}
