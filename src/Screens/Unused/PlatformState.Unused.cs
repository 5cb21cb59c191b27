/*
 * Decides whether an object is active on the platform the game runs on. An override component has
 * the first word, then the entry for the platform, then isEnabled. The answer is applied once on
 * creation; whoever changes the settings later has to call ApplyChanges.
 */
using Quorvane.Engine;

namespace Quorvane.Screens;

public enum Platform { Windows, Linux, Mac, Android, Phone }

public sealed record PlatformStateEntry(Platform Platform, bool IsEnabled = true);

/// <summary>Decides instead of the entries.</summary>
public interface IPlatformStateOverride
{
    bool ShouldEnableForCurrentPlatform();
}

/// <summary>Shows its object on some platforms only.</summary>
public sealed class PlatformState : Component
{
    private readonly List<PlatformStateEntry> platformStates = [];

    /// <summary>Where it is shown. Elsewhere <see cref="isEnabled"/> holds.</summary>
    public Platform[] shownOn
    {
        get => [.. platformStates.Where(static e => e.IsEnabled).Select(static e => e.Platform)];
        set
        {
            // Platforms that are not in the value keep the entries they have.
            foreach (var platform in value) SetStateForPlatform(platform, enabled: true);
        }
    }

    public Component? platformStateOverride;
    public bool isEnabled;

    public static Platform Current
    {
        get
        {
            if (OperatingSystem.IsWindows()) return Platform.Windows;
            if (OperatingSystem.IsMacOS()) return Platform.Mac;
            if (OperatingSystem.IsAndroid()) return Platform.Android;
            // Whatever is none of the platforms asked for counts as Linux.
            return OperatingSystem.IsIOS() ? Platform.Phone : Platform.Linux;
        }
    }

    /// <summary>
    /// An entry that says false wins over isEnabled being true, since only a missing entry falls
    /// through to it. A component that isn't an IPlatformStateOverride is passed over.
    /// </summary>
    public bool GetStateForCurrentPlatform() => platformStateOverride.OrNull() is IPlatformStateOverride other
        ? other.ShouldEnableForCurrentPlatform()
        : platformStates.Find(static e => e.Platform == Current)?.IsEnabled ?? isEnabled;

    public void SetStateForPlatform(Platform platform, bool enabled)
    {
        // Replacing the entry keeps one for each platform, which Find relies on, as it takes the
        // first match.
        var at = platformStates.FindIndex(e => e.Platform == platform);
        if (at < 0) platformStates.Add(new PlatformStateEntry(platform, enabled));
        else platformStates[at] = new PlatformStateEntry(platform, enabled);
    }

    public void SetDefaultState(bool enabled) => isEnabled = enabled;
    public void SetOverrideLogic(Component? component) => platformStateOverride = component;
    public void ApplyChanges() => Object.Active = GetStateForCurrentPlatform();

    protected override void OnCreated() => ApplyChanges();
}
