namespace Quorvane.Game;

/// <summary>What this client is set to: servers, switches of the build, choices of the player.</summary>
public partial class Configuration
{
    public static bool ShouldUseMultiThreading => false;

    /// <summary>The environment's name, in preferences and folder names.</summary>
    public static string Server => "Prod";

    public static bool IsChinaServer => Server.StartsWith("China", StringComparison.Ordinal);

    internal static string ServerUrlFor(bool isSecure, bool isFallback) => ServerAddress.Current;
}
