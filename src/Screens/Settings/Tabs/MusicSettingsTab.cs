/*
 * Writes two volumes to Preferences as their sliders move, then reads both back to place the
 * sliders and show percentages, so nothing waits to be applied.
 */
using Quorvane.Engine;
using Quorvane.Game;

namespace Quorvane.Screens;

/// <summary>How loud it is.</summary>
public sealed class MusicSettingsTab : SerializableSettingTab
{
    public Label musicValue = null!, soundValue = null!;
    public Slider musicSlider = null!, soundSlider = null!;

    public void UpdateMusicVolume(float volume)
    {
        Preferences.Current.SetFloat("MusicVolume", volume);
        // Music that is already playing follows the slider at once.
        SoundManager.Instance.SetCurrentMusicSourceVolume(volume);
        UpdateButtonStates();
    }

    public void UpdateSoundVolume(float volume)
    {
        Preferences.Current.SetFloat("SoundVolume", volume);
        UpdateButtonStates();
    }

    public override void UpdateButtonStates()
    {
        Show("MusicVolume", musicSlider, musicValue);
        Show("SoundVolume", soundSlider, soundValue);
        base.UpdateButtonStates();
    }

    private static void Show(string key, Slider slider, Label value)
    {
        // Without a stored volume it is 1, shown as 100%.
        var volume = Preferences.Current.GetFloat(key, 1);
        slider.SetSilently(volume);
        value.Text = GameSettingsTab.Percent(volume);
    }
}
