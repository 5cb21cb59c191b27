using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The services of the device and of other companies that the game uses. Each is behind a small interface, and those
/// provided here make do with what a computer has.
/// </summary>
public static partial class OutsideServices
{
    [PerSession(From = nameof(NewReminders))] public static partial IReminderService Reminders { get; set; }
    [PerSession(From = nameof(NewCloudMessages))] public static partial ICloudMessages CloudMessages { get; set; }
    [PerSession(From = nameof(NewSocialNetwork))] public static partial ISocialNetwork SocialNetwork { get; set; }
    [PerSession(From = nameof(NewLinks))] public static partial AppLinks Links { get; set; }
    [PerSession(From = nameof(NewWebViews))] public static partial Func<SceneObject, IWebView> WebViews { get; set; }

    [PerSession(From = nameof(NewStore))] public static partial IStore Store { get; set; }
    [PerSession(From = nameof(NewAdverts))] public static partial IAdverts Adverts { get; set; }
    [PerSession(From = nameof(NewSpeech))] public static partial ISpeech Speech { get; set; }

    /// <summary>
    /// Makes a film player for an image. Without it no films are offered, as in tests and measurements.
    /// </summary>
    [PerSession] public static partial Func<Image, IVideo>? Videos { get; set; }

    /// <summary>A hosted service that sets features remotely; without one the game server's settings do.</summary>
    [PerSession] public static partial IRemoteConfig? RemoteConfig { get; set; }

    /// <summary>Shakes the device: 1 light, 2 medium, 3 heavy. Null on a computer.</summary>
    [PerSession] public static partial Action<int>? Haptics { get; set; }

    private static IReminderService NewReminders() => TitleReminders.Instance;
    private static ICloudMessages NewCloudMessages() => new NoCloudMessages();
    private static ISocialNetwork NewSocialNetwork() => new NoSocialNetwork();
    private static IStore NewStore() => new PracticeStore();
    private static IAdverts NewAdverts() => new PosterAdverts();
    private static ISpeech NewSpeech() => new NoSpeech();
    private static AppLinks NewLinks() => new();
    private static Func<SceneObject, IWebView> NewWebViews() =>
        static _ => new BrowserWebView(Screen.Current.OpenAddress);
}
