using System.Globalization;

namespace Quorvane.Game;

/// <summary>The world on this computer can't be read, but the copy of it beside it can.</summary>
public sealed class DamagedWorldException(string world, string copy, Exception? cause = null)
    : IOException(Say(world, copy), cause)
{
    /// <summary>The exit code by which a server tells the game that its world is damaged.</summary>
    public const int ExitCode = 2;

    /// <summary>The date of the copy, in local time.</summary>
    public DateTime Copied { get; } = File.GetLastWriteTime(copy);

    private static string Say(string world, string copy) => string.Create(CultureInfo.InvariantCulture,
        $"The world in {world} is damaged. Its last good copy is {copy}, from {File.GetLastWriteTime(copy):yyyy-MM-dd HH:mm}. docs/operating.md says how to go on with it.");
}
