using Quorvane.Engine;

namespace Quorvane.Game;

/// <summary>Has the device read its label aloud, if that is switched on.</summary>
public sealed class TextToSpeechPlayer : Component
{
    protected override void OnEnabled()
    {
        if (FeatureManager.enableTutorialGirlTTS)
            OutsideServices.Speech.Speak(Get<Label>()!.Text, Configuration.ttsRate, Configuration.ttsPitch);
    }

    protected override void OnDisabled() => OutsideServices.Speech.Stop();
}
