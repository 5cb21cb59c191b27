using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>
/// The guide can also be heard in lessons and tips: in recordings from the server, and read aloud by the device if that
/// is switched on.
/// </summary>
public static partial class GuideVoice
{
    /// <summary>What is being said.</summary>
    [PerSession] private static partial Label? said { get; set; }

    public static bool IsOn => Preferences.Current.GetFloat("TutorialVolume", 1) > 0;

    private static bool IsRecorded => FeatureManager.enableSpeechify
        && FeatureManager.supportedSpeechifyLanguages.Split(',', StringSplitOptions.TrimEntries)
            .Contains(LocalizationManager.CurrentServerLanguage);

    /// <summary>Lets the guide say a text, and interrupts what she is saying.</summary>
    /// <param name="words">The label with the text. It has a <see cref="TextToSpeechPlayer"/>, which is off.</param>
    public static void Say(Label words, float volume = 1)
    {
        End();
        if (!IsOn || Preferences.Current.GetFloat("SoundVolume", 1) <= 0) return;
        said = words;
        words.Get<TextToSpeechPlayer>()!.Enabled = true;
        if (IsRecorded) SoundManager.Instance.PlaySoundForText(words.Text, volMod: volume);
    }

    /// <summary>Ends the guide's speech if she is saying these words: they are no longer shown.</summary>
    public static void End(Label words)
    {
        if (said == words) End();
    }

    public static void End()
    {
        if (said.OrNull() is { } words) words.Get<TextToSpeechPlayer>()!.Enabled = false;
        said = null;
        SoundManager.Instance.StopSpeech();
    }

    /// <summary>The player wants to hear her, or no longer does.</summary>
    public static void Switch()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        Preferences.Current.SetFloat("TutorialVolume", IsOn ? 0 : 1);
        Preferences.Current.Save();
        End();
    }
}
