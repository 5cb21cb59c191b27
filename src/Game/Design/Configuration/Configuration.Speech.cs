using Quorvane.Engine;

namespace Quorvane.Game;

public partial class Configuration
{
    /// <summary>The speed at which the device reads texts aloud, and the pitch.</summary>
    [PerSession(Start = 1f)] public static partial float ttsRate { get; private set; }
    [PerSession(Start = 1f)] public static partial float ttsPitch { get; private set; }

    /// <summary>Sets up reading aloud, once the player's language is known.</summary>
    public static void InitializeTTS()
    {
        if (!FeatureManager.enableTutorialGirlTTS) return;
        OutsideServices.Speech.Start(LocalizationManager.GetCurrentCountryCode());
        ttsRate = 0.9f;
        ttsPitch = 1.25f;
    }
}
