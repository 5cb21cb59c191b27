namespace Quorvane.Game;

/// <summary>What this client is set to: servers, switches of the build, choices of the player.</summary>
public partial class Configuration
{
    public static bool ShouldUseMultiThreading => false;

    internal static string ServerUrlFor(bool isSecure, bool isFallback) => ServerAddress.Current;
}
