/*
 * Speaks a tutorial line and switches the voice on or off. The stored TutorialVolume is the only
 * state: Speak, the button and its icon each read it afresh through HasVoice.
 */
using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>The guide's voice, and the button beside her that ends it.</summary>
public sealed partial class TutorialBlocker
{
    public Button tutorialMuteButton = null!;
    public Image muteIcon = null!;

    /// <summary>The device's own voice.</summary>
    private TextToSpeechPlayer Reader => tutorialDialogText.Get<TextToSpeechPlayer>()!;

    /// <summary>
    /// On until the player chooses otherwise, and at any volume above zero.
    /// </summary>
    private static bool HasVoice => Preferences.Current.GetFloat("TutorialVolume", 1) > 0;

    private static bool IsRecorded => FeatureManager.enableSpeechify
        && FeatureManager.supportedSpeechifyLanguages.Split(',', StringSplitOptions.TrimEntries).Contains(LocalizationManager.CurrentServerLanguage);

    private void Speak(string line)
    {
        // Ends the previous line first, so that two never overlap, and does so even when the voice
        // is off.
        Silence();
        if (!HasVoice) return;
        tutorialDialogText.Text = line;
        Reader.Enabled = true;
        if (IsRecorded) SoundManager.Instance.PlaySoundForText(line);
    }

    private void Silence()
    {
        Reader.Enabled = false;
        SoundManager.Instance.StopSpeech();
    }

    private void MuteTutorial()
    {
        SoundManager.Instance.PlaySound("Click.ogg");
        // HasVoice is read before the new value is stored, which makes this a toggle. A volume of
        // 0.4 becomes 0, then 1.
        Preferences.Current.SetFloat("TutorialVolume", HasVoice ? 0 : 1);
        Preferences.Current.Save();
        Silence();
        // Must follow the change, because the icon is chosen from the stored value.
        ShowVoice();
    }

    private void ShowVoice() => muteIcon.SetImageSprite(SpriteDesign.ByKey(HasVoice ? "AI_Voice_On" : "AI_Voice_Off"));
}
